import { toHex } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { secureBelow, secureBigBelow, secureBytes } from '@/core/secure_random'

/** RFC 4122, version 4 */
export function uuidV4(hyphens: boolean, upperCase: boolean): string {
  const bytes = secureBytes(16)
  bytes[6] = ((bytes[6] ?? 0) & 0x0f) | 0x40
  bytes[8] = ((bytes[8] ?? 0) & 0x3f) | 0x80
  const digits = toHex(bytes)
  const uuid = hyphens ? digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-') : digits
  return upperCase ? uuid.toUpperCase() : uuid
}

const alphabets = {
  upperCase: 'ABCDEFGHIJKLMNOPQRSTUVWXYZ',
  lowerCase: 'abcdefghijklmnopqrstuvwxyz',
  digits: '0123456789',
  symbols: '!@#$%^&*()-_=+[]{};:,.?',
}

export type PasswordClass = keyof typeof alphabets

/** Holds at least one character of each chosen class. */
export function password(length: number, classes: Readonly<Record<PasswordClass, boolean>>): string {
  if (!(length >= 4 && length <= 128)) throw new FormatError('密码长度必须在 4 到 128 之间')
  const chosen = (Object.keys(alphabets) as PasswordClass[])
    .filter((name) => classes[name])
    .map((name) => alphabets[name])
  if (chosen.length === 0) throw new FormatError('请至少选择一种字符类型')
  const all = chosen.join('')
  return shuffled(Array.from({ length }, (_, at) => drawn(chosen[at] ?? all))).join('')
}

function drawn(alphabet: string): string {
  return alphabet.charAt(secureBelow(alphabet.length))
}

function shuffled(items: readonly string[]): string[] {
  const rest = [...items]
  return items.flatMap(() => rest.splice(secureBelow(rest.length), 1))
}

/** From `minimum` to `maximum`, both included, in the order drawn. */
export function randomIntegers(minimum: bigint, maximum: bigint, count: number, allowDuplicates: boolean): bigint[] {
  if (minimum > maximum) throw new FormatError('最小值不能大于最大值')
  if (!(count >= 1 && count <= 50)) throw new FormatError('生成数量必须在 1 到 50 之间')
  const span = maximum - minimum + 1n
  if (!allowDuplicates && BigInt(count) > span) throw new FormatError('不允许重复时，生成数量不能超过可选数字数量')
  const numbers: bigint[] = []
  while (numbers.length < count) {
    const number = minimum + secureBigBelow(span)
    if (allowDuplicates || !numbers.includes(number)) numbers.push(number)
  }
  return numbers
}
