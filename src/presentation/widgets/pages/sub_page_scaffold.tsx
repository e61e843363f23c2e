import type { ReactNode } from 'react'
import { ThemedPageBackground } from '@/presentation/widgets/pages/themed_page_background'
import { ScrollingPage } from './scrolling_page'
import { type SubPageAction, SubPageHeader } from './sub_page_header'
import styles from './sub_page_scaffold.module.css'

interface SubPageScaffoldProps {
  title: string
  children?: ReactNode
  centeredTitle?: boolean
  /** At the right of the header. */
  action?: SubPageAction
  bottomBar?: ReactNode
  /** Shown in the middle of the height that the content leaves. */
  empty?: ReactNode
}

/** The frame of a page behind the tabs: back, title, one scrolling column and an optional bar below. */
export function SubPageScaffold(props: SubPageScaffoldProps) {
  const { title, children, centeredTitle, action, bottomBar, empty } = props
  return (
    <ThemedPageBackground>
      <ScrollingPage
        header={<SubPageHeader title={title} centeredTitle={centeredTitle} action={action} />}
        bottomBar={
          bottomBar && (
            <footer className={styles.bar}>
              <div className={styles.barContent}>{bottomBar}</div>
            </footer>
          )
        }
      >
        <div className={styles.content}>
          {children}
          {empty && <div className={styles.empty}>{empty}</div>}
        </div>
      </ScrollingPage>
    </ThemedPageBackground>
  )
}
