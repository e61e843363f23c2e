import { expect, test } from 'vitest'
import { Exact } from '@/core/exact'
import { bodyMassIndex } from '@/data/reference/china_rules'
import { bmi, menstrual, pregnancy } from './health'

const today = new Date(2026, 11, 30)
const day = (text: string) => new Date(`${text}T00:00`)

test.each([
  ['170', '65', 'BMI 22.5 · 正常', '53.5 – 69.0 kg'],
  ['160', '45', 'BMI 17.6 · 偏瘦', '47.4 – 61.1 kg'],
  ['170', '69.3', 'BMI 24.0 · 超重', '53.5 – 69.0 kg'],
  // A child: what is right for adults would harm it.
  ['110', '19', 'BMI 15.7', undefined],
])('%s cm and %s kg: %s', (height, weight, headline, range) => {
  const outcome = bmi({ height: Exact.of(height), weight: Exact.of(weight) }, bodyMassIndex)
  expect([outcome.headline, outcome.rows?.[0]?.[1]]).toEqual([headline, range])
})

test('a due date, the week of today, and dates that can’t be', () => {
  expect(pregnancy({ first: day('2026-06-01'), cycle: 28 }, today)).toMatchObject({
    headline: '预产期 2027-03-08',
    rows: [
      ['现在', '孕 30 周 2 天 · 孕晚期'],
      ['距离预产期', '68 天'],
      ['足月（37 周）起', '2027-02-15'],
    ],
  })
  expect(pregnancy({ first: day('2026-03-20'), cycle: 32 }, today)).toMatchObject({
    headline: '预产期 2026-12-29',
    rows: [['现在', '孕 40 周 1 天 · 孕晚期'], ['已过预产期', '1 天'], {}],
  })
  expect(() => pregnancy({ first: day('2026-12-31'), cycle: 28 }, today)).toThrow('末次月经不能晚于今天')
  expect(() => pregnancy({ first: day('2026-02-01'), cycle: 28 }, today)).toThrow('日期太早了')
})

test('the next cycles, the fertile days, and a start that falls on today', () => {
  expect(menstrual({ last: day('2026-12-10'), cycle: 28, period: 5 }, today).rows).toEqual([
    ['下次', '2027-01-07 至 2027-01-11'],
    ['第二次', '2027-02-04 至 2027-02-08'],
    ['第三次', '2027-03-04 至 2027-03-08'],
    ['排卵日', '2027-01-21'],
    ['易孕期', '2027-01-16 至 2027-01-25'],
  ])
  expect(menstrual({ last: day('2026-12-12'), cycle: 28, period: 5 }, today).rows?.[3]).toEqual([
    '排卵日',
    '2026-12-26',
  ])
  expect(menstrual({ last: day('2026-09-01'), cycle: 30, period: 6 }, today).headline).toBe('下次 2026-12-30')
  expect(menstrual({ last: today, cycle: 28, period: 9 }, today).notes).toHaveLength(2)
})
