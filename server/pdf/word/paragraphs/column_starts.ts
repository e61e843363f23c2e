import type { Table } from '../tables/table'
import { isTable } from './flow'
import type { Paragraph } from './paragraphs'

type Part = Paragraph | Table

/**
 * Columns that stood side by side follow each other in Word, all at the left border. Tells for the parts of those on the
 * right where their column began.
 */
export function columnStarts(flow: readonly Part[], pageHeight: number): ReadonlyMap<Part, number> {
  const columns: Part[][] = [[]]
  for (const [at, part] of flow.entries()) {
    const last = flow[at - 1]
    if (last && topOf(part) < bottomOf(last) - pageHeight / 4) columns.push([])
    columns.at(-1)?.push(part)
  }
  const starts = new Map<Part, number>()
  for (const [at, column] of columns.entries()) {
    const top = Math.min(...column.map(topOf))
    const beside = columns[at - 1]?.filter((part) => bottomOf(part) > top - 1) ?? []
    const start = mostCommon(column.flatMap(leftsOf))
    if (beside.length === 0 || start === undefined || beside.some((part) => rightOf(part) > start)) continue
    for (const part of column) if (Math.min(...leftsOf(part)) >= start) starts.set(part, start)
  }
  return starts
}

const topOf = (part: Part) => (isTable(part) ? part.top : part.lines[0].y)
const bottomOf = (part: Part) => (isTable(part) ? part.bottom : (part.lines.at(-1) ?? part.lines[0]).y)
const leftsOf = (part: Part) => (isTable(part) ? [part.left] : part.lines.map(({ left }) => left))
const rightOf = (part: Part) => (isTable(part) ? part.right : Math.max(...part.lines.map(({ right }) => right)))

function mostCommon(places: readonly number[]): number | undefined {
  const counts = new Map<number, number>()
  for (const place of places.map(Math.floor)) counts.set(place, (counts.get(place) ?? 0) + 1)
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0]
}
