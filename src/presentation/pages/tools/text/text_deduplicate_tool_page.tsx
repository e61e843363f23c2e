import FilterListRounded from '@mui/icons-material/FilterListRounded'
import { countLines } from '@/core/text'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { LineCounts } from './line_counts'

const switches = { trim: '清理行首尾空格', ignoreCase: '忽略字母大小写', removeEmpty: '删除空行' }

export function TextDeduplicateToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', { trim: true, ignoreCase: false, removeEmpty: true })
  const task = useToolTask<{ text: string; kept: number; removed: number }>()
  const copy = useCopy(task, '去重结果已复制')
  const result = task.result?.text ?? ''

  const deduplicate = () => {
    if (text.length === 0) return task.say('请输入需要去重的文本行', 'error')
    const total = text.lineCount
    return task.run(
      async (signal) => {
        const unique = await textService.run('deduplicateLines', [text.content, options], signal)
        const kept = countLines(unique)
        return { text: unique, kept, removed: total - kept }
      },
      { done: ({ removed }) => `已移除 ${removed} 行` },
    )
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="按行去重"
      primaryIcon={FilterListRounded}
      onPrimary={deduplicate}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      {/* The first count is of the page's last redraw: typing redraws nothing, so it stays quick in long texts. */}
      <LineCounts total={text.lineCount} kept={task.result?.kept ?? 0} removed={task.result?.removed ?? 0} />
      <TextEditorPanel title="待去重文本" hint="每行作为一个去重项目" input={text} />
      <OptionsPanel options={switches} value={options} onChange={setOptions} />
      <ToolResultPanel title="去重结果" value={result} onCopy={copy} copyLabel="复制" />
    </ToolPageChrome>
  )
}
