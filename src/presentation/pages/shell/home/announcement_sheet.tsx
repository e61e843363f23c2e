import { useId } from 'react'
import type { Announcement } from '@/application/home_news'
import type { Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import styles from './announcement_sheet.module.css'

interface AnnouncementSheetProps extends Shown<void> {
  announcement: Announcement
}

export function AnnouncementSheet({ announcement, open, close }: AnnouncementSheetProps) {
  const titleId = useId()
  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={styles.sheet}>
        <header className={styles.header}>
          <SoftIconBox icon="campaign_rounded" size={42} />
          <h2 id={titleId} className={styles.title}>
            {announcement.title}
          </h2>
        </header>
        <p className={styles.content}>{announcement.content}</p>
        <Button variant="contained" fullWidth className={styles.button} onClick={() => close()}>
          我知道了
        </Button>
      </div>
    </BottomSheet>
  )
}
