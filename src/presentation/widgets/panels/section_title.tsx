import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './section_title.module.css'

interface SectionTitleProps {
  icon: IconSource
  title: string
  /** For example "全部 〉"; without an action a plain text, such as a count. */
  actionLabel?: string
  onAction?: () => void
  color?: string
}

export function SectionTitle({ icon, title, actionLabel, onAction, color = 'var(--accent-text)' }: SectionTitleProps) {
  return (
    <div className={styles.row}>
      <span style={{ color }}>
        <Icon icon={icon} size={16} />
      </span>
      <h2 className={styles.title}>{title}</h2>
      {onAction ? (
        <button type="button" className={styles.action} onClick={onAction}>
          {actionLabel}
        </button>
      ) : (
        <span className={styles.label}>{actionLabel}</span>
      )}
    </div>
  )
}
