import AccessTimeRounded from '@mui/icons-material/AccessTimeRounded'
import EventAvailableRounded from '@mui/icons-material/EventAvailableRounded'
import InfoOutlineRounded from '@mui/icons-material/InfoOutlineRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { deviceZoneName } from '@/domain/services/dates/clock'
import * as DateTimeFormatTools from '@/domain/services/dates/date_time_format_tools'
import { choice, line } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const zones = { local: '本地时间', utc: 'UTC 时间' }
const inputFields = { text: line('日期时间', { hint: '2026-08-03 19:30:00' }), zone: choice('输入时区', zones) }
const outputFields = {
  style: choice('输出格式', DateTimeFormatTools.formatStyles, { kind: 'list' }),
  zone: choice('输出时区', zones),
}

export function DateTimeFormatterPage({ tool }: ToolPageProps) {
  const input = useForm(inputFields)
  const output = useForm(outputFields)
  const task = useToolTask<DateTimeFormatTools.ParsedDateTime>()
  const copy = useCopy(task, '格式化结果已复制')
  const { result: value } = task
  const { style, zone } = output.shown
  const text = value ? DateTimeFormatTools.format(value, style, zone) : ''

  const format = () =>
    task.run(() => DateTimeFormatTools.parse(input.shown.text, input.shown.zone), {
      done: '格式化完成',
      onError: 'clear',
    })

  const fillInNow = () => {
    const now = { date: new Date(), microseconds: 0, zone: 'local' } as const
    input.fill({ text: DateTimeFormatTools.format(now, 'standard'), zone: 'local' })
    task.clear()
    task.say('已填入当前本地时间')
  }

  const clear = () => {
    input.clearTyped()
    task.clear()
  }

  const allStyles = value ? DateTimeFormatTools.formatAll(value, zone) : ''
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="格式化日期时间"
      primaryIcon={EventAvailableRounded}
      primaryEnabled={input.shown.text.trim() !== ''}
      onPrimary={format}
      secondaryLabel="清空"
      onSecondary={input.shown.text || text ? clear : undefined}
    >
      <ToolSectionPanel
        title="输入日期时间"
        icon={AccessTimeRounded}
        subtitle="支持斜杠日期和 ISO 8601；无偏移输入按下方时区解析"
        trailing={
          <Button variant="text" onClick={fillInNow}>
            当前时间
          </Button>
        }
      >
        <ToolFields form={input} onChange={(name) => name === 'zone' && task.dropResult()} />
      </ToolSectionPanel>
      <ToolSectionPanel title="输出设置" icon={TuneRounded}>
        <ToolFields form={output} />
      </ToolSectionPanel>
      <ToolResultPanel
        title="格式化结果"
        value={text}
        placeholder="选择格式并执行后，结果会显示在这里"
        monospace={style !== 'chinese'}
        onCopy={copy}
      />
      {value && (
        <>
          <ToolResultPanel title="全部常用格式" value={allStyles} monospace onCopy={copyWithLoginGate} />
          <ToolSectionPanel title="日期信息" icon={InfoOutlineRounded}>
            <FactList
              facts={[
                ['星期', DateTimeFormatTools.weekdayName(value, zone)],
                ['本地时区', deviceZoneName(value.date)],
                ['UTC 时间', DateTimeFormatTools.format(value, 'rfc3339')],
              ]}
            />
          </ToolSectionPanel>
        </>
      )}
    </ToolPageChrome>
  )
}
