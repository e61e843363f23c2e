import { expect, test } from 'vitest'
import { Exact } from '@/core/exact'
import * as rules from '@/data/reference/china_rules'
import * as Finance from './finance'
import type { Outcome } from './outcome'

const e = (text: string | number) => Exact.of(text)
const said = ({ headline, rows = [] }: Outcome) => [headline, ...rows.map(([, value]) => value)].join(' | ')

const loan = (amount: number, rate: string, months: number, repayment: 'annuity' | 'principal') =>
  Finance.loan({ amount: e(amount), rate: e(rate), months, repayment })
const house = (repayment: 'annuity' | 'principal', fund = false) =>
  Finance.mortgage(
    {
      commercial: { amount: e(100), rate: e('3.5') },
      housingFund: fund ? { amount: e(60), rate: e('2.6') } : undefined,
      years: 30,
      repayment,
    },
    '',
  )
const card = (amount: number, periods: number, fee: string, charged: 'monthly' | 'first') =>
  Finance.cardRate({ amount: e(amount), periods, fee: e(fee), charged })
const salaryOn = (day: string, ...[salary, insurance, deductions, bonus]: number[]) =>
  Finance.salaryTax(
    { salary: e(salary ?? 0), insurance: e(insurance ?? 0), deductions: e(deductions ?? 0), bonus: e(bonus ?? 0) },
    rules.incomeTax,
    new Date(`${day}T12:00`),
  )
const salary = (...amounts: number[]) => salaryOn('2026-12-30', ...amounts)
const work = (...[pay, bonus, days, duty, way, leave]: (number | string)[]) =>
  Finance.workValue(
    {
      monthlyPay: e(pay ?? 0),
      bonus: e(bonus ?? 0),
      weekDays: e(days ?? 0),
      onDuty: e(duty ?? 0),
      commute: e(way ?? 0),
      leave: Number(leave),
    },
    rules.workingTime,
  )
const pension = (year: number, age: number, years: number, index: string, base: number, balance: number) =>
  Finance.pension({ year, age, years: e(years), index: e(index), base: e(base), balance: e(balance) }, rules.pension)

test.each<[Outcome, string]>([
  [loan(100_000, '6', 12, 'annuity'), '每月还款 8,606.64 元 | 8,606.69 元 | 3,279.73 元 | 103,279.73 元'],
  [loan(100_000, '6', 12, 'principal'), '首月 8,833.33 元，逐月减少 | 8,375.04 元 | 3,250.00 元 | 103,250.00 元'],
  [loan(12_000, '0', 12, 'principal'), '每月还款 1,000.00 元 | 1,000.00 元 | 0.00 元 | 12,000.00 元'],
  [loan(10_000, '0', 3, 'annuity'), '每月还款 3,333.33 元 | 3,333.34 元 | 0.00 元 | 10,000.00 元'],
  [card(12_000, 12, '0.6', 'monthly'), '真实年化利率 13.03% | 1,072.00 元 | 864.00 元 | 7.20% | 13.84%'],
  [salary(10_000, 1500, 0, 0), '全年个税 1,680.00 元 | 8,395.00 元 | 100,320.00 元'],
  [pension(2026, 60, 30, '1', 8000, 150_000), '每月约 3,479.14 元 | 2,400.00 元 | 1,079.14 元 | 139 个月'],
  [pension(2026, 55, 20, '0.6', 10_000, 60_000), '每月约 1,952.94 元 | 1,600.00 元 | 352.94 元 | 170 个月'],
  [Finance.fuelCost({ distance: e(300), use: e(8), price: e('7.85') }), '188.40 元 | 24 L | 0.63 元'],
])('%o', (outcome, expected) => {
  expect(said(outcome)).toBe(expected)
})

test.each<[Outcome, readonly string[]]>([
  [card(10_000, 60, '5', 'first'), ['2429.88%']],
  [house('annuity'), ['4,490.45', '616,560.07']],
  [house('principal'), ['5,694.45', '2,785.08', '526,457.92']],
  [house('annuity', true), ['6,892.49', '881,293.54']],
  [card(12_000, 12, '0.6', 'first'), ['1,864.00', '13.86%']],
  [card(10_000, 3, '0.9', 'monthly'), ['16.13%']],
  [card(1, 3, '1', 'monthly'), ['17.82%']],
  [salary(20_000, 3500, 3000, 50_000), ['全年个税（不含年终奖） 7,680.00', '单独计税更省', '4,790.00', '5,800.00']],
  [salary(5000, 500, 0, 30_000), ['0.00', '900.00', '720.00', '并入工资更省 180.00 元']],
  [
    Finance.investmentReturn({ principal: e(10_000), days: 180, end: e(10_500) }),
    ['500.00', '5.00%', '10.14%', '10.40%'],
  ],
  [Finance.investmentReturn({ principal: e(100_000), days: 730, end: e(112_000) }), ['12.00%', '6.00%', '5.83%']],
  [Finance.investmentReturn({ principal: e(100_000), days: 180, rate: e('2.5') }), ['1,232.88', '101,232.88']],
  [salaryOn('2027-12-31', 5000, 500, 0, 30_000), ['900.00']],
  [work(10_000, 0, 5, 9, '1.5', 5), ['47.03', '60.48', '78%']],
  [work(8000, 0, 5, 8, 0, 0), ['48.39', '100%']],
  [work(15_000, 30_000, 6, 10, 2, 5), ['59.28', '56%']],
])('%o holds %o', (outcome, expected) => {
  for (const part of expected) expect(said(outcome)).toContain(part)
})

test('a plan adds up to the fen, taxes rise in November, a bonus is taxed apart until 2027, and impossible input is refused', () => {
  const { table } = house('annuity')
  const sum = (column: number) =>
    table?.rows.reduce((total, row) => total + BigInt((row[column] ?? '').replace(/[,.]/g, '')), 0n)
  expect([table?.rows.length, sum(2), table?.rows.at(-1)?.[4]]).toEqual([360, 100_000_000n, '0.00'])
  expect(
    salary(10_000, 1500, 0, 0)
      .table?.rows.map((row) => row[2])
      .slice(9),
  ).toEqual(['105.00', '280.00', '350.00'])
  expect(said(salaryOn('2028-01-01', 5000, 500, 0, 30_000))).toMatch(/ \| 720\.00 元$/)
  expect(() => salary(1000, 2000, 0, 0)).toThrow('五险一金不能多于月薪')
  expect(() => pension(2035, 60, 17, '1', 8000, 0)).toThrow('2035 年退休至少要累计缴费 18 年')
  expect(() => work(1, 0, 5, 20, 5, 0)).toThrow('在岗和通勤合计')
})
