import type { Part, Texts } from '../columns/parts'
import { isTable } from '../paragraphs/flow'
import type { Cell } from '../tables/cells'
import type { Table } from '../tables/table'
import type { Words } from '../words'

export interface PageOfParts {
  readonly parts: readonly Part[]
  /** Where its texts begin, on a page that began with the end of a table: this stands in the page before. */
  readonly top?: number
}

/** A table that goes on over several pages is one, with its titles once: Word repeats them by itself. */
export function withJoinedTables(pages: readonly (readonly Part[])[], height: number): PageOfParts[] {
  const joined: PageOfParts[] = pages.map((parts) => ({ parts }))
  for (let first = 0; first < pages.length - 1; first++) {
    let last = first
    const tables = [tableAt(-1, pages[first])]
    for (; last < pages.length - 1; last++) {
      const [table, next] = [tables.at(-1), tableAt(0, pages[last + 1])]
      if (!table || !next || !goesOn(table.table, next.table, height)) break
      tables.push(next)
      // What follows it ends the table.
      if (tableAt(-1, pages[last + 1])?.table !== next.table) {
        last++
        break
      }
    }
    const [start, ...others] = tables.filter((table) => table !== undefined)
    if (!start || others.length === 0) continue
    const whole = joinedTable(start, others)
    joined[first] = { ...joined[first], parts: withPart(joined[first]?.parts ?? [], start.part, whole) }
    others.forEach(({ part, table }, at) => {
      const rest: Texts = { ...part, flow: part.flow.slice(1) }
      const parts = (pages[first + at + 1] ?? []).flatMap((other) =>
        other !== part ? other : rest.flow.length > 0 ? rest : [],
      )
      joined[first + at + 1] = { parts, top: table.bottom }
    })
    first = last - 1
  }
  return joined
}

interface PlacedTable {
  readonly part: Texts
  readonly table: Table
}

const isPlain = ({ content }: Texts) => content.pictures.length + (content.dividers?.length ?? 0) === 0

/** With which a page begins or ends. */
function tableAt(place: 0 | -1, parts: readonly Part[] = []): PlacedTable | undefined {
  const part = parts.at(place)
  if (!part || 'region' in part || !isPlain(part)) return undefined
  const table = part.flow.at(place)
  return table && isTable(table) ? { part, table } : undefined
}

/** In points, the widest margin that pages have at their end. */
const widestMargin = 90

/** Whether a table ends where its next row had no room, and another one has the same columns. */
function goesOn(table: Table, next: Table, height: number): boolean {
  const areAlike = table.xs.length === next.xs.length && table.xs.every((x, at) => Math.abs(x - (next.xs[at] ?? 0)) < 2)
  const [top = 0, second = 0] = next.ys.slice(1)
  const isFull = height - table.bottom < widestMargin + Math.max(top - next.top, second - top)
  return areAlike && isFull && table.xs.length > 2 && table.inner.length + next.inner.length === 0 && !table.cross
}

function rowText(row: number, { cells }: Table, words: readonly Words[]): string {
  const own = new Set(cells.filter((cell) => cell.row === row && cell.rows === 1))
  return words.flatMap(({ cell, text }) => (cell && own.has(cell) ? text.trim() : [])).join('|')
}

function joinedTable(start: PlacedTable, others: readonly PlacedTable[]): PlacedTable {
  const { table, part } = start
  const title = rowText(0, table, part.content.words)
  const [ys, cells, looks, words] = [[...table.ys], [...table.cells], new Map(table.looks), [...part.content.words]]
  let isTitled = false
  for (const { table: next, part: other } of others) {
    const hasTitle = title !== '' && rowText(0, next, other.content.words) === title
    isTitled ||= hasTitle
    const skipped = hasTitle ? 1 : 0
    const rows = ys.length - 1 - skipped
    const down = (ys.at(-1) ?? 0) - (next.ys[skipped] ?? 0)
    const moved = new Map<Cell, Cell>()
    for (const cell of next.cells) {
      if (cell.row < skipped) continue
      const place = { ...cell, row: cell.row + rows, top: cell.top + down, bottom: cell.bottom + down }
      moved.set(cell, place)
      looks.set(place, next.looks.get(cell) ?? {})
    }
    cells.push(...moved.values())
    ys.push(...next.ys.slice(skipped + 1).map((y) => y + down))
    for (const word of other.content.words) {
      const cell = word.cell && moved.get(word.cell)
      if (cell) words.push({ ...word, cell, y: word.y + down })
    }
  }
  const whole: Table = { ...table, ys, cells, looks, titles: isTitled ? 1 : 0 }
  return { part: { ...part, content: { ...part.content, words } }, table: whole }
}

function withPart(parts: readonly Part[], old: Texts, { part, table }: PlacedTable): Part[] {
  return parts.map((other) => (other === old ? { ...part, flow: [...old.flow.slice(0, -1), table] } : other))
}
