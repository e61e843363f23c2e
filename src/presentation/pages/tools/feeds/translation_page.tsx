import HistoryRounded from '@mui/icons-material/HistoryRounded'
import LanguageRounded from '@mui/icons-material/LanguageRounded'
import NotesRounded from '@mui/icons-material/NotesRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import TranslateRounded from '@mui/icons-material/TranslateRounded'
import { trim } from '@/core/text'
import { translate } from '@/data/remote/translation_api'
import { type Language, languages, mostCharacters } from '@/domain/services/feeds/translation'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { TextLength } from '@/presentation/widgets/fields/text_length'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import styles from './translation_page.module.css'

const mostTranslations = 20
const { auto: _, ...targets } = languages

interface Translated {
  readonly number: number
  readonly direction: string
  readonly source: string
  readonly result: string
}

export function TranslationPage({ tool }: ToolPageProps) {
  const input = useTypedText(tool.id)
  const [from, setFrom] = useKeptState<Language>('from', 'auto')
  const [to, setTo] = useKeptState<keyof typeof targets>('to', 'zh')
  const task = useToolTask<readonly Translated[]>()
  const copy = useCopy(task, '')
  const { busy, result: translations = [] } = task

  const start = () => {
    const source = trim(input.value)
    if (!source || source.length > mostCharacters) return task.say(`请输入 1 到 ${mostCharacters} 个字符`, 'error')
    task.say('正在翻译', 'plain')
    let took = 0
    const work = async (signal: AbortSignal) => {
      const { text, milliseconds } = await translate(source, from, to, signal)
      took = milliseconds
      const direction = `${languages[from]} → ${languages[to]}`
      const number = (translations[0]?.number ?? 0) + 1
      return [{ number, direction, source, result: text }, ...translations].slice(0, mostTranslations)
    }
    // Chinese "translated" into Chinese is what the page opens with.
    const done = ([newest]: readonly Translated[]) =>
      newest?.result === source ? nothing('译文和原文相同，请选择另一种目标语言') : `翻译完成 · ${took} ms`
    return task.run(work, { done, failed: '翻译失败：' })
  }

  const swap = () => {
    if (from === 'auto') return task.say('自动检测语言不能直接互换', 'error')
    setFrom(to)
    setTo(from)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '翻译中' : '开始翻译'}
      primaryIcon={TranslateRounded}
      onPrimary={start}
      secondaryLabel="清空"
      onSecondary={() => {
        input.value = ''
      }}
    >
      <ToolSectionPanel
        title="输入文本"
        icon={NotesRounded}
        subtitle="文本会发送至第三方翻译服务；请勿输入密码、证件、合同或其他敏感内容"
        trailing={<TextLength input={input} limit={mostCharacters} />}
      >
        <ToolTextArea input={input} label="输入文本" hint="请输入要翻译的内容" minLines={5} maxLines={10} />
      </ToolSectionPanel>
      <ToolSectionPanel title="语言方向" icon={LanguageRounded}>
        <div className={styles.direction}>
          <ToolSelect label="源语言" options={languages} value={from} onChange={setFrom} disabled={busy} />
          <IconButton aria-label="互换语言" title="互换语言" disabled={busy} onClick={swap}>
            <SwapHorizRounded />
          </IconButton>
          <ToolSelect label="目标语言" options={targets} value={to} onChange={setTo} disabled={busy} />
        </div>
      </ToolSectionPanel>
      {translations.length > 0 && (
        <ToolSectionPanel
          title="本次翻译"
          icon={HistoryRounded}
          subtitle={`最多保留当前页面最近 ${mostTranslations} 条`}
        >
          <ToolSpacedResultList>
            {translations.map(({ number, direction, source, result }) => (
              <SoftPanel key={number} className={styles.translation} shadowed={false}>
                <h3>{direction}</h3>
                <p className={styles.source}>{source}</p>
                <p className={styles.result}>{result}</p>
                <CopyButton label="复制译文" onCopy={() => copy(result)} />
              </SoftPanel>
            ))}
          </ToolSpacedResultList>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
