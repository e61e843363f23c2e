import CloseRounded from '@mui/icons-material/CloseRounded'
import { type ReactNode, useId } from 'react'
import { IconButton } from '@/presentation/widgets/basics/button'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import colors from './live_photo_colors.module.css'
import styles from './live_photo_sheets.module.css'

interface LiveSheetProps {
  open: boolean
  close: () => void
  title: string
  children: ReactNode
}

/** A sheet with its title and a way out. */
export function LiveSheet({ open, close, title, children }: LiveSheetProps) {
  const titleId = useId()
  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={`${colors.live} ${styles.sheet}`}>
        <header className={styles.header}>
          <h2 id={titleId}>{title}</h2>
          <IconButton aria-label="关闭" onClick={() => close()}>
            <CloseRounded />
          </IconButton>
        </header>
        {children}
      </div>
    </BottomSheet>
  )
}
