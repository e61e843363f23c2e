import type { TodoEntry } from '@/domain/services/personal/todos'
import { EntryCard } from '@/presentation/widgets/panels/entry_card'
import styles from './todo_card.module.css'

interface TodoCardProps {
  todo: TodoEntry
  onToggle: (completed: boolean) => void
  onEdit: () => void
  onRemove: () => void
  onMenu: (button: HTMLElement) => void
}

const colors: Readonly<Record<string, string>> = { 工作: '#3478c7', 生活: '#2e9b63', 学习: '#e18725' }

export function TodoCard({ todo, onToggle, onEdit, onRemove, onMenu }: TodoCardProps) {
  const { title, category, completed } = todo
  return (
    <EntryCard
      title={title}
      struck={completed}
      color={colors[category] ?? '#8a62b8'}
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
      onMore={onMenu}
    >
      <span className={styles.category}>{category}</span>
    </EntryCard>
  )
}
