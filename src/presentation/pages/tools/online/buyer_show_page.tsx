import PolicyOutlined from '@mui/icons-material/PolicyOutlined'
import ShoppingBagOutlined from '@mui/icons-material/ShoppingBagOutlined'
import ShoppingBagRounded from '@mui/icons-material/ShoppingBagRounded'
import StorefrontRounded from '@mui/icons-material/StorefrontRounded'
import { gatewayAddress } from '@/data/remote/online_address'
import { type BuyerShow, type BuyerShowEntry, newestFirst, parseBuyerShow } from '@/domain/services/online/buyer_show'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import styles from './buyer_show_page.module.css'

interface Feed extends BuyerShow {
  /** How many the last answer brought. */
  readonly received: number
  readonly source: undefined
}

export function BuyerShowPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer<Feed>({
    subject: null,
    async ask(signal, shown) {
      const next = parseBuyerShow(await RemoteTextClient.get(gatewayAddress('tools/buyer-show'), { signal }))
      const entries = newestFirst(next.entries, shown?.entries ?? [])
      return { ...next, entries, received: next.entries.length, source: undefined }
    },
    working: '正在获取一条买家秀',
    done: ({ entries, received, isStale }) =>
      isStale
        ? nothing('来源接口今日额度已用完，先展示最近获取的内容，明天恢复更新')
        : `已获取 ${received} 条，本次会话共 ${entries.length} 条`,
    failed: '加载失败：',
  })
  const { busy, result: { entries, notice } = { entries: [], notice: '' } } = task

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '加载中' : entries.length > 0 ? '再来一组' : '获取买家秀'}
      primaryIcon={ShoppingBagRounded}
      onPrimary={task.load}
      secondaryLabel="清空"
    >
      <ToolSectionPanel title="素材边界" icon={PolicyOutlined} subtitle={notice || '第三方接口内容，仅供浏览验证'}>
        <p>
          图片、店铺名和评价可能属于平台、商家或用户。工具不提供批量下载，不建议转载，不得用于商业宣传或冒充真实购买经历。
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="买家秀列表"
        icon={StorefrontRounded}
        subtitle={entries.length > 0 ? `本次会话 ${entries.length} 条` : '按需获取，不预置第三方图片'}
      >
        {entries.length > 0 ? (
          <ToolSpacedResultList>
            {entries.map((entry) => (
              <EntryCard key={entry.id} entry={entry} />
            ))}
          </ToolSpacedResultList>
        ) : (
          <div className={styles.empty}>
            <EmptyResult icon={<Icon icon={ShoppingBagOutlined} size={56} />} />
          </div>
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function EntryCard({ entry: { url, shop, comment } }: { entry: BuyerShowEntry }) {
  return (
    <SoftPanel className={styles.card} padding={0} shadowed={false}>
      <div className={styles.picture}>
        <RemotePicture key={url} address={url} />
      </div>
      <h3>
        <Icon icon={StorefrontRounded} size={18} />
        {shop || '未知店铺'}
      </h3>
      <p>{comment}</p>
    </SoftPanel>
  )
}
