/** Tells whether a day is meant. It is one in UTC: a calendar without clocks. */
export type DayTest = (day: Date) => boolean

/** "L", "L-3", "LW" and "15W": the last day, one before it, and working days near a date. */
export function dateTest(item: string): DayTest | undefined {
  const [found, last, before = 0, date, near] = /^(?:(L)(?:-(\d+))?|(\d+))(W?)$/.exec(item) ?? []
  if (!found || !(last || near)) return undefined
  return (day) => {
    const wanted = last ? lengthOfMonth(day) - Number(before) : Number(date)
    return day.getUTCDate() === (near ? workdayNear(wanted, day) : wanted)
  }
}

/** "5L" and "5#3": the last and the third Friday. */
export function weekdayTest(item: string, weekdayOf: (text: string) => number): DayTest | undefined {
  const [found, weekday = '', week] = /^(\w+?)(?:L|#([1-5]))$/.exec(item) ?? []
  if (!found) return undefined
  return (day) => {
    const date = day.getUTCDate()
    const isInWeek = week ? Math.ceil(date / 7) === Number(week) : date > lengthOfMonth(day) - 7
    return isInWeek && day.getUTCDay() === weekdayOf(weekday)
  }
}

function lengthOfMonth(day: Date): number {
  return new Date(Date.UTC(day.getUTCFullYear(), day.getUTCMonth() + 1, 0)).getUTCDate()
}

/** The day from Monday to Friday that is nearest to a date and in the same month. */
function workdayNear(date: number, day: Date): number {
  const length = lengthOfMonth(day)
  const weekday = new Date(Date.UTC(day.getUTCFullYear(), day.getUTCMonth(), date)).getUTCDay()
  if (date > length) return 0
  if (weekday === 6) return date === 1 ? 3 : date - 1
  if (weekday === 0) return date === length ? date - 2 : date + 1
  return date
}
