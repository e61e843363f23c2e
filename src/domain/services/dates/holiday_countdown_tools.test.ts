/*
 * Holds the lunar table and the festival countdown against the sky. The astronomy-engine searches
 * give the moments of new moons and solar longitudes, dateInChina turns them into Chinese dates,
 * and these must match lunarToSolar and qingming from 1901 to 2099. Rows of known dates then try
 * the ends of the table and its leap months, and upcoming is run from given days.
 */
import { type AstroTime, SearchMoonPhase, SearchSunLongitude } from 'astronomy-engine'
import { expect, test } from 'vitest'
import { addDays, dateText, localDate, parseDateTime } from '@/core/dates'
import { upcoming } from './holiday_countdown_tools'
import { lunarToSolar, qingming } from './lunar_calendar'

const years = Array.from({ length: 199 }, (_, index) => 1901 + index)

/** Until 1928 the calendar went by Beijing's own noon. */
function dateInChina(time: AstroTime | null): string {
  if (!time) throw new Error('not found')
  // 120 / 360 of a day is 8 hours, 116.4 / 360 is 7 h 45 min 36 s. After this shift the UTC date
  // reads as the date in China.
  const { date } = time.AddDays((time.date.getUTCFullYear() < 1929 ? 116.4 : 120) / 360)
  return date.toISOString().slice(0, 10)
}

test('every lunar month begins on the day of a new moon in China, and 冬至 lies in the eleventh', () => {
  const starts = years.flatMap((year) =>
    Array.from({ length: 12 }, (_, index) => {
      const start = lunarToSolar(year, index + 1, 1)
      // Searches from three days before the expected start to three days after; a month further
      // off finds nothing and throws.
      const newMoon = dateInChina(SearchMoonPhase(0, addDays(start, -3), 6))
      return { month: `${year}-${index + 1}`, agrees: dateText(start) === newMoon }
    }),
  )
  // The new moon fell a few minutes from midnight; the official calendar of those years had the other day.
  expect(starts.filter(({ agrees }) => !agrees).map(({ month }) => month)).toEqual(['1906-4', '1933-6'])

  for (const year of years) {
    const solstice = dateInChina(SearchSunLongitude(270, new Date(Date.UTC(year, 11, 10)), 20))
    expect(solstice >= dateText(lunarToSolar(year, 11, 1)), `${year}`).toBe(true)
    // In 2033 a leap month follows the eleventh, so the span up to the twelfth takes in both.
    expect(solstice < dateText(lunarToSolar(year, 12, 1)), `${year}`).toBe(true)
  }
})

test('清明 is the day on which the sun stands at 15°', () => {
  const sun = years.map((year) => dateInChina(SearchSunLongitude(15, new Date(Date.UTC(year, 3, 1)), 10)))
  expect(years.map((year) => dateText(qingming(year)))).toEqual(sun)
})

test.each([
  [1900, 1, 1, '1900-01-31'],
  [2023, 2, 2, '2023-02-21'], // a leap month follows the second
  [2028, 5, 5, '2028-05-28'],
  [2100, 1, 1, '2100-02-09'],
])('lunar %i-%i-%i is %s', (year, month, day, date) => {
  expect(dateText(lunarToSolar(year, month, day))).toBe(date)
})

// 腊八节 in January 2026 still belongs to lunar 2025. 中秋节 and 国庆节 share a day in 2020, and such a tie
// goes by name.
test.each([
  ['2026-01-10', ['腊八节 16', '情人节 35', '除夕 37', '春节 38', '元宵节 52'], '青年节 114'],
  ['2020-09-30', ['中秋节 1', '国庆节 1', '重阳节 25'], '妇女节 159'],
  ['2026-12-20', ['平安夜 4', '圣诞节 5', '元旦 12', '腊八节 26', '除夕 47', '春节 48'], '清明节 106'],
  ['2026-12-25', ['圣诞节 0', '元旦 7'], '上巳节 105'],
])('on %s the next festivals are known', (today, first, last) => {
  const festivals = upcoming(parseDateTime(`${today}T21:30`)).map((item) => `${item.name} ${item.daysRemaining}`)
  expect(festivals.slice(0, first.length)).toEqual(first)
  expect(festivals).toHaveLength(12)
  expect(festivals[11]).toBe(last)
})

test('after the last year of the lunar table the fixed festivals go on', () => {
  expect(upcoming(localDate(2101, 2)).map(({ name }) => name)).toContain('国庆节')
})
