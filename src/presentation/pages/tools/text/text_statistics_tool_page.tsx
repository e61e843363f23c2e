import AbcRounded from '@mui/icons-material/AbcRounded'
import CopyAllRounded from '@mui/icons-material/CopyAllRounded'
import FormatListNumberedRounded from '@mui/icons-material/FormatListNumberedRounded'
import FormatQuoteRounded from '@mui/icons-material/FormatQuoteRounded'
import MemoryRounded from '@mui/icons-material/MemoryRounded'
import NotesRounded from '@mui/icons-material/NotesRounded'
import NumbersRounded from '@mui/icons-material/NumbersRounded'
import ShortTextRounded from '@mui/icons-material/ShortTextRounded'
import SpaceBarRounded from '@mui/icons-material/SpaceBarRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import TranslateRounded from '@mui/icons-material/TranslateRounded'
import * as TextTools from '@/domain/services/text/text_tools'
import { textService } from '@/platform/workers/text/text_worker'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useFollowing, useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { Figures } from '@/presentation/widgets/results/figures'

const metrics = [
  { count: 'characters', label: '字符', icon: TextFieldsRounded },
  { count: 'nonWhitespace', label: '不含空格', icon: SpaceBarRounded },
  { count: 'words', label: '词语', icon: ShortTextRounded },
  { count: 'lines', label: '行数', icon: FormatListNumberedRounded },
  { count: 'paragraphs', label: '段落', icon: NotesRounded },
  { count: 'utf8Bytes', label: 'UTF-8 字节', icon: MemoryRounded },
  { count: 'chineseCharacters', label: '中文字符', icon: TranslateRounded },
  { count: 'letters', label: '英文字母', icon: AbcRounded },
  { count: 'digits', label: '数字', icon: NumbersRounded },
  { count: 'punctuation', label: '标点符号', icon: FormatQuoteRounded },
] as const

const emptyStatistics = TextTools.statistics('')

export function TextStatisticsToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const hasText = useTextFact(text, ({ length }) => length > 0)
  const task = useToolTask<TextTools.TextStatistics>()
  const copy = useCopy(task, '统计结果已复制')
  const { result: statistics = emptyStatistics } = task

  const count = (signal?: AbortSignal) => textService.run('statistics', [text.content], signal)
  useFollowing(text, () => task.run(count))

  // In a long text the counts shown follow the typing a little later.
  const copyCounts = async () => {
    const counts = await count()
    await copy(metrics.map(({ count, label }) => `${label}：${counts[count]}`).join('\n'))
  }

  const clear = () => {
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="复制统计结果"
      primaryIcon={CopyAllRounded}
      onPrimary={copyCounts}
      primaryEnabled={hasText}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <Figures figures={metrics.map(({ count, ...look }) => ({ ...look, value: statistics[count] }))} />
      <TextEditorPanel
        title="输入文本"
        hint="输入或粘贴文本，统计结果会实时更新"
        input={text}
        minLines={10}
        maxLines={20}
      />
    </ToolPageChrome>
  )
}
