import CakeOutlined from '@mui/icons-material/CakeOutlined'
import CelebrationOutlined from '@mui/icons-material/CelebrationOutlined'
import EventNoteOutlined from '@mui/icons-material/EventNoteOutlined'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import type { CSSProperties, MouseEvent } from 'react'
import { type AnniversaryEntry, dayOf, status } from '@/domain/services/dates/anniversary_tools'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import styles from './anniversary_card.module.css'

interface AnniversaryCardProps {
  entry: AnniversaryEntry
  today: Date
  onEdit: () => void
  onRemove: () => void
  /** Gets the button at which the menu opens. */
  onMenu: (button: HTMLElement) => void
}

const looks: Readonly<Record<string, readonly [icon: IconSource, color: string]>> = {
  生日: [CakeOutlined, '#e18725'],
  节日: [CelebrationOutlined, '#2e9b63'],
  其他: [EventNoteOutlined, '#3478c7'],
}

/** A tap edits the entry, a long one removes it; the menu offers both to whoever doesn't know that. */
export function AnniversaryCard({ entry, today, onEdit, onRemove, onMenu }: AnniversaryCardProps) {
  const { title, category, note } = entry
  const [icon, color] = looks[category] ?? [FavoriteBorderRounded, '#d35f82']
  const date = dayOf(entry)

  const press = (event: MouseEvent) => {
    event.preventDefault()
    onRemove()
  }

  return (
    <li className={styles.card} style={{ '--category': color } as CSSProperties}>
      <button type="button" className={styles.entry} onClick={onEdit} onContextMenu={press}>
        <SoftIconBox icon={icon} size={46} color={color} />
        <span className={styles.text}>
          <span className={styles.heading}>
            <strong>{title}</strong>
            <span className={styles.status}>{status(entry, today)}</span>
          </span>
          <span>
            {date.getFullYear()}年{date.getMonth() + 1}月{date.getDate()}日 · {category}
          </span>
          {note && <span className={styles.note}>{note}</span>}
        </span>
      </button>
      <button
        type="button"
        className={styles.menu}
        aria-label={`${title}：更多操作`}
        onClick={(event) => onMenu(event.currentTarget)}
      >
        <MoreHorizRounded style={{ fontSize: 20 }} />
      </button>
    </li>
  )
}
