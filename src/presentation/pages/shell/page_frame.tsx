import type { ReactNode } from 'react'
import { ScrollingPage } from '@/presentation/widgets/pages/scrolling_page'
import { ThemedPageBackground } from '@/presentation/widgets/pages/themed_page_background'
import styles from './page_frame.module.css'

/** The frame of a tab: the themed ground and one scrolling column that ends clear of the bottom bar. */
export function PageFrame({ children }: { children: ReactNode }) {
  return (
    <ThemedPageBackground>
      <ScrollingPage>
        <div className={styles.column}>{children}</div>
      </ScrollingPage>
    </ThemedPageBackground>
  )
}
