import { dateText, daysBetween } from '@/core/dates'

interface UsageRange {
  readonly label: string
  includes(usedAt: Date, now: Date): boolean
}

export const usageRanges: readonly UsageRange[] = [
  { label: '全部', includes: () => true },
  { label: '今天', includes: (usedAt, now) => daysBetween(usedAt, now) === 0 },
  { label: '本周', includes: (usedAt, now) => daysBetween(usedAt, now) < 7 },
  { label: '本月', includes: (usedAt, now) => daysBetween(usedAt, now) < now.getDate() },
]

interface UsageDay<Usage> {
  readonly label: string
  readonly usages: Usage[]
}

/** By calendar day, in the order in which the days come. */
export function groupByDay<Usage extends { usedAt: Date }>(usages: readonly Usage[], now: Date): UsageDay<Usage>[] {
  const days = new Map<string, UsageDay<Usage>>()
  for (const usage of usages) {
    const date = dateText(usage.usedAt)
    const day = days.get(date) ?? { label: dayLabel(usage.usedAt, now), usages: [] }
    day.usages.push(usage)
    days.set(date, day)
  }
  return [...days.values()]
}

function dayLabel(date: Date, now: Date): string {
  const daysAgo = daysBetween(date, now)
  return ['今天', '昨天'][daysAgo] ?? `${date.getMonth() + 1}月${date.getDate()}日`
}
