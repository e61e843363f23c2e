import { expect, test, vi } from 'vitest'
import { fieldLabels, format, nextOccurrences, parse, type TimeBase } from './crontab_tools'

const runs = (expression: string, from: string, base: TimeBase = 'local') =>
  nextOccurrences(parse(expression), new Date(from), base).map((time) => format(time, base))

test.each([
  ['*/15 * * * *', '10:07:30', ['06-14 10:15', '06-14 10:30', '06-14 10:45', '06-14 11:00', '06-14 11:15']],
  ['*/30 * * * *', '10:30:00', ['06-14 11:00', '06-14 11:30', '06-14 12:00', '06-14 12:30', '06-14 13:00']],
  ['５/20，7 9 * * 7', '00:00', ['06-16 09:05', '06-16 09:07', '06-16 09:25', '06-16 09:45', '06-23 09:05']],
  ['0 0 1 * mon', '00:00', ['06-17 00:00', '06-24 00:00', '07-01 00:00', '07-08 00:00', '07-15 00:00']],
  ['0 8 * JUN-AUG FRI', '08:00', ['06-21 08:00', '06-28 08:00', '07-05 08:00', '07-12 08:00', '07-19 08:00']],
  ['@weekly', '00:00', ['06-16 00:00', '06-23 00:00', '06-30 00:00', '07-07 00:00', '07-14 00:00']],
  ['0 0 */1 * MON', '12:00', ['06-17 00:00', '06-24 00:00', '07-01 00:00', '07-08 00:00', '07-15 00:00']],
])('%s after %s', (expression, time, expected) => {
  const withYear = expected.map((text) => `2024-${text}`)
  expect(runs(expression, `2024-06-14T${time}`)).toEqual(withYear)
  expect(runs(expression, `2024-06-14T${time}Z`, 'utc')).toEqual(withYear)
})

test.each([
  ['0 0 2 * * ?', ['2024-06-15 02:00:00', '2024-06-16 02:00:00']],
  ['"*/20 30 8 ? * 2-6"', ['2024-06-17 08:30:00', '2024-06-17 08:30:20']],
  ['0 0 8 * * 1', ['2024-06-17 08:00:00', '2024-06-24 08:00:00']],
  ['0 0 8 L,1W * ?', ['2024-06-30 08:00:00', '2024-07-01 08:00:00']],
  ['0 0 8 LW * ?', ['2024-06-28 08:00:00', '2024-07-31 08:00:00']],
  ['0 0 8 ? * 6L', ['2024-06-28 08:00:00', '2024-07-26 08:00:00']],
  ['0 0 8 ? * MON#1 2024-2025', ['2024-07-01 08:00:00', '2024-08-05 08:00:00']],
  ['0 0 29 2 *', ['2028-02-29 00:00', '2032-02-29 00:00']],
  ['0 0 8 1 1 ? 2025', ['2025-01-01 08:00:00']],
  ['0 5 * * * /usr/bin/backup > /dev/null', ['2024-06-15 05:00', '2024-06-16 05:00']],
])('%s is read as schedulers do', (expression, expected) => {
  const schedule = parse(expression)
  const times = nextOccurrences(schedule, new Date('2024-06-14T12:00'), 'local').slice(0, 2)
  expect(times.map((time) => format(time, 'local', schedule))).toEqual(expected)
})

test.each([
  ['0 8 * * 1', '分钟　小时　日期　月份　星期'],
  ['0 0 8 * * 1', '秒　分钟　小时　日期　月份　星期（0 为周日）'],
  ['0 0 8 ? * 2-6 2025', '秒　分钟　小时　日期　月份　星期（1 为周日）　年份'],
])('the fields of %s are named', (expression, labels) => expect(fieldLabels(expression)).toBe(labels))

test('a night without three o’clock has no run then, and no later day moves', () => {
  vi.stubEnv('TZ', 'Europe/Berlin')
  const found = runs('30 2,3 * * *', '2024-03-30T12:00')
  const days = runs('0 0 * * *', '2024-10-26T12:00')
  vi.unstubAllEnvs()
  expect(found.slice(0, 3)).toEqual(['2024-03-31 03:30', '2024-04-01 02:30', '2024-04-01 03:30'])
  expect(days.slice(0, 3)).toEqual(['2024-10-27 00:00', '2024-10-28 00:00', '2024-10-29 00:00'])
})

test.each([
  ['* * * *', '标准 Crontab 表达式必须包含 5 个字段'],
  ['0 0 8 1 * MON', '带秒的表达式不能同时限定日期和星期，请把其中一个改为 ?'],
  ['60 * * * *', '分钟字段应在 0 到 59 之间'],
  ['*/0 * * * *', '分钟字段的步长必须大于 0'],
  ['1/2/3 * * * *', '分钟字段的步长格式无效'],
  ['1,,2 * * * *', '分钟字段包含空列表项'],
  ['1-2-3 * * * *', '分钟字段的范围格式无效'],
  ['abc * * * *', '分钟字段包含无效值：ABC'],
  ['* * * * FRI-MON', '星期字段应在 0 到 7 之间'],
  ['0 0 31 2 *', '在未来 40 年内没有找到执行时间'],
])('%s is refused: %s', (expression, message) => {
  expect(() => runs(expression, '2024-06-14')).toThrow(message)
})
