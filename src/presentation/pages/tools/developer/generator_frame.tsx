import RefreshRounded from '@mui/icons-material/RefreshRounded'
import type { ReactNode } from 'react'
import { useCopy } from '@/presentation/models/use_copy'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'

interface GeneratorFrameProps extends ToolPageProps {
  task: ToolTask<string[]>
  generate: () => string[]
  says: {
    readonly generate: string
    readonly generated: (count: number) => string
    readonly placeholder: string
    readonly copy: (number: number) => string
    readonly copied: string
    readonly copyAll: string
    readonly allCopied: string
  }
  /** The settings. */
  children: ReactNode
}

const none: string[] = []

/** Settings, and the texts drawn by them: numbered, to be copied one by one or all at once. */
export function GeneratorFrame({ tool, task, generate, says, children }: GeneratorFrameProps) {
  const { result: texts = none } = task
  const hasResults = texts.length > 0
  const copyAll = useCopy(task, says.allCopied)
  const copyOne = useCopy(task, says.copied)

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={hasResults ? '重新生成' : says.generate}
      primaryIcon={RefreshRounded}
      onPrimary={() => task.run(generate, { done: ({ length }) => says.generated(length), onError: 'clear' })}
      secondaryLabel={hasResults ? '清空' : undefined}
      onSecondary={task.clear}
    >
      {children}
      <FoundItemsPanel
        title="生成结果"
        unit="项"
        items={texts}
        placeholder={says.placeholder}
        copyAll={{ label: says.copyAll, copy: () => copyAll(texts.join('\n')) }}
      >
        {(text, index) => (
          <FoundItem text={text} monospace leading={index + 1} copyLabel={says.copy(index + 1)} onCopy={copyOne} />
        )}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}
