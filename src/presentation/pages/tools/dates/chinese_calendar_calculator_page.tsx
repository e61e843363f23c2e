import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import CalendarMonthRounded from '@mui/icons-material/CalendarMonthRounded'
import InfoOutlineRounded from '@mui/icons-material/InfoOutlineRounded'
import WbSunnyRounded from '@mui/icons-material/WbSunnyRounded'
import * as ChineseCalendarTools from '@/domain/services/dates/chinese_calendar_tools'
import { date } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { Headline } from '@/presentation/widgets/results/headline'

const fields = { day: date('选择日期', { min: '1901-01-01', max: '2100-12-31' }) }

export function ChineseCalendarCalculatorPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useToolTask<ChineseCalendarTools.ChineseCalendarResult>()
  const copy = useCopy(task, '干支结果已复制')
  const { result } = task

  const calculate = () =>
    task.run(() => ChineseCalendarTools.calculate(form.read().day), {
      done: '日干支已按连续六十甲子日序计算',
      onError: 'clear',
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="计算日干支"
      primaryIcon={AutoAwesomeRounded}
      onPrimary={calculate}
    >
      <ToolSectionPanel title="公历日期" icon={CalendarMonthRounded} subtitle="支持 1901-2100 年">
        <ToolFields form={form} onChange={task.clear} />
      </ToolSectionPanel>
      <ToolSectionPanel title="计算口径" icon={InfoOutlineRounded}>
        <p>日干支按连续六十日循环计算。年干支和生肖按农历新年换年，不按立春，因此不用于八字排盘。</p>
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="干支结果"
        icon={WbSunnyRounded}
        trailing={
          <CopyButton label="复制结果" onCopy={result && (() => copy(ChineseCalendarTools.copyText(result)))} />
        }
      >
        {result ? (
          <>
            <Headline text={result.dayStemBranch} caption={`日干支 · 六十甲子第 ${result.position} 位`} />
            <FactList
              facts={[
                ['日干属性', result.polarity + result.element],
                ['年干支', result.yearStemBranch],
                ['生肖', result.animal],
              ]}
            />
          </>
        ) : (
          <EmptyResult text="选择日期后计算日干支" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
