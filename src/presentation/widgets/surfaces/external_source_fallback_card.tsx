import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import OpenInBrowserRounded from '@mui/icons-material/OpenInBrowserRounded'
import OpenInNewRounded from '@mui/icons-material/OpenInNewRounded'
import { type ReactNode, useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { ports } from '@/core/ports'
import { openExternalUrl } from '@/platform/external_url'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './external_source_fallback_card.module.css'

const noticeMilliseconds = 4000

/** Stands where an outside page can't be shown inside the app. */
export function ExternalSourceFallbackCard({ url, title = '来源页面' }: { url: string; title?: string }) {
  const [opening, setOpening] = useState(false)

  const open = async () => {
    setOpening(true)
    const opened = await openExternalUrl(url).finally(() => setOpening(false))
    if (!opened) ports.showNotice('暂无法拉起系统浏览器，请复制链接后手动打开', { milliseconds: noticeMilliseconds })
  }
  const copy = () =>
    copyWithLoginGate(url, '链接已复制', { hint: '登录后即可复制链接', milliseconds: noticeMilliseconds })

  return (
    <SourceMessage
      icon={<OpenInNewRounded />}
      title="当前平台暂不支持内嵌该来源页面"
      text={`${title}内容由外部站点提供，可在系统浏览器中打开使用`}
      url={url}
    >
      <Button
        variant="contained"
        disabled={opening}
        startIcon={opening ? <Spinner size={16} /> : <OpenInBrowserRounded />}
        onClick={open}
      >
        在浏览器中打开
      </Button>
      <Button variant="outlined" startIcon={<ContentCopyRounded />} onClick={copy}>
        复制链接
      </Button>
    </SourceMessage>
  )
}

interface SourceMessageProps {
  icon: ReactNode
  title: string
  text: string
  url: string
  /** The buttons. */
  children: ReactNode
}

/** What is said in the place of an outside page. */
export function SourceMessage({ icon, title, text, url, children }: SourceMessageProps) {
  return (
    <div className={styles.message}>
      <span className={styles.icon}>{icon}</span>
      <p className={styles.title}>{title}</p>
      <p className={styles.text}>{text}</p>
      <div className={styles.actions}>{children}</div>
      <p className={styles.url}>{url}</p>
    </div>
  )
}
