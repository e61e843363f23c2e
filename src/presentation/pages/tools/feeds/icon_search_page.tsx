import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import type { AnswerSource } from '@/core/answer_source'
import { trim } from '@/core/text'
import { gatewayAddress } from '@/data/remote/online_address'
import { type IconSearchEntry, type IconSearchResult, parseIconSearch } from '@/domain/services/feeds/icon_search'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { useResultFile } from '@/presentation/models/use_result_file'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { QuestionField } from '@/presentation/widgets/fields/question_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import { IconCard } from './icon_card'

interface FoundIcons extends IconSearchResult {
  /** The last one loaded. */
  readonly page: number
  readonly source: AnswerSource | undefined
}

const longestKeyword = 60

export function IconSearchPage({ tool }: ToolPageProps) {
  const [typed, setTyped] = useKeptState('typed', '')
  /** What the icons belong to, whatever is typed meanwhile. */
  const [keyword, setKeyword] = useState<string | null>(null)
  const task = useOnlineAnswer({
    subject: keyword,
    async ask(signal, shown: FoundIcons | undefined): Promise<FoundIcons> {
      const page = (shown?.page ?? 0) + 1
      const address = gatewayAddress('vantor/icon-search', { q: keyword ?? '', page: String(page) })
      const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
      const { count, icons } = parseIconSearch(text)
      return { count, icons: [...(shown?.icons ?? []), ...icons], page, source }
    },
    working: (shown) => `正在搜索第 ${(shown?.page ?? 0) + 1} 页`,
    done({ icons, count }) {
      const said = `已显示 ${icons.length} / ${count} 个图标`
      return icons.length > 0 ? said : nothing(said)
    },
    failed: '搜索失败：',
  })
  const copy = useCopy(task, '')
  const file = useResultFile(task)
  const { busy, result } = task
  const { icons = [], count = 0, page, source } = result ?? {}

  const search = () => {
    const wanted = trim(typed)
    if (!wanted || wanted.length > longestKeyword) return task.say('请输入 1 到 60 个字符的关键词', 'error')
    if (wanted === keyword) task.restart()
    else setKeyword(wanted)
  }

  const clear = () => {
    setTyped('')
    setKeyword(null)
    task.clear()
  }

  const save = ({ id, showSvg }: IconSearchEntry) =>
    file.save(showSvg, `iconfont-${id}.svg`, 'image/svg+xml', 'SVG 已导出到')

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '搜索中' : icons.length > 0 ? '重新搜索' : '搜索图标'}
      primaryIcon={SearchRounded}
      onPrimary={search}
      secondaryLabel="清空"
      onSecondary={typed || keyword ? clear : undefined}
    >
      <ToolSectionPanel
        title="图标搜索"
        icon={SearchRounded}
        subtitle={`数据来自 ${source?.name ?? '公开图标库'}；下载或商用前需核对具体图标作者与许可`}
      >
        <QuestionField
          label="关键词"
          hideLabel
          placeholder="如：首页、设置、用户"
          maxLength={longestKeyword}
          trailing={`${typed.length}/${longestKeyword}`}
          value={typed}
          onChange={setTyped}
          onAsk={search}
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="搜索结果"
        subtitle={icons.length > 0 ? `第 ${page} 页 · ${icons.length} / ${count}` : '按需搜索，不预置第三方图标'}
      >
        {icons.length > 0 ? (
          <ToolSpacedResultList>
            {icons.map((icon, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the source may send one twice
              <IconCard key={index} icon={icon} onCopy={copy} onSave={save} />
            ))}
          </ToolSpacedResultList>
        ) : (
          <EmptyResult
            busy={busy}
            icon={<Icon icon={tool.icon} size={56} />}
            text={result ? '没有找到图标，换个词试试' : ''}
          />
        )}
      </ToolSectionPanel>
      {icons.length > 0 && icons.length < count && (
        <Button variant="outlined" startIcon={<ExpandMoreRounded />} disabled={busy} onClick={task.load}>
          加载下一页
        </Button>
      )}
    </ToolPageChrome>
  )
}
