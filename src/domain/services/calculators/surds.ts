import { Exact, greatestDivisor } from '@/core/exact'

/** Beyond it nobody writes a root out. */
const largest = 10n ** 12n

/** The roots of ax² + bx + c as schools write them: "2 ± √3", "(-1 ± √3i)/2". Undefined where no root sign is left. */
export function rootsWithSigns(coefficients: readonly [Exact, Exact, Exact]): string | undefined {
  const shared = coefficients.reduce((product, { under }) => product * (under / greatestDivisor(product, under)), 1n)
  const sign = coefficients[0].isBelow(Exact.zero) ? -shared : shared
  const [a = 1n, b = 0n, c = 0n] = coefficients.map((value) => value.times(Exact.of(sign)).over)
  const discriminant = b * b - 4n * a * c
  const size = discriminant < 0n ? -discriminant : discriminant
  if (size === 0n || size > largest) return undefined

  let [outside, inside] = [1n, size]
  for (let factor = 2n; factor * factor <= inside; factor++) {
    for (; inside % (factor * factor) === 0n; inside /= factor * factor) outside *= factor
  }
  if (inside === 1n) return undefined
  const divisor = greatestDivisor(greatestDivisor(b, outside), 2n * a)
  const [first, times, under] = [-b / divisor, outside / divisor, (2n * a) / divisor]
  const root = `${first || ''}${first ? ' ± ' : '±'}${times > 1n ? times : ''}√${inside}${discriminant < 0n ? 'i' : ''}`
  return under === 1n ? root : first ? `(${root})/${under}` : `${root}/${under}`
}
