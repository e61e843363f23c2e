import { splitLines, trim } from '@/core/text'

export type TextSortMode = 'ascending' | 'descending' | 'numeric' | 'length'

export interface SortOptions {
  readonly mode: TextSortMode
  /** For the orders by text. */
  readonly ignoreCase: boolean
  readonly removeBlank: boolean
}

export function sortLines(text: string, { mode, ignoreCase, removeBlank }: SortOptions): string {
  const lines = splitLines(text)
  const keys = keysOf(lines, text, mode, ignoreCase)
  const direction = mode === 'descending' ? -1 : 1
  const sorted = lines
    .map((_, at) => at)
    .sort((a, b) => direction * compare(keys[a], keys[b]))
    .map((at) => lines[at] ?? '')
  return (removeBlank ? sorted.filter((line) => trim(line) !== '') : sorted).join('\n')
}

/** What each line is sorted by, made once for each and not at every comparison. */
function keysOf(lines: string[], text: string, mode: TextSortMode, ignoreCase: boolean): (string | number)[] {
  if (mode === 'numeric') return lines.map(firstNumber)
  if (mode === 'length') return lines.map((line) => line.length)
  // The whole text changes its case much quicker than line after line.
  return ignoreCase ? splitLines(text.toLowerCase()) : lines
}

/** Texts by UTF-16 units: the same on every device, whatever its language. */
function compare(key: string | number = '', other: string | number = ''): number {
  if (key < other) return -1
  return key > other ? 1 : 0
}

/** A line without a number comes after all that have one. */
function firstNumber(line: string): number {
  const found = /[+-]?\d+(?:\.\d+)?/.exec(line)
  return found ? Number(found[0]) : Infinity
}
