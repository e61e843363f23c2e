import AddRounded from '@mui/icons-material/AddRounded'
import DifferenceRounded from '@mui/icons-material/DifferenceRounded'
import RemoveRounded from '@mui/icons-material/RemoveRounded'
import { withoutWhiteSpace } from '@/core/text'
import type * as TextTools from '@/domain/services/text/text_tools'
import { textService } from '@/platform/workers/text/text_worker'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { Figures } from '@/presentation/widgets/results/figures'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import { LongResult } from '@/presentation/widgets/results/long_result'
import styles from './text_diff_tool_page.module.css'

const changes = [
  { kind: 'added', label: '新增', icon: AddRounded },
  { kind: 'removed', label: '删除', icon: RemoveRounded },
] as const

/** On the screen the minus sign is as wide as the plus; a copy has the hyphen that other programs know. */
const shownSigns = { unchanged: ' ', added: '+', removed: '−' }
const copiedSigns = { ...shownSigns, removed: '-' }
/** Longer lines, as in packed scripts, would hold up the page; the text field draws only what is in view. */
const longestPlainLine = 5000
const none: TextTools.DiffLine[] = []

/** Texts of other programs often differ in nothing that anybody sees. */
const visibleWithout = (lines: readonly TextTools.DiffLine[], left: TextTools.DiffLineKind) =>
  withoutWhiteSpace(lines.map(({ kind, text }) => (kind === left ? '' : text)).join(''))

export function TextDiffToolPage({ tool }: ToolPageProps) {
  const left = useTypedText(`${tool.id} left`)
  const right = useTypedText(`${tool.id} right`)
  const task = useToolTask<TextTools.DiffLine[]>()
  const copy = useCopy(task, '带差异标记的结果已复制')
  const { result: lines = none } = task
  const count = (kind: TextTools.DiffLineKind) => lines.filter((line) => line.kind === kind).length

  const compare = () =>
    task.run((signal) => textService.run('compareLines', [left.content, right.content], signal), {
      done: (compared) => {
        const changed = compared.filter(({ kind }) => kind !== 'unchanged').length
        if (changed === 0) return nothing('两份文本完全一致')
        const isVisible = visibleWithout(compared, 'added') !== visibleWithout(compared, 'removed')
        return `发现 ${changed} 行变化${isVisible ? '' : '，只有空格、空行或不可见字符不同'}`
      },
    })

  const swap = () => {
    const before = left.value
    left.value = right.value
    right.value = before
    task.dropResult()
  }

  const copyDiff = () => copy(lines.map(({ kind, text }) => `${copiedSigns[kind]} ${text}`).join('\n'))

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="逐行对比"
      primaryIcon={DifferenceRounded}
      onPrimary={compare}
      secondaryLabel="交换文本"
      onSecondary={swap}
    >
      <TextEditorPanel title="原文本" hint="" input={left} minLines={5} maxLines={5} />
      <TextEditorPanel title="新文本" hint="" input={right} minLines={5} maxLines={5} />
      <Figures figures={changes.map(({ kind, ...look }) => ({ ...look, value: count(kind) }))} />
      <ToolSectionPanel
        title="对比结果"
        trailing={<CopyButton label="复制差异结果" onCopy={lines.length > 0 ? copyDiff : undefined} />}
        data-result
      >
        {lines.length > 0 ? (
          <GrowingList items={lines}>
            {({ kind, text }, index) => (
              <li className={`${styles.line} ${styles[kind]}`}>
                <span className={styles.position}>{index + 1}</span>
                <span className={styles.sign}>{shownSigns[kind]}</span>
                <div className={styles.text}>
                  {text.length > longestPlainLine ? (
                    <LongResult label={`第 ${index + 1} 行`} value={text} monospace />
                  ) : (
                    text
                  )}
                </div>
              </li>
            )}
          </GrowingList>
        ) : (
          <EmptyResult text="等待对比" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
