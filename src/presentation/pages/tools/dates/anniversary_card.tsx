import CakeOutlined from '@mui/icons-material/CakeOutlined'
import CelebrationOutlined from '@mui/icons-material/CelebrationOutlined'
import EventNoteOutlined from '@mui/icons-material/EventNoteOutlined'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import { type AnniversaryEntry, dayOf, nextTime, status } from '@/domain/services/dates/anniversary_tools'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { EntryCard } from '@/presentation/widgets/panels/entry_card'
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
  const next = nextTime(entry, today)

  return (
    <EntryCard
      title={title}
      value={status(entry, today)}
      color={color}
      icon={<SoftIconBox icon={icon} size={46} color={color} />}
      onTap={onEdit}
      onPress={onRemove}
      onMore={onMenu}
    >
      <span>
        {date.getFullYear()}年{date.getMonth() + 1}月{date.getDate()}日 · {category}
      </span>
      {next && <span>{next}</span>}
      {note && <span className={styles.note}>{note}</span>}
    </EntryCard>
  )
}
