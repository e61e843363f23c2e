import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import { useState } from 'react'
import { countLines } from '@/core/text'
import { textService } from '@/platform/workers/text/text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const switches = { trim: '去除行首尾空格', removeEmpty: '移除空行', collapseSpaces: '连续空格合并为一个' }

export function LineCleanerToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const [options, setOptions] = useState({ trim: true, removeEmpty: true, collapseSpaces: false })
  const task = useToolTask<string>()
  const copy = useCopy(task, '清理结果已复制')
  const { result = '' } = task

  const clean = () => {
    if (text.length === 0) return task.say('请输入需要清理的文本', 'error')
    const total = text.lineCount
    return task.run((signal) => textService.run('cleanLines', [text.content, options], signal), {
      done: (cleaned) => `清理完成，行数 ${total} → ${countLines(cleaned)}`,
    })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="清理文本"
      primaryIcon={CleaningServicesRounded}
      onPrimary={clean}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <TextEditorPanel title="原始文本" hint="粘贴带有空行、首尾空格或连续空格的文本" input={text} />
      <OptionsPanel options={switches} value={options} onChange={setOptions} />
      <ToolResultPanel title="清理结果" value={result} onCopy={copy} />
    </ToolPageChrome>
  )
}
