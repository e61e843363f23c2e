import { expect, test } from 'vitest'
import * as Habits from './habits'
import * as Ledger from './ledger'
import * as Todos from './todos'

const now = new Date(2024, 2, 5, 9)

test('a habit is checked day by day, in the order of the days', () => {
  const stored =
    '[{"id":1,"name":"早起","checkedDates":["2024-03-05","2024-02-01","2024-03-05",5],"more":0},{"id":2,"name":"读书","checkedDates":[]}]'
  const habits = Habits.decode(stored)
  expect(habits[0]?.checkedDates).toEqual(['2024-02-01', '2024-03-05', '5'])
  expect(Habits.longest(habits)).toBe(3)
  expect(Habits.summary(habits, '2024-03-05', now)).toBe('今日完成 1 / 2\n✓ 早起\n○ 读书')

  const [first, second] = habits
  if (!first || !second) throw new Error('both are there')
  const checked = Habits.check(Habits.check(habits, second, '2024-03-04', true), second, '2024-03-02', true)
  expect(checked[1]?.checkedDates).toEqual(['2024-03-02', '2024-03-04'])
  expect(Habits.check(checked, second, '2024-03-04', true)).toEqual(checked)
  expect(Habits.summary(Habits.check(checked, second, '2024-03-04', false), '2024-03-04', now)).toBe(
    '3月4日完成 0 / 2\n○ 早起\n○ 读书',
  )
})

test('a to-do that says nothing of being done is open', () => {
  const todos = Todos.decode(
    '[{"id":1,"title":"写周报","category":"工作","completed":true},{"id":2,"title":"买菜","category":"家"}]',
  )
  expect(Todos.summary(todos)).toBe('✓ [工作] 写周报\n○ [家] 买菜')
})

const entry = (amount: number, isIncome: boolean, createdAt: string) =>
  ({ id: 1714523400123456, amount, isIncome, category: '其他', note: '', createdAt }) satisfies Ledger.LedgerEntry

test('the ledger adds up the day, the month and everything', () => {
  const ledger = [
    entry(100, true, '2024-03-05T08:00:00.000'),
    entry(30, false, '2024-03-05T00:00:00.000123'),
    entry(2.5, false, '2024-03-01'),
    entry(7, true, '2023-03-05T08:00:00.000'),
  ]
  expect(Ledger.totals(ledger, now)).toEqual({
    balance: 74.5,
    todayIncome: 100,
    todayExpense: 30,
    monthIncome: 100,
    monthExpense: 32.5,
  })
  expect(Ledger.summary(ledger.slice(1, 2), -30)).toBe('当前结余：-30.00 元\n-30.00 [其他] ')
})

test('the ledger is stored as it was, its amounts as real numbers', () => {
  const stored =
    '[{"id":1714523400123456,"amount":30.0,"isIncome":false,"category":"餐饮","note":"\\"amount\\":3,","createdAt":"2024-05-01T08:30:00.123456"}]'
  expect(Ledger.encode(Ledger.decode(stored))).toBe(stored)
})

test.each([
  ['12.5 ', 12.5],
  ['１，０００', 1000],
  ['1e3', 1000],
  ['¥12.50元', 12.5],
  ['33.3333333', 33.33],
])('the amount "%s" is read', (typed, amount) => expect(Ledger.amountOf(typed)).toBe(amount))

test.each(['', 'abc', '0', '0.001', '-5', 'NaN', '1e999'])('"%s" is no amount', (typed) =>
  expect(() => Ledger.amountOf(typed)).toThrow('请输入大于 0 的金额'),
)

test.each([
  [0.125, '0.13'],
  [1.005, '1.00'],
  [-12.5, '-12.50'],
  [0.3 - 0.1 - 0.2, '0.00'],
])('%d is written %s', (amount, text) => expect(Ledger.money(amount)).toBe(text))

test.each([
  [Habits.decode, '[{"id":1,"name":"早起"}]'],
  [Habits.decode, '{"id":1}'],
  [Todos.decode, '[{"id":1,"title":"a","category":"工作","completed":"yes"}]'],
  [Ledger.decode, '[{"id":1,"amount":3,"isIncome":true,"category":"a","createdAt":"gestern"}]'],
])('a list with anything else in it is refused as a whole', (decode, text) => expect(() => decode(text)).toThrow())
