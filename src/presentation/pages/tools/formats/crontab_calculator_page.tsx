import EventRepeatRounded from '@mui/icons-material/EventRepeatRounded'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import ScheduleRounded from '@mui/icons-material/ScheduleRounded'
import TimerRounded from '@mui/icons-material/TimerRounded'
import { fieldLabels, format, nextOccurrences, parse, type TimeBase } from '@/domain/services/formats/crontab_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolbarButton } from '@/presentation/widgets/basics/toolbar_button'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'

const samples = {
  '*/15 * * * *': '每 15 分钟',
  '30 9 * * *': '每天 09:30',
  '0 8 * * MON-FRI': '工作日 08:00',
  '0 0 1 * *': '每月 1 日',
}
const [firstSample = ''] = Object.keys(samples)
const timeBases: Readonly<Record<TimeBase, string>> = { local: '本地时间', utc: 'UTC' }
const none: string[] = []

export function CrontabCalculatorPage({ tool }: ToolPageProps) {
  const [expression, setExpression] = useKeptState('expression', firstSample)
  const [base, setBase] = useKeptState<TimeBase>('base', 'local')
  const task = useToolTask<string[]>()
  const copy = useCopy(task, '执行时间列表已复制')
  const navigator = useNavigator()
  const { result: times = none } = task

  const calculate = () =>
    task.run(
      () => {
        const schedule = parse(expression)
        return nextOccurrences(schedule, new Date(), base).map((time) => format(time, base, schedule))
      },
      { done: ({ length }) => `已计算后续 ${length} 次执行时间`, onError: 'clear' },
    )

  const fillIn = (text: string) => {
    setExpression(text)
    task.clear()
  }

  const pickSample = async (button: HTMLElement) => {
    const sample = await chooseFromMenu(navigator, button, samples)
    if (sample) fillIn(sample)
  }

  const chooseBase = (chosen: TimeBase) => {
    setBase(chosen)
    task.dropResult()
  }

  const copyAll = () => copy(times.map((time) => `${time} ${timeBases[base]}`).join('\n'))

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="计算执行时间"
      primaryIcon={ScheduleRounded}
      onPrimary={calculate}
      secondaryLabel="清空"
      onSecondary={() => fillIn('')}
    >
      <ToolSectionPanel
        title="Crontab 表达式"
        icon={TimerRounded}
        subtitle={fieldLabels(expression)}
        trailing={<ToolbarButton label="选择示例表达式" icon={MoreHorizRounded} onPress={pickSample} opensMenu />}
      >
        <ToolField
          label="Crontab 表达式"
          hideLabel
          monospace
          placeholder={firstSample}
          enterKeyHint="go"
          sample={firstSample}
          value={expression}
          onChange={setExpression}
        />
        <SegmentedChoice label="时间基准" options={timeBases} value={base} onChange={chooseBase} />
      </ToolSectionPanel>
      <ToolSectionPanel title="语法支持" icon={InfoOutlined}>
        <p>
          支持 * 通配符、逗号列表、短横线范围和 / 步长；月份可用 JAN-DEC，星期可用 SUN-SAT。日期与星期同时受限时按标准
          Cron 的“任一匹配”执行。
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="后续执行时间"
        icon={EventRepeatRounded}
        trailing={<CopyButton label="复制全部执行时间" onCopy={times.length > 0 ? copyAll : undefined} />}
      >
        {times.length > 0 ? (
          <FactList
            monospace
            facts={times.map((time, index) => [`${index + 1}.`, `${time} ${base === 'utc' ? 'UTC' : '本地'}`])}
          />
        ) : (
          <EmptyResult text="输入表达式后计算未来 5 次执行时间" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
