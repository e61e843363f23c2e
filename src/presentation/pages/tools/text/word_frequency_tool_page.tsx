import BarChartRounded from '@mui/icons-material/BarChartRounded'
import { csvRow } from '@/core/csv'
import type * as TextTools from '@/domain/services/text/text_tools'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ShareBar } from '@/presentation/widgets/results/share_bar'
import styles from './word_frequency_tool_page.module.css'

const switches = { ignoreCase: '忽略英文字母大小写' }
const minLengths: Record<string, string> = { 1: '1 个字符', 2: '2 个字符', 3: '3 个字符', 4: '4 个字符' }
/** More never fits, and a whole picture in Base64 counts as one word. */
const longestShown = 50
/** The service lists no more, however many there are. */
const mostWords = 100
const none: TextTools.WordFrequency[] = []

export function WordFrequencyToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', { ignoreCase: true, minLength: 1 })
  const task = useToolTask<TextTools.WordFrequency[]>()
  const copy = useCopy(task, '词频 CSV 已复制')
  const { result: words = none } = task
  const largestCount = words[0]?.count ?? 1

  const countWords = () =>
    task.run((signal) => textService.run('wordFrequency', [text.content, options], signal), {
      done: ({ length }) => {
        if (length === 0) return nothing('没有可统计的词语')
        return length < mostWords ? `统计到 ${length} 个不同词语` : `已列出最常见的 ${length} 个词语`
      },
    })

  const copyCsv = () =>
    copy([['词语', '次数'], ...words.map(({ word, count }) => [word, String(count)])].map(csvRow).join('\n'))

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="统计词频"
      primaryIcon={BarChartRounded}
      onPrimary={countWords}
      secondaryLabel="复制 CSV"
      onSecondary={words.length > 0 ? copyCsv : undefined}
    >
      <TextEditorPanel title="统计文本" hint="英文按单词统计，中文按词语统计" input={text} />
      <SoftPanel className={styles.options}>
        <OptionSwitches options={switches} value={options} onChange={setOptions} />
        <ToolSelect
          label="最小词长"
          options={minLengths}
          value={String(options.minLength)}
          onChange={(length) => setOptions({ ...options, minLength: Number(length) })}
        />
      </SoftPanel>
      <ToolSectionPanel
        title="高频词"
        trailing={<span className={styles.amount}>前 {words.length} 项</span>}
        data-result
      >
        {words.length > 0 ? (
          <ol>
            {words.map(({ word, count }, index) => (
              <li key={word} className={styles.row}>
                <span className={styles.rank}>{index + 1}</span>
                <span className={styles.word}>{word.slice(0, longestShown)}</span>
                <ShareBar share={count / largestCount} />
                <span className={styles.count}>{count}</span>
              </li>
            ))}
          </ol>
        ) : (
          <EmptyResult text="等待统计" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
