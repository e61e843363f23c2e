import RuleRounded from '@mui/icons-material/RuleRounded'
import type { RegexMatchResult } from '@/domain/services/formats/patterns'
import { formatsService } from '@/platform/workers/formats/formats_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'
import styles from './regex_tester_tool_page.module.css'

const switches = { caseSensitive: '区分大小写', multiLine: '多行模式', dotAll: '点匹配换行' }
const start = { pattern: String.raw`\b\w+@\w+\.\w+\b`, caseSensitive: true, multiLine: true, dotAll: false }
const none: RegexMatchResult[] = []

export function RegexTesterToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', start)
  const task = useToolTask<RegexMatchResult[]>()
  const copyAll = useCopy(task, '全部匹配项已复制', { signIn: false })
  const { result: matches = none } = task

  const run = () =>
    task.run((signal) => formatsService.runRegex('testRegex', [text.content, options], signal), {
      done: ({ length }) => (length > 0 ? `找到 ${length} 处匹配` : nothing('表达式有效，但没有匹配内容')),
      onError: 'clear',
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="运行正则测试"
      primaryIcon={RuleRounded}
      onPrimary={run}
      secondaryLabel="复制匹配项"
      onSecondary={matches.length > 0 ? () => copyAll(matches.map(({ text }) => text).join('\n')) : undefined}
    >
      <ToolSectionPanel title="正则表达式">
        <div className={styles.pattern}>
          <span>/</span>
          <ToolField
            label="正则表达式"
            hideLabel
            monospace
            enterKeyHint="go"
            sample={start.pattern}
            value={options.pattern}
            onChange={(pattern) => setOptions({ ...options, pattern })}
          />
          <span>/</span>
        </div>
        <OptionSwitches options={switches} value={options} onChange={setOptions} />
      </ToolSectionPanel>
      <TextEditorPanel title="测试文本" hint="输入要测试的文本" input={text} />
      <FoundItemsPanel title="匹配详情" unit="处" items={matches} placeholder="等待测试" className={styles.matches}>
        {(match, index) => <MatchTile match={match} index={index} />}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}

/** A match may be the whole text. */
const excerpt = (text: string) => (text.length > 1000 ? `${text.slice(0, 1000)}…` : text)

function MatchTile({ match: { text, start, end, groups }, index }: { match: RegexMatchResult; index: number }) {
  return (
    <li className={styles.match}>
      <h3>匹配 {index + 1}</h3>
      <span className={styles.place}>
        {start}–{end}
      </span>
      <code>{excerpt(text)}</code>
      {groups.map((group, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a group is its number
        <p key={at}>
          捕获组 {at + 1}：{group === undefined ? '(未匹配)' : excerpt(group)}
        </p>
      ))}
    </li>
  )
}
