import { dateText } from '@/core/dates'
import { monthGrid, weekdays } from '@/domain/services/dates/calendar_tools'
import { useToday } from '@/presentation/models/use_today'
import styles from './month_days.module.css'

interface MonthDaysProps {
  /** Any day of the month on show. */
  month: Date
  selected: Date
  onSelect: (date: Date) => void
}

/** The six weeks of a month, a button each day. */
export function MonthDays({ month, selected, onSelect }: MonthDaysProps) {
  const today = dateText(useToday())
  const chosen = dateText(selected)
  return (
    <div className={styles.days}>
      {monthGrid(month.getFullYear(), month.getMonth() + 1).map(({ date, inMonth }) => {
        const text = dateText(date)
        return (
          <button
            key={text}
            type="button"
            className={styles.day}
            aria-label={`${date.getMonth() + 1}月${date.getDate()}日`}
            aria-pressed={text === chosen}
            aria-current={text === today && 'date'}
            data-outside={!inMonth}
            onClick={() => onSelect(date)}
          >
            <span>{date.getDate()}</span>
          </button>
        )
      })}
    </div>
  )
}

export function WeekdayNames() {
  return (
    <div className={styles.names}>
      {weekdays.map((name) => (
        <span key={name}>{name}</span>
      ))}
    </div>
  )
}
