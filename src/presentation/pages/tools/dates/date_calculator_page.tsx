import AnalyticsRounded from '@mui/icons-material/AnalyticsRounded'
import CalendarMonthRounded from '@mui/icons-material/CalendarMonthRounded'
import DateRangeRounded from '@mui/icons-material/DateRangeRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import * as DateCalculatorTools from '@/domain/services/dates/date_calculator_tools'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { Headline } from '@/presentation/widgets/results/headline'
import { interval, swapDates } from './date_fields'

const fields = interval('开始日期')

export function DateCalculatorPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useToolTask<DateCalculatorTools.DateIntervalResult>()
  const copy = useCopy(task, '日期计算结果已复制')
  const { result } = task

  const calculate = () =>
    task.run(
      () => {
        const { start, end } = form.read()
        return DateCalculatorTools.interval(start, end)
      },
      {
        done: ({ start, end }) => (end < start ? '结束日期早于开始日期，已按绝对间隔计算' : '日期间隔计算完成'),
      },
    )

  const swap = () => {
    swapDates(form)
    task.clear()
  }

  const reset = () => {
    form.reset()
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="计算日期间隔"
      primaryIcon={DateRangeRounded}
      onPrimary={calculate}
      secondaryLabel={result ? '重置' : '交换日期'}
      onSecondary={result ? reset : swap}
    >
      <ToolSectionPanel
        title="选择日期"
        icon={CalendarMonthRounded}
        subtitle="按本地自然日计算，不受具体时刻和夏令时影响"
        trailing={
          <IconButton aria-label="交换开始和结束日期" title="交换开始和结束日期" onClick={swap}>
            <SwapVertRounded />
          </IconButton>
        }
      >
        <ToolFields form={form} onChange={task.clear} />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="计算结果"
        icon={AnalyticsRounded}
        trailing={
          <CopyButton label="复制日期计算结果" onCopy={result && (() => copy(DateCalculatorTools.copyText(result)))} />
        }
      >
        {result ? (
          <>
            <Headline text={String(result.days)} caption="相差自然日" />
            <FactList
              facts={[
                ['周 + 天', `${result.weeks} 周 ${result.remainingDays} 天`],
                ['含首尾', `${result.days + 1} 天`],
                ['工作日（未扣法定节假日）', `${result.workdays} 天`],
              ]}
            />
          </>
        ) : (
          <EmptyResult text="选择两个日期后开始计算" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
