import { expect, test } from 'vitest'
import { Exact } from '@/core/exact'
import { exchangeMoney } from './currency'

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
