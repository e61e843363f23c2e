import { type ReactNode, useRef } from 'react'
import { useFirstFocus } from '@/presentation/widgets/pages/use_first_focus'
import styles from './dark_page.module.css'

/** Fills the screen with what the camera sees, without the frame of other pages. */
export function DarkPage({ children }: { children: ReactNode }) {
  const page = useRef<HTMLDivElement>(null)
  useFirstFocus(page)
  return (
    <div ref={page} className={styles.page}>
      {children}
    </div>
  )
}
