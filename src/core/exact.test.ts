import { expect, test } from 'vitest'
import { Exact, fraction, money, percent, plain } from './exact'

const exact = (text: string) => Exact.of(text)

test.each([
  ['0', '0'],
  ['0.30', '0.3'],
  ['10/3', '3.33333333333'],
  ['-2/3', '-0.666666666667'],
  ['999999999999.96', '1000000000000'],
  ['123456789012345', '123456789012345'],
  ['1234567890123456', '1.23456789012e15'],
  ['0.0000001', '0.0000001'],
  ['0.00000001234', '1.234e-8'],
  ['99999999999999.5', '100000000000000'],
  ['-0.00000004999999999999', '-5e-8'],
])('%s is written as %s', (text, written) => {
  expect(plain(exact(text))).toBe(written)
})

test('sums, powers and roundings are exact', () => {
  expect(plain(exact('0.1').plus(exact('0.2')))).toBe('0.3')
  expect(exact('1/3').times(exact('3')).equals(Exact.one)).toBe(true)
  expect(plain(exact('2').power(-3))).toBe('0.125')
  expect([exact('-2.5').round(), exact('2.5').round(), exact('-0.5').floor(), exact('-1.5').ceil()]).toEqual([
    -3n,
    3n,
    -1n,
    -1n,
  ])
  expect(exact('1e400').by(exact('2e400')).toNumber()).toBe(0.5)
  expect(exact('1e309').by(exact('123456789012')).toNumber()).toBe(1e300 / 123.456789012)
  expect(Exact.approximate(Math.cos(Math.PI / 3)).minus(exact('0.5')).isZero).toBe(true)
})

test('money, shares and fractions', () => {
  expect([money(exact('1234567.005')), money(exact('-0.004')), money(exact('999.5'))]).toEqual([
    '1,234,567.01',
    '0.00',
    '999.50',
  ])
  expect(percent(exact('0.130349'))).toBe('13.03%')
  expect([fraction(exact('1/3')), fraction(exact('-7/8'))]).toEqual(['1/3', '-0.875'])
})
