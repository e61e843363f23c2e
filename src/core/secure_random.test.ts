import { expect, test } from 'vitest'
import { secureBelow, secureBigBelow } from './secure_random'

test('every number below the bound comes as often as the others', () => {
  const drawn = Array.from({ length: 10_000 }, () => secureBelow(5))
  for (const number of [0, 1, 2, 3, 4]) {
    const count = drawn.filter((value) => value === number).length
    // Seven standard deviations: fails once in some billion runs.
    expect(Math.abs(count - 2000)).toBeLessThan(280)
  }
  expect(secureBelow(1)).toBe(0)
})

test('numbers are drawn from ranges beyond 64 bits too', () => {
  const bound = 2n ** 64n + 1n
  const drawn = Array.from({ length: 50 }, () => secureBigBelow(bound))
  expect(drawn.every((value) => value >= 0n && value < bound)).toBe(true)
  expect(drawn.some((value) => value > 2n ** 60n)).toBe(true)
  expect(() => secureBelow(0)).toThrow(RangeError)
})
