import { expect, test } from 'vitest'
import { type AnniversaryEntry, copyText, decode, nextTime, put, status } from './anniversary_tools'

const entry = (id: number, date: string): AnniversaryEntry => ({ id, title: '生日', date, category: '生日', note: '' })
const now = new Date(2028, 1, 28, 23, 30)

test.each([
  ['2028-02-28T00:00:00.000', '就是今天'],
  ['2028-03-01T00:00:00.000', '还有 2 天'],
  ['2029-03-01T09:30:00.000123', '还有 367 天'],
  ['1990-06-15T00:00:00.000', '已经过去 13772 天'],
])('seen on 28 February 2028, %s: %s', (date, text) => {
  expect(status(entry(1, date), now)).toBe(text)
})

test.each([
  ['1990-06-15', '离下次还有 108 天'],
  ['1990-02-28', '今天是生日'],
  ['1992-02-29', '离下次还有 1 天'],
  ['1990-01-05', '离下次还有 312 天'],
  ['2029-01-05', ''],
])('on 28 February 2028, the birthday of %s: %s', (date, text) => {
  expect(nextTime(entry(1, date), now)).toBe(text)
})

test.each([
  ['春节', '2026-02-17', '离下次还有 36 天'],
  ['母亲节', '2026-05-10', '离下次还有 128 天'],
  ['父亲节', '2026-06-21', '离下次还有 170 天'],
  ['感恩节', '2026-11-26', '离下次还有 328 天'],
])('on New Year 2027, %s of %s, which has no fixed date: %s', (title, date, text) => {
  expect(nextTime({ ...entry(1, date), title, category: '节日' }, new Date(2027, 0, 1))).toBe(text)
})

test.each([
  ['1950-10-01', '2027-01-01', '农历八月二十，离下次还有 262 天'],
  ['1950-10-01', '2027-09-20', '农历八月二十，今天是生日'],
  ['1963-01-20', '2027-01-01', '农历腊月廿五，离下次还有 31 天'],
  // In a leap month, and on a 30th that 2027 doesn't have.
  ['2020-05-25', '2027-01-01', '农历闰四月初三，离下次还有 127 天'],
  ['1950-11-09', '2027-01-01', '农历九月三十，离下次还有 300 天'],
])('a lunar birthday of %s, on %s: %s', (date, today, text) => {
  expect(nextTime({ ...entry(1, date), title: '奶奶农历生日' }, new Date(`${today}T08:00`))).toBe(text)
})

test('a line for copying', () => {
  expect(copyText(entry(1, '0800-03-05T00:00:00.000'))).toBe('生日｜800-03-05｜生日')
})

test('what was stored is read and written back to the letter', () => {
  const stored = JSON.stringify([entry(1790000000000001, '2024-03-05T08:30:00.123456')])
  expect(JSON.stringify(decode(stored))).toBe(stored)
  expect(decode('[{"note":null,"date":"2024-03-05","title":"婚","id":7}]')).toEqual([
    { id: 7, title: '婚', date: '2024-03-05', category: '纪念日', note: '' },
  ])
})

test.each([
  '{"half',
  '{}',
  '[null]',
  '[{"id":"7","title":"婚","date":"2024-03-05"}]',
  '[{"id":7,"title":"婚","date":"2024-02-30"}]',
  '[{"id":7,"title":"婚","date":"2024-03-05","note":1}]',
])('%s is no list of anniversaries', (text) => {
  expect(() => decode(text)).toThrow()
})

test('entries stand by date, and one that changes takes its own place', () => {
  const entries = [entry(1, '2024-01-01'), entry(2, '2024-02-01')].reduce(put, [] as readonly AnniversaryEntry[])
  expect(put(entries, entry(1, '2024-03-01')).map(({ id }) => id)).toEqual([2, 1])
})
