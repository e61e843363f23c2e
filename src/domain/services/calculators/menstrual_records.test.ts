import { expect, test } from 'vitest'
import { checked, decode, put, recordText, summarize } from './menstrual_records'

const day = (month: number, date: number) => new Date(2027, month, date)
const starts = (...days: string[]) => days.map((day) => ({ start: `2026-${day}` }))

test('cycles, their length and the next one', () => {
  const records = [
    { start: '2026-09-08', end: '2026-09-12' },
    { start: '2026-10-06', end: '2026-10-11' },
    { start: '2026-11-05', end: '2026-11-09' },
    { start: '2026-12-03', end: '2026-12-07' },
  ]
  expect(summarize(records, day(0, 4)).next).toBe('2027-01-01')
  expect(summarize(records, day(2, 1))).toEqual({ cycle: 29, period: 5, next: '2027-02-28' })
  // Two months without a record say nothing about the cycle.
  expect(summarize(starts('06-01', '06-30', '09-25', '10-24'), day(-2, 1))).toEqual({
    cycle: 29,
    period: undefined,
    next: '2026-11-22',
  })
  expect(summarize(starts('06-01'), day(0, 1))).toEqual({})
})

test('records stay in order and never overlap', () => {
  const records = put(put([], { start: '2026-12-03', end: '2026-12-07' }), { start: '2026-11-05' })
  expect(records.map(recordText)).toEqual(['2026-11-05 开始 · 还没结束', '2026-12-03 至 2026-12-07 · 5 天'])
  expect(() => put(records, { start: '2026-12-07' })).toThrow('这几天已经有记录了')
  expect(put(records, { start: '2026-12-04' }, records[1])).toHaveLength(2)
  expect(put(records, { start: '2026-11-05', end: '2026-11-09' })[0]).toEqual({
    start: '2026-11-05',
    end: '2026-11-09',
  })
  expect(decode(JSON.stringify(records))).toEqual(records)
  expect(() => decode('[{"start":"2026-13-01"}]')).toThrow()
})

test.each([
  ['2026-12-31', undefined, '开始日期不能晚于今天'],
  ['2026-12-20', '2026-12-31', '结束日期不能晚于今天'],
  ['2026-12-20', '2026-12-19', '结束日期不能早于开始日期'],
  ['2026-11-01', '2026-12-01', '一次经期不能超过 30 天'],
])('%s to %s: %s', (start, end, message) => {
  expect(() => checked({ start, end }, new Date(2026, 11, 30))).toThrow(message)
})
