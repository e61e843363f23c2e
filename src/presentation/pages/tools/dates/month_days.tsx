import type { KeyboardEvent } from 'react'
import { flushSync } from 'react-dom'
import { addDays, addMonths, dateText } from '@/core/dates'
import { monthGrid, weekdays } from '@/domain/services/dates/calendar_tools'
import { useToday } from '@/presentation/models/use_today'
import styles from './month_days.module.css'

interface MonthDaysProps {
  /** Any day of the month on show. */
  month: Date
  selected: Date
  onSelect: (date: Date) => void
}

const keys: Readonly<Record<string, (date: Date) => Date>> = {
  ArrowLeft: (date) => addDays(date, -1),
  ArrowRight: (date) => addDays(date, 1),
  ArrowUp: (date) => addDays(date, -7),
  ArrowDown: (date) => addDays(date, 7),
  PageUp: (date) => addMonths(date, -1),
  PageDown: (date) => addMonths(date, 1),
}

/** The six weeks of a month, a button each day. The tab key stops at one of them; the arrow keys go on, also into other months. */
export function MonthDays({ month, selected, onSelect }: MonthDaysProps) {
  const today = dateText(useToday())
  const chosen = dateText(selected)
  const days = monthGrid(month.getFullYear(), month.getMonth() + 1)
  const stop = dateText(
    (days.find(({ date }) => dateText(date) === chosen) ?? days.find(({ inMonth }) => inMonth))?.date ?? month,
  )

  const goOn = (event: KeyboardEvent, from: Date) => {
    const next = keys[event.key]?.(from)
    if (!next) return
    event.preventDefault()
    flushSync(() => onSelect(next))
    // Perhaps in another month's days, which have come in the place of these.
    document.querySelector<HTMLElement>(`.${styles.day}[aria-pressed="true"]:not([inert] *)`)?.focus()
  }

  return (
    <div className={styles.days}>
      {days.map(({ date, inMonth }) => {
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
            tabIndex={text === stop ? 0 : -1}
            onClick={() => onSelect(date)}
            onKeyDown={(event) => goOn(event, date)}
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
