import AutoStoriesRounded from '@mui/icons-material/AutoStoriesRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import VerifiedRounded from '@mui/icons-material/VerifiedRounded'
import { useState } from 'react'
import { gatewayAddress } from '@/data/remote/online_address'
import { parseDailyEnglish } from '@/domain/services/feeds/daily_english'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './daily_english_page.module.css'

export function DailyEnglishPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    async ask(signal) {
      const address = gatewayAddress('tools/daily-english')
      const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
      return { ...parseDailyEnglish(text), source }
    },
    working: '正在获取今日英语',
    done: ({ date }) => `已更新 ${date}`,
    failed: '加载失败：',
  })
  const copy = useCopy(task, '')
  const { busy, result: entry } = task
  const origin = entry?.source ? `${entry.source.name}公开` : '公开'

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '加载中' : entry ? '刷新内容' : '获取今日英语'}
      primaryIcon={RefreshRounded}
      onPrimary={task.load}
      secondaryLabel={entry && '复制英文'}
      onSecondary={entry && (() => copy(entry.sentence))}
    >
      <ToolSectionPanel
        title="每日一句"
        icon={AutoStoriesRounded}
        subtitle={`数据来自${origin}每日一句；请求经固定路径代理，不接受任意网址`}
        data-result
      >
        {entry ? (
          <>
            {entry.imageUrl && <Poster key={entry.imageUrl} address={entry.imageUrl} />}
            <p className={styles.sentence}>“{entry.sentence}”</p>
            <p className={styles.author}>— {entry.author || 'Unknown'}</p>
            <AnswerSource source={entry.source} />
          </>
        ) : (
          <EmptyResult busy={busy} icon={<Icon icon={AutoStoriesRounded} size={56} />} />
        )}
      </ToolSectionPanel>
      <ToolSectionPanel title="来源与隐私" icon={VerifiedRounded}>
        <p>
          {entry
            ? `${entry.date} · 第三方分享链接：${entry.shareUrl}`
            : '页面只请求当日公开内容，不上传用户文件或输入。'}
        </p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** One that doesn't load leaves its place to the sentence. */
function Poster({ address }: { address: string }) {
  const [broken, setBroken] = useState(false)
  return broken ? null : <img className={styles.poster} src={address} alt="" onError={() => setBroken(true)} />
}
