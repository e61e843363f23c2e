import type { ReactNode } from 'react'
import { addDays, dateText, weekday } from '@/core/dates'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import styles from './habits.module.css'

interface LastSevenDaysProps {
  today: Date
  /** "2026-12-30" */
  day: string
  onChange: (day: string) => void
}

export function LastSevenDays({ today, day, onChange }: LastSevenDaysProps) {
  const days: Record<string, ReactNode> = {}
  for (let daysAgo = 6; daysAgo >= 0; daysAgo--) {
    const date = addDays(today, -daysAgo)
    days[dateText(date)] = (
      <span className={styles.day}>
        {daysAgo === 0 ? '今天' : `周${'一二三四五六日'[weekday(date) - 1]}`}
        <strong>{date.getDate()}</strong>
      </span>
    )
  }
  return <SegmentedChoice label="日期" options={days} value={day} onChange={onChange} />
}
