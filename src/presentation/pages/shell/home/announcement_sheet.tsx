import Button from '@mui/material/Button'
import SwipeableDrawer from '@mui/material/SwipeableDrawer'
import type { Announcement } from '@/application/home_news'
import type { Shown } from '@/presentation/routing/navigator'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './announcement_sheet.module.css'

interface AnnouncementSheetProps extends Shown<void> {
  announcement: Announcement
}

export function AnnouncementSheet({ announcement, open, close }: AnnouncementSheetProps) {
  return (
    <SwipeableDrawer anchor="bottom" open={open} onOpen={() => {}} onClose={() => close()} disableSwipeToOpen>
      <div className={styles.sheet}>
        <header className={styles.header}>
          <span className={styles.icon}>
            <ToolIcon name="campaign_rounded" size={24} />
          </span>
          <h2 className={styles.title}>{announcement.title}</h2>
        </header>
        <p className={styles.content}>{announcement.content}</p>
        <Button variant="contained" fullWidth className={styles.button} onClick={() => close()}>
          我知道了
        </Button>
      </div>
    </SwipeableDrawer>
  )
}
