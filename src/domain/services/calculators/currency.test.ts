import { expect, test } from 'vitest'
import { Exact, plain } from '@/core/exact'
import { exchangeMoney, readAmount } from './currency'

const rates = { base: 'EUR', date: '2025-06-30', rates: { EUR: 1, USD: 1.172, CNY: 8.397, JPY: 169.17, HKD: 9.2001 } }

test('money in every other currency of the list', () => {
  const amounts = (amount: string, currency: string) =>
    Object.fromEntries(
      exchangeMoney({ amount: Exact.of(amount), currency }, rates).rows?.map(([label, value]) => [
        label.slice(-3),
        value,
      ]) ?? [],
    )
  expect(amounts('100', 'USD')).toMatchObject({ CNY: '716.47', JPY: '14,434.30' })
  expect(amounts('1', 'JPY').CNY).toBe('0.04964')
  expect(() => amounts('1', 'THB')).toThrow('汇率里没有泰铢')
})

test.each([
  ['100', 'CNY 100'],
  ['$1,234.50', 'USD 1234.5'],
  ['一百美元', 'USD 100'],
  ['EUR 20', 'EUR 20'],
  ['980円', 'JPY 980'],
  ['￥3万', 'CNY 30000'],
  ['100 苹果', undefined],
])('the amount "%s"', (typed, expected) => {
  const read = readAmount(typed, 'CNY')
  expect(read && `${read.currency} ${plain(read.amount)}`).toBe(expected)
})
