import { narrow, plainNumber } from '@/core/number_text'
import { cutLastBreak, splitLines, trim } from '@/core/text'
import { inPinyinOrder } from './pinyin_order'

export type TextSortMode = 'ascending' | 'descending' | 'numeric' | 'length'

export interface SortOptions {
  readonly mode: TextSortMode
  /** For the orders by text. */
  readonly ignoreCase: boolean
  readonly removeBlank: boolean
}

export function sortLines(typed: string, { mode, ignoreCase, removeBlank }: SortOptions): string {
  const [text, lastBreak] = cutLastBreak(typed)
  const lines = splitLines(text)
  const sorted = Array.from(orderOf(lines, text, mode, ignoreCase), (place) => lines[place] ?? '')
  return removeBlank ? sorted.filter((line) => trim(line) !== '').join('\n') : sorted.join('\n') + lastBreak
}

/** The places of the lines in their new order. */
function orderOf(lines: readonly string[], text: string, mode: TextSortMode, ignoreCase: boolean): Iterable<number> {
  if (mode === 'numeric') return orderOfNumbers(firstNumbers(lines, text), compareDigits(lines))
  if (mode === 'length') return orderOfNumbers(lines.map((line) => line.length))
  // The whole text changes its case much quicker than line after line.
  const keys = splitLines(inPinyinOrder(ignoreCase ? text.toLowerCase() : text))
  return orderOfTexts(keys, mode === 'descending')
}

type Comparison = (place: number, other: number) => number

function orderOfNumbers(keys: readonly number[], compareEqual: Comparison = () => 0): number[] {
  return keys.map((_, place) => place).sort((one, other) => compare(keys[one], keys[other]) || compareEqual(one, other))
}

/** Behind an equal number more may follow, as in dates, addresses and "3班12号". Few lines need it. */
function compareDigits(lines: readonly string[]): Comparison {
  const read: number[][] = []
  const numbersAt = (place: number) => (read[place] ??= (lines[place]?.match(/\d+/g) ?? []).map(Number))
  return (one, other) => {
    const numbers = numbersAt(one)
    const others = numbersAt(other)
    let at = 0
    while (at < numbers.length && numbers[at] === others[at]) at++
    return compare(numbers[at] ?? -1, others[at] ?? -1)
  }
}

/** Fewer texts than this are compared whole, as are those that begin with so many equal units. */
const many = 20
const longestBeginning = 8

/**
 * By UTF-16 units: the same on every device, whatever its language, and Chinese by its pinyin. Browsers sort numbers many times as quickly as texts,
 * so each number holds two units of a text and its place; texts that these leave equal are sorted by the next two.
 */
function orderOfTexts(keys: readonly string[], isDescending: boolean): Uint32Array {
  const order = Uint32Array.from(keys, (_, place) => place)
  const numbers = new BigUint64Array(keys.length)
  /** The lower half of each number, then its upper one. */
  const halves = new Uint32Array(numbers.buffer)
  const direction = isDescending ? -1 : 1
  /** With all bits turned the largest units come first, while equal texts keep their order. */
  const turned = isDescending ? -1 : 0

  const sort = (from: number, to: number, unit: number) => {
    if (to - from < many || unit === longestBeginning) {
      order.subarray(from, to).sort((one, other) => direction * compare(keys[one], keys[other]) || one - other)
      return
    }
    for (let at = from; at < to; at++) {
      const place = order[at] as number
      const key = keys[place] as string
      halves[2 * at] = place
      halves[2 * at + 1] = ((key.charCodeAt(unit) << 16) | key.charCodeAt(unit + 1)) ^ turned
    }
    numbers.subarray(from, to).sort()
    for (let at = from; at < to; at++) order[at] = halves[2 * at] as number
    for (let start = from, at = from + 1; at <= to; at++) {
      if (at < to && halves[2 * at + 1] === halves[2 * start + 1]) continue
      if (at - start > 1) sort(start, at, unit + 2)
      start = at
    }
  }
  sort(0, keys.length, 0)
  return order
}

function compare<Key extends string | number>(key: Key | undefined, other: Key | undefined): number {
  if (key === other) return 0
  return key !== undefined && other !== undefined && key < other ? -1 : 1
}

const numeral = '([〇零一二两三四五六七八九十百千]+)'
/** "第十二章", "十二月" and "初三（2）班", but not "张三（2）". */
const ordinal = new RegExp(`第${numeral}|(?<!(?![初高])\\p{Script=Han})${numeral}(?=[月班年级日号组期届季、（(])`, 'u')

const factors: Readonly<Record<string, string>> = { 万: 'e4', w: 'e4', 亿: 'e8', k: 'e3' }

/** A line without a number comes after all that have one. Commas may group digits, unless they part cells anywhere. */
function firstNumbers(lines: readonly string[], text: string): number[] {
  const groups = /\d,(?!\d{3}(?!\d))/.test(text) ? '' : '(?:,\\d{3})*'
  const number = new RegExp(
    `((?:(?<![\\p{L}\\d])[+-])?\\d+${groups}(?:\\.\\d+(?!\\.?\\d))?)([万亿]|[wk](?![A-Za-z]))?`,
    'u',
  )
  const isWide = /[−０-９]/.test(text)
  return lines.map((line) => {
    const found = number.exec(isWide ? narrow(line).replaceAll('−', '-') : line)
    const spoken = ordinal.exec(line)
    if (!found || (spoken && spoken.index < found.index)) {
      return Number(plainNumber(spoken?.[1] ?? spoken?.[2] ?? '') ?? Infinity)
    }
    const [, digits = '', unit = ''] = found
    return Number(digits.replaceAll(',', '') + (factors[unit] ?? ''))
  })
}
