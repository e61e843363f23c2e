import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import type { ReactNode } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import type { TextInput } from '@/presentation/models/text_input'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

interface ConfirmedTextUtilityPageProps extends ToolPageProps {
  text: TextInput
  task: ToolTask<string>
  hint?: string
  /** Below the text, in its panel. */
  settings?: ReactNode
  resultTitle?: string
  primaryLabel: string
  onPrimary: () => unknown
  /** Above the text. */
  children?: ReactNode
}

/** The page of tools that make one text of another. */
export function ConfirmedTextUtilityPage(props: ConfirmedTextUtilityPageProps) {
  const { tool, text, task, primaryLabel, onPrimary, settings, children } = props
  const { hint = '请输入需要处理的文字', resultTitle = '处理结果' } = props

  const clear = () => {
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={primaryLabel}
      primaryIcon={AutoAwesomeRounded}
      onPrimary={onPrimary}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      {children}
      <ToolSectionPanel title="输入内容" icon={tool.icon}>
        <ToolTextArea label="输入内容" hint={hint} input={text} minLines={5} maxLines={10} />
        {settings}
      </ToolSectionPanel>
      <ToolResultPanel
        title={resultTitle}
        value={task.result ?? ''}
        placeholder="结果将在这里显示"
        onCopy={(result) => copyWithLoginGate(result)}
      />
    </ToolPageChrome>
  )
}
