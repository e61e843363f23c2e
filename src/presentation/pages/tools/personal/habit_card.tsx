import CheckRounded from '@mui/icons-material/CheckRounded'
import OutlinedFlagRounded from '@mui/icons-material/OutlinedFlagRounded'
import type { HabitEntry } from '@/domain/services/personal/habits'
import { EntryCard } from '@/presentation/widgets/panels/entry_card'
import styles from './habits.module.css'

interface HabitCardProps {
  habit: HabitEntry
  done: boolean
  onCheck: (done: boolean) => void
  onManage: (card: HTMLElement) => void
}

export function HabitCard({ habit: { name, checkedDates }, done, onCheck, onManage }: HabitCardProps) {
  const Mark = done ? CheckRounded : OutlinedFlagRounded
  return (
    <EntryCard
      title={name}
      value={`${checkedDates.length}次`}
      icon={
        <span className={styles.mark} data-done={done}>
          <Mark style={{ fontSize: 24 }} />
        </span>
      }
      onTap={() => onCheck(!done)}
      pressed={done}
      onPress={onManage}
      onMore={onManage}
    >
      <span>累计坚持 {checkedDates.length} 天</span>
    </EntryCard>
  )
}
