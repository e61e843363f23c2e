import TranslateRounded from '@mui/icons-material/TranslateRounded'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const directions = { toEnglish: '中文 → 英文', toChinese: '英文 → 中文' }
const inputTitles = { toEnglish: '中文标点文本', toChinese: '英文标点文本' }
const opposite = { toEnglish: 'toChinese', toChinese: 'toEnglish' } as const

export function PunctuationConverterToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [direction, setDirection] = useKeptState<keyof typeof directions>('direction', 'toEnglish')
  const task = useToolTask<string>()
  const copy = useCopy(task, '转换结果已复制')
  const { result = '' } = task

  const convert = () => {
    if (text.length === 0) return task.say('请输入需要转换的文本', 'error')
    const source = text.content
    return task.run((signal) => textService.run('convertPunctuation', [source, direction === 'toEnglish'], signal), {
      done: (converted) => (source.equals(converted) ? nothing('文本中没有可转换的符号') : '符号转换完成'),
    })
  }

  const chooseDirection = (chosen: typeof direction) => {
    setDirection(chosen)
    task.dropResult()
  }

  const takeResultAsInput = () => {
    text.value = result
    chooseDirection(opposite[direction])
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换标点符号"
      primaryIcon={TranslateRounded}
      onPrimary={convert}
      secondaryLabel="结果转为输入"
      onSecondary={result ? takeResultAsInput : undefined}
    >
      <SegmentedChoice label="转换方向" options={directions} value={direction} onChange={chooseDirection} />
      <TextEditorPanel title={inputTitles[direction]} hint="输入文本" input={text} />
      <ToolResultPanel title="转换结果" value={result} onCopy={copy} />
    </ToolPageChrome>
  )
}
