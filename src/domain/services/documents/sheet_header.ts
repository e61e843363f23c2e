import { type CellJson, emptyText, type Row } from './xlsx_rows'

/** Where the row that names the columns stands: often a title and notes are above it. */
export function headerIndex(rows: readonly Row[]): number {
  const filled = rows.map((row) => row.filter(isFilled).length)
  const lengths = rows.map((row) => row.findLastIndex(isFilled) + 1)
  const usualFilled = middle(filled)
  const usualLength = middle(lengths)
  const first = filled.findIndex((count, at) => {
    const isTitle = count === 1 && (lengths[at] ?? 0) < usualLength
    return !isTitle && count * 2 >= usualFilled
  })
  if (first <= 0) return 0
  // A note may be as long as half the table, but never as full as its names.
  let header = first
  for (let at = first; rows[at]?.every((cell) => cell?.startsWith('"') ?? true); at++) {
    if ((filled[at] ?? 0) > (filled[header] ?? 0)) header = at
  }
  return header
}

function isFilled(cell: CellJson | undefined): boolean {
  return cell !== undefined && cell !== emptyText
}

function middle(numbers: readonly number[]): number {
  return [...numbers].sort((a, b) => a - b)[numbers.length >> 1] ?? 0
}

/** A column without a title is named after its place, the second "金额" is "金额2". */
export function columnNames(titles: readonly string[]): string[] {
  const wanted = titles.map((title, at) => title || placeName(at))
  const taken = new Set(wanted)
  const counts = new Map<string, number>()
  return wanted.map((title) => {
    let count = (counts.get(title) ?? 0) + 1
    while (count > 1 && taken.has(title + count)) count++
    counts.set(title, count)
    const name = count === 1 ? title : title + count
    taken.add(name)
    return name
  })
}

export function placeName(column: number): string {
  return `列${column + 1}`
}
