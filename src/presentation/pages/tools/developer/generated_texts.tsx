import { useCopy } from '@/presentation/models/use_copy'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'

interface GeneratedTextsProps {
  task: ToolTask<string[]>
  placeholder: string
  /** What the buttons say, and the page once they have copied. */
  copyAll: readonly [label: string, copied: string]
  copyOne: readonly [label: (number: number) => string, copied: string]
}

const none: string[] = []

/** Texts that a tool has drawn, numbered; each can be copied, and all at once. */
export function GeneratedTexts({ task, placeholder, copyAll, copyOne }: GeneratedTextsProps) {
  const { result: texts = none } = task
  const [allLabel, allCopied] = copyAll
  const [oneLabel, oneCopied] = copyOne
  const copyTexts = useCopy(task, allCopied)
  const copyText = useCopy(task, oneCopied)
  return (
    <FoundItemsPanel
      title="生成结果"
      unit="项"
      items={texts}
      placeholder={placeholder}
      copyAll={{ label: allLabel, copy: () => copyTexts(texts.join('\n')) }}
    >
      {(text, index) => (
        <FoundItem text={text} monospace leading={index + 1} copyLabel={oneLabel(index + 1)} onCopy={copyText} />
      )}
    </FoundItemsPanel>
  )
}
