import { splitLines, trim } from '@/core/text'

const sorters = {
  ascending: (lines: string[], ignoreCase: boolean) => sortBy(lines, textKey(ignoreCase), (keys) => [...keys].sort()),
  descending: (lines: string[], ignoreCase: boolean) =>
    sortBy(lines, textKey(ignoreCase), (keys) => [...keys].sort().reverse()),
  numeric: (lines: string[]) => sortBy(lines, firstNumber, (keys) => Float64Array.from(keys).sort()),
  length: (lines: string[]) =>
    sortBy(
      lines,
      ({ length }) => length,
      (keys) => Float64Array.from(keys).sort(),
    ),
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
  return sorters[mode](removeBlank ? lines.filter((line) => trim(line) !== '') : lines, ignoreCase).join('\n')
}

/**
 * Lines with the same key stay together in their old order. So only the distinct keys are sorted, in the engine's own
 * order, which is several times quicker in long texts than comparing lines one by one.
 */
function sortBy<Key>(lines: string[], keyOf: (line: string) => Key, sortKeys: (keys: Iterable<Key>) => Iterable<Key>) {
  const groups = new Map<Key, string[]>()
  for (const line of lines) {
    const key = keyOf(line)
    const group = groups.get(key)
    if (group) group.push(line)
    else groups.set(key, [line])
  }
  return Array.from(sortKeys(groups.keys())).flatMap((key) => groups.get(key) ?? [])
}

const textKey = (ignoreCase: boolean) => (line: string) => (ignoreCase ? line.toLowerCase() : line)

/** A line without a number comes after all that have one. */
function firstNumber(line: string): number {
  const found = /[+-]?\d+(?:\.\d+)?/.exec(line)
  return found ? Number(found[0]) : Infinity
}
