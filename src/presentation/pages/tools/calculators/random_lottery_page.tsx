import CasinoRounded from '@mui/icons-material/CasinoRounded'
import { type ReactNode, useState } from 'react'
import { draw, spin, type Turn } from '@/domain/services/calculators/draws'
import type { Outcome } from '@/domain/services/calculators/outcome'
import { wholeNumber } from '@/presentation/models/fields'
import { type Fields, type Form, useForm } from '@/presentation/models/form'
import { useKeptTask } from '@/presentation/models/tab_memory'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { OutcomePanel } from './calculator_page'
import { drawSeed, namesField, namesIn } from './draw_fields'
import { LuckyWheel } from './lucky_wheel'

const ways = { list: '名单抽奖', wheel: '幸运转盘' }

const listFields = {
  names: namesField('名单', 10_000),
  winners: wholeNumber('抽取人数', { min: 1, max: 10_000, start: '1' }),
  seed: drawSeed,
}
const wheelFields = { options: namesField('选项', 24, '火锅\n烧烤\n面条\n米饭\n饺子\n沙拉'), seed: drawSeed }

/** Draws from a list, or by a wheel; 幸运转盘 has only the wheel. */
export function RandomLotteryPage({ tool }: ToolPageProps) {
  const wheelOnly = tool.id === 'lucky-wheel'
  const foundWay = useFoundInTab<keyof typeof ways>(tool.id)
  const [way, setWay] = useState(foundWay ?? (wheelOnly ? 'wheel' : 'list'))
  useTabMemory(tool.id, () => way)
  // Here, so that what was typed and drawn in one way is still there after a look at the other.
  const list = useForm(listFields)
  const listTask = useKeptTask<Outcome>(`${tool.id}-list`)
  const wheel = useForm(wheelFields)
  const wheelTask = useKeptTask<Turn>(`${tool.id}-wheel`)
  const choice = !wheelOnly && <SegmentedChoice label="抽奖方式" options={ways} value={way} onChange={setWay} />
  return way === 'list' ? (
    <ListDraw tool={tool} choice={choice} form={list} task={listTask} />
  ) : (
    <WheelDraw tool={tool} choice={choice} form={wheel} task={wheelTask} />
  )
}

type DrawProps<F extends Fields, R> = ToolPageProps & { choice: ReactNode; form: Form<F>; task: ToolTask<R> }

function ListDraw({ tool, choice, form, task }: DrawProps<typeof listFields, Outcome>) {
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="开始抽奖"
      primaryIcon={CasinoRounded}
      onPrimary={() => task.run(() => draw(form.read()), { onError: 'clear' })}
    >
      {choice}
      <ToolSectionPanel title="填写数据">
        <ToolFields form={form} onChange={task.dropResult} />
      </ToolSectionPanel>
      {task.result && <OutcomePanel outcome={task.result} task={task} />}
    </ToolPageChrome>
  )
}

function WheelDraw({ tool, choice, form, task }: DrawProps<typeof wheelFields, Turn>) {
  const [turn, setTurn] = useState(task.result)
  const typed = namesIn(form.shown.options).slice(0, 24)

  const start = () => {
    task.clear()
    try {
      setTurn(spin(form.read()))
    } catch (error) {
      task.fail(error)
    }
  }

  /** What a wheel still turning would stop on belongs to the options before. */
  const changed = () => {
    setTurn(undefined)
    task.dropResult()
  }

  return (
    <ToolPageChrome tool={tool} task={task} primaryLabel="转动转盘" primaryIcon={CasinoRounded} onPrimary={start}>
      {choice}
      <LuckyWheel options={typed.length > 0 ? typed : ['？']} turn={turn} onStop={() => turn && task.run(() => turn)} />
      {task.result && <OutcomePanel outcome={task.result.outcome} task={task} />}
      <ToolSectionPanel title="填写数据">
        <ToolFields form={form} onChange={changed} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
