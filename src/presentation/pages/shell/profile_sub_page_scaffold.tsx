import type { ReactNode } from 'react'
import { useNavigator } from '@/presentation/routing/page_stack'
import { ThemedPageBackground } from '@/presentation/widgets/themed_page_background'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './profile_sub_page_scaffold.module.css'

interface ProfileSubPageScaffoldProps {
  title: string
  children?: ReactNode
  centeredTitle?: boolean
  /** At the right of the header. */
  action?: { readonly label: string; readonly onTap: () => void }
  bottomBar?: ReactNode
  /** Shown in the middle of the height that the content leaves. */
  empty?: ReactNode
}

/** The frame of the pages behind the profile tab: back, title, one scrolling column and an optional bar below. */
export function ProfileSubPageScaffold(props: ProfileSubPageScaffoldProps) {
  const { title, children, centeredTitle = false, action, bottomBar, empty } = props
  const navigator = useNavigator()
  return (
    <ThemedPageBackground>
      <div className={styles.page}>
        <header className={`${styles.header} ${centeredTitle ? styles.centered : ''}`}>
          <button type="button" className={styles.back} aria-label="返回" onClick={() => navigator.pop()}>
            <ToolIcon name="arrow_back_rounded" size={20} />
          </button>
          <h1 className={styles.title}>{title}</h1>
          {action && (
            <button type="button" className={styles.action} onClick={action.onTap}>
              {action.label}
            </button>
          )}
        </header>
        <div className={styles.scroller}>
          <div className={styles.content}>
            {children}
            {empty && <div className={styles.empty}>{empty}</div>}
          </div>
        </div>
        {bottomBar && (
          <footer className={styles.bar}>
            <div className={styles.barContent}>{bottomBar}</div>
          </footer>
        )}
      </div>
    </ThemedPageBackground>
  )
}
