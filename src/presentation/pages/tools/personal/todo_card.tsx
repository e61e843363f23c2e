import HomeOutlined from '@mui/icons-material/HomeOutlined'
import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import WorkOutlineRounded from '@mui/icons-material/WorkOutlineRounded'
import type { TodoEntry } from '@/domain/services/personal/todos'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { EntryCard } from '@/presentation/widgets/panels/entry_card'
import styles from './todo_card.module.css'

interface TodoCardProps {
  todo: TodoEntry
  onToggle: (completed: boolean) => void
  onEdit: () => void
  onRemove: () => void
  onMenu: (button: HTMLElement) => void
}

const looks: Readonly<Record<string, readonly [icon: IconSource, color: string]>> = {
  工作: [WorkOutlineRounded, '#3478c7'],
  生活: [HomeOutlined, '#2e9b63'],
  学习: [SchoolOutlined, '#e18725'],
}

export function TodoCard({ todo, onToggle, onEdit, onRemove, onMenu }: TodoCardProps) {
  const { title, category, completed } = todo
  const [icon, color] = looks[category] ?? [MoreHorizRounded, '#8a62b8']
  return (
    <EntryCard
      title={title}
      struck={completed}
      color={color}
      mark={
        <label className={styles.mark}>
          <input
            type="checkbox"
            aria-label={`完成：${title}`}
            checked={completed}
            onChange={(event) => onToggle(event.target.checked)}
          />
        </label>
      }
      onTap={onEdit}
      onPress={onRemove}
      more={{ label: '更多操作', icon, color }}
      onMore={onMenu}
    >
      <span className={styles.category}>{category}</span>
    </EntryCard>
  )
}
