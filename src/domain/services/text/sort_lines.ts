import { splitLines, trim } from '@/core/text'

const sorters = {
  ascending: (lines: string[], ignoreCase: boolean) => sortBy(lines, textKey(ignoreCase), inTextOrder),
  descending: (lines: string[], ignoreCase: boolean) =>
    sortBy(lines, textKey(ignoreCase), (keys) => inTextOrder(keys).reverse()),
  numeric: (lines: string[]) => sortBy(lines, firstNumber, inNumberOrder),
  length: (lines: string[]) => sortBy(lines, lengthOf, inNumberOrder),
}

export type TextSortMode = keyof typeof sorters

export interface SortOptions {
  readonly mode: TextSortMode
  /** For the orders by text. */
  readonly ignoreCase: boolean
  readonly removeBlank: boolean
}

export function sortLines(text: string, { mode, ignoreCase, removeBlank }: SortOptions): string {
  const lines = splitLines(text)
  return sorters[mode](removeBlank ? lines.filter((line) => trim(line) !== '') : lines, ignoreCase)
}

/**
 * Lines with the same key stay together in their old order. So only the distinct keys are sorted, by the engine's own
 * order: in long texts that is quicker than comparing line with line.
 */
function sortBy<Key>(lines: string[], keyOf: (line: string) => Key, sortKeys: (keys: Iterable<Key>) => Iterable<Key>) {
  const linesOf = new Map<Key, string>()
  for (const line of lines) {
    const key = keyOf(line)
    const earlier = linesOf.get(key)
    linesOf.set(key, earlier === undefined ? line : `${earlier}\n${line}`)
  }
  return Array.from(sortKeys(linesOf.keys()), (key) => linesOf.get(key)).join('\n')
}

/** By UTF-16 units: the same on every device, whatever its language. */
const inTextOrder = (keys: Iterable<string>) => [...keys].sort()
const inNumberOrder = (keys: Iterable<number>) => Float64Array.from(keys).sort()

const textKey = (ignoreCase: boolean) => (line: string) => (ignoreCase ? line.toLowerCase() : line)

const lengthOf = (line: string) => line.length

/** A line without a number comes after all that have one. */
function firstNumber(line: string): number {
  const found = /[+-]?\d+(?:\.\d+)?/.exec(line)
  return found ? Number(found[0]) : Infinity
}
