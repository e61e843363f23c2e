import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import type { CSSProperties, ReactNode } from 'react'
import { longPress } from '@/presentation/models/long_press'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './entry_card.module.css'

interface EntryCardProps {
  title: string
  /** Crosses the title out. */
  struck?: boolean
  /** At the end of the title's line, or below it beside a long one. */
  value?: string
  /** Of the value. */
  color?: string
  icon?: ReactNode
  /** A control of its own before the entry. */
  mark?: ReactNode
  /** Below the title. */
  children?: ReactNode
  /** Without it a tap does nothing. */
  onTap?: () => void
  /** Whether a tap has switched the entry on, for entries that a tap switches. */
  pressed?: boolean
  /** A long press. Few people know of it, so the button at the end offers the same. */
  onPress: (card: HTMLElement) => void
  more?: { readonly label: string; readonly icon: IconSource; readonly color?: string }
  onMore: (button: HTMLElement) => void
}

const moreActions = { label: '更多操作', icon: MoreHorizRounded, color: undefined }

/** One of the things that a user keeps in a list. */
export function EntryCard(props: EntryCardProps) {
  const {
    title,
    struck,
    value,
    color,
    icon,
    mark,
    children,
    onTap,
    pressed,
    onPress,
    more = moreActions,
    onMore,
  } = props

  const content = (
    <>
      {icon}
      <span className={styles.text}>
        <span className={styles.heading}>
          <strong data-struck={struck}>{title}</strong>
          {value && <span className={styles.value}>{value}</span>}
        </span>
        {children}
      </span>
    </>
  )
  return (
    <li className={styles.card} style={{ '--entry': color } as CSSProperties}>
      {mark}
      {onTap ? (
        <button type="button" className={styles.entry} aria-pressed={pressed} onClick={onTap} {...longPress(onPress)}>
          {content}
        </button>
      ) : (
        <div className={styles.entry} {...longPress(onPress)}>
          {content}
        </div>
      )}
      <button
        type="button"
        className={styles.more}
        style={{ color: more.color }}
        aria-label={`${title}：${more.label}`}
        title={more.label}
        onClick={(event) => onMore(event.currentTarget)}
      >
        <Icon icon={more.icon} size={20} />
      </button>
    </li>
  )
}
