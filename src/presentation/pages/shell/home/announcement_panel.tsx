import { useEffect, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { type Announcement, HomeNews } from '@/application/home_news'
import { useNotifier } from '@/core/change_notifier'
import { useNavigator } from '@/presentation/routing/page_stack'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './announcement_panel.module.css'

/** The announcement of the moment; nothing when there is none. */
export function AnnouncementPanel() {
  useNotifier(AuthSessionController)
  const { announcement, expectsAnnouncement } = useNotifier(HomeNews)
  // One that the page starts with stands there before the app does, and one that was expected finds its room free.
  const [isStarting, setIsStarting] = useState(true)
  useEffect(() => setIsStarting(false), [])
  const comesLate = !isStarting && announcement !== undefined
  return (announcement || expectsAnnouncement) && <Place announcement={announcement} unfolds={comesLate} />
}

function Place({ announcement, unfolds }: { announcement: Announcement | undefined; unfolds: boolean }) {
  const [unfolding, setUnfolding] = useState(unfolds)
  return (
    <div className={`${styles.place} ${unfolding ? styles.unfolding : ''}`} onAnimationEnd={() => setUnfolding(false)}>
      {announcement ? <Panel announcement={announcement} /> : <div className={styles.panel} />}
    </div>
  )
}

function Panel({ announcement }: { announcement: Announcement }) {
  const navigator = useNavigator()
  const { id = '', title, content, kind } = announcement
  const isMaintenance = kind === 'maintenance'

  useEffect(() => HomeNews.viewed(announcement), [announcement])

  const open = async () => {
    void CloudSyncController.trackEvent('announcement_clicked', { announcement_id: id })
    try {
      const { AnnouncementSheet } = await import('./announcement_sheet')
      await navigator.show((shown) => <AnnouncementSheet announcement={announcement} {...shown} />)
    } catch {
      showTopNotice('公告暂时打不开，请检查网络后重试', 'error')
    }
    void CloudSyncController.trackEvent('announcement_closed', { announcement_id: id })
  }

  return (
    <div className={styles.panel}>
      <span className={isMaintenance ? styles.maintenance : styles.icon}>
        <ToolIcon name={isMaintenance ? 'engineering_rounded' : 'campaign_rounded'} size={20} />
      </span>
      <button type="button" className={styles.text} aria-label={`查看公告：${title}`} onClick={open}>
        <span className={styles.title}>{title}</span>
        <span className={styles.content}>{content}</span>
      </button>
      <button
        type="button"
        className={styles.close}
        aria-label="关闭公告"
        title="关闭公告"
        onClick={() => HomeNews.dismiss(announcement)}
      >
        <ToolIcon name="close_rounded" size={17} />
      </button>
    </div>
  )
}
