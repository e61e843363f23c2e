import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import FactCheckRounded from '@mui/icons-material/FactCheckRounded'
import TravelExploreRounded from '@mui/icons-material/TravelExploreRounded'
import VerifiedUserRounded from '@mui/icons-material/VerifiedUserRounded'
import { olderSource, type AnswerSource as Source } from '@/core/answer_source'
import { gatewayAddress } from '@/data/remote/online_address'
import { parseRumors, type RumorEntry } from '@/domain/services/feeds/rumors'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import { RumorCard } from './rumor_card'

interface LoadedRumors {
  readonly entries: readonly RumorEntry[]
  /** The last one loaded. */
  readonly page: number
  readonly isWhole: boolean
  readonly source: Source | undefined
}

export function RumorRefutationPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    subject: null,
    async ask(signal, shown: LoadedRumors | undefined): Promise<LoadedRumors> {
      const page = (shown?.page ?? 0) + 1
      const address = gatewayAddress('tools/rumors', { page: String(page) })
      const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
      const more = parseRumors(text, page)
      if (shown && more.length === 0) return { ...shown, isWhole: true }
      const entries = [...(shown?.entries ?? []), ...more]
      return { entries, page, isWhole: false, source: olderSource(shown?.source, source) }
    },
    working: (shown) => (shown ? `正在加载第 ${shown.page + 1} 页` : '正在刷新辟谣信息'),
    done: ({ entries, page, isWhole }) =>
      isWhole ? nothing('没有更多') : `已加载 ${entries.length} 条 · 第 ${page} 页`,
    failed: '加载失败：',
  })
  const copy = useCopy(task, '')
  const { busy, result } = task
  const entries = result?.entries ?? []

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '加载中' : result?.isWhole ? '没有更多' : result ? '加载下一页' : '获取辟谣信息'}
      primaryIcon={result ? ExpandMoreRounded : FactCheckRounded}
      primaryEnabled={!busy && !result?.isWhole}
      onPrimary={task.load}
      secondaryLabel={result && '刷新首页'}
      onSecondary={() => busy || task.restart()}
    >
      <ToolSectionPanel title="信息说明" icon={VerifiedUserRounded}>
        <p>
          内容来自第三方辟谣聚合接口。页面清洗 HTML
          后展示摘要，并保留作者、日期和来源链接；重要事实请继续核对权威机构原文。
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="辟谣列表"
        icon={FactCheckRounded}
        subtitle={entries.length > 0 ? `共 ${entries.length} 条 · 点击卡片展开摘要` : '按页加载，不预置或伪造内容'}
      >
        {entries.length > 0 ? (
          <ToolSpacedResultList>
            {entries.map((entry, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the source may send one twice
              <RumorCard key={`${index} ${entry.title}`} entry={entry} onCopy={copy} />
            ))}
          </ToolSpacedResultList>
        ) : (
          <EmptyResult busy={busy} icon={<Icon icon={TravelExploreRounded} size={56} />} />
        )}
        <AnswerSource source={result?.source} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
