import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { BackButton } from './back_button'
import styles from './sub_page_header.module.css'

export interface SubPageAction {
  readonly label: string
  readonly onTap: () => void
  readonly icon?: IconSource
  readonly enabled?: boolean
}

interface SubPageHeaderProps {
  title: string
  centeredTitle?: boolean
  /** At the right. */
  action?: SubPageAction
}

/** The way back, the title and at most one action: the top of every page behind the tabs. */
export function SubPageHeader({ title, centeredTitle = false, action }: SubPageHeaderProps) {
  // Beside a centred title there is room for one of the two.
  const onlyIcon = centeredTitle && action?.icon !== undefined
  return (
    <header className={`${styles.header} ${centeredTitle ? styles.centered : ''}`}>
      <BackButton />
      <h1 className={styles.title}>{title}</h1>
      {action && (
        <button
          type="button"
          className={styles.action}
          title={onlyIcon ? action.label : undefined}
          aria-label={action.label}
          disabled={action.enabled === false}
          onClick={action.onTap}
        >
          {action.icon && <Icon icon={action.icon} size={onlyIcon ? 22 : 18} />}
          {!onlyIcon && action.label}
        </button>
      )}
    </header>
  )
}
