import SwipeableDrawer from '@mui/material/SwipeableDrawer'
import type { ReactNode } from 'react'

interface BottomSheetProps {
  open: boolean
  onClose: () => void
  /** The id of the heading that names the sheet. */
  labelledBy: string
  children: ReactNode
}

/** Comes up from the lower edge. A swipe down or a tap beside it closes it. */
export function BottomSheet({ open, onClose, labelledBy, children }: BottomSheetProps) {
  return (
    <SwipeableDrawer
      anchor="bottom"
      open={open}
      onOpen={() => {}}
      onClose={() => onClose()}
      disableSwipeToOpen
      slotProps={{ paper: { 'aria-labelledby': labelledBy } }}
    >
      {children}
    </SwipeableDrawer>
  )
}
