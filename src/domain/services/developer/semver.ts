import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

interface Semver {
  readonly numbers: readonly bigint[]
  readonly preRelease: readonly string[]
}

/** -1 when A is the earlier version, 1 when it is the later one. What stands behind "+" doesn't count. */
export function compareSemver(a: string, b: string): -1 | 0 | 1 {
  const [first, second] = [parseSemver(a), parseSemver(b)]
  for (const [at, number] of first.numbers.entries()) {
    const difference = order(number, second.numbers[at] ?? 0n)
    if (difference) return difference
  }
  // A finished version comes after all that led to it.
  if (!first.preRelease.length || !second.preRelease.length)
    return order(second.preRelease.length, first.preRelease.length)
  for (const [at, identifier] of first.preRelease.entries()) {
    const other = second.preRelease[at]
    const difference = other === undefined ? 1 : compareIdentifiers(identifier, other)
    if (difference) return difference
  }
  return order(first.preRelease.length, second.preRelease.length)
}

function parseSemver(text: string): Semver {
  const [found, major = '', minor = '', patch = '', preRelease] =
    /^v?(\d+)\.(\d+)\.(\d+)(?:-([\da-z.-]+))?(?:\+[\da-z.-]+)?$/i.exec(trim(narrow(text))) ?? []
  if (found === undefined) throw new FormatError(`无效的语义化版本：${text}`)
  return { numbers: [major, minor, patch].map(BigInt), preRelease: preRelease?.split('.') ?? [] }
}

/** Numbers come before words. */
function compareIdentifiers(a: string, b: string): -1 | 0 | 1 {
  const [aIsNumber, bIsNumber] = [a, b].map((identifier) => /^\d+$/.test(identifier))
  if (aIsNumber && bIsNumber) return order(BigInt(a), BigInt(b))
  return aIsNumber ? -1 : bIsNumber ? 1 : order(a, b)
}

function order<Value extends bigint | number | string>(a: Value, b: Value): -1 | 0 | 1 {
  return a < b ? -1 : a > b ? 1 : 0
}
