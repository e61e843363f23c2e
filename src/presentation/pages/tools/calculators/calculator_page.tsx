import CalculateRounded from '@mui/icons-material/CalculateRounded'
import { useState } from 'react'
import { type Outcome, outcomeText } from '@/domain/services/calculators/outcome'
import { type Fields, useForm, type Values } from '@/presentation/models/form'
import { useKeptTask } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { type ResultFile, useResultFile } from '@/presentation/models/use_result_file'
import { useReturnOnAnotherDay } from '@/presentation/models/use_today'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { Headline } from '@/presentation/widgets/results/headline'
import styles from './calculator_page.module.css'
import { FoldedTable } from './folded_table'

/** A tool that gives one answer: what it asks for, and how it finds out. */
export interface Calculator<F extends Fields = Fields> {
  readonly fields: F
  readonly compute: (values: Values<F>, signal: AbortSignal) => Outcome | Promise<Outcome>
  /** "开始计算" unless given. */
  readonly action?: readonly [label: string, icon: IconSource]
  /** The answer is another one tomorrow. */
  readonly isOfToday?: boolean
}

// biome-ignore lint/suspicious/noExplicitAny: each calculator has fields of its own
export type AnyCalculator = Calculator<any>

export function calculator<F extends Fields>(row: Calculator<F>): AnyCalculator {
  return row
}

export type Calculators = Readonly<Record<string, AnyCalculator>>

/** The page of every calculator of a table. */
export function CalculatorPage({ tool, calculators }: ToolPageProps & { calculators: Calculators }) {
  const row = calculators[tool.id]
  if (!row) throw new Error(`no calculator ${tool.id}`)
  const task = useKeptTask<Outcome>(tool.id, row.isOfToday)
  const form = useForm(row.fields)
  const file = useResultFile(task)
  const [label, icon] = row.action ?? ['开始计算', CalculateRounded]

  // A waiting service may answer later; everything else is there within a frame.
  const compute = () => task.run((signal) => row.compute(form.read(), signal), { onError: 'clear' })

  useReturnOnAnotherDay(() => row.isOfToday && task.result && compute())

  const reset = () => {
    form.reset()
    task.clear()
    file.dismiss()
  }

  /** An answer beside another question would be wrong, and so would its table. */
  const changed = () => {
    task.dropResult()
    file.dismiss()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={label}
      primaryIcon={icon}
      onPrimary={compute}
      secondaryLabel="重置"
      onSecondary={reset}
    >
      <ToolSectionPanel title="填写数据">
        <ToolFields form={form} panelTitle="填写数据" onChange={changed} />
      </ToolSectionPanel>
      {task.result && <OutcomePanel outcome={task.result} task={task} file={file} />}
    </ToolPageChrome>
  )
}

interface OutcomePanelProps {
  outcome: Outcome
  task: Pick<ToolTask<Outcome>, 'say'>
  /** For answers with a table, which it saves. */
  file?: ResultFile
}

export function OutcomePanel({ outcome, task, file }: OutcomePanelProps) {
  const { headline, rows = [], table, notes = [] } = outcome
  const copyAll = useCopy(task, '结果已复制')
  const copyOne = useCopy(task, (value) => `已复制 ${value}`)
  const [open, setOpen] = useState(false)
  // Below many rows nobody would see that the rates are old.
  const isLong = rows.length > 12
  const said = notes.map((note) => (
    <p key={note} className={styles.note}>
      {note}
    </p>
  ))
  return (
    <ToolSectionPanel
      title="计算结果"
      data-result
      trailing={<CopyButton label="复制结果" onCopy={() => copyAll(outcomeText(outcome))} />}
    >
      {!table?.isAnswer && <Headline text={headline} />}
      {isLong && said}
      {rows.length > 0 && <FactList facts={rows} onCopy={copyOne} />}
      {table && file && <FoldedTable table={table} open={open} onOpen={setOpen} file={file} />}
      {!isLong && said}
    </ToolSectionPanel>
  )
}
