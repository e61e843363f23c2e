import type { Box } from '../boxes'
import type { Content } from '../columns/content'
import { type Table, withInner } from '../tables/table'
import type { Words } from '../words'
import { withFooterLast } from './footers'
import { linesOf } from './lines_of_words'
import { type Paragraph, paragraphsIn, type Room } from './paragraphs'
import { topDown } from './top_down'
import { withWholeRows } from './whole_rows'

/** A page's texts and tables in the order in which they are read. */
export function flowOf({ words, tables = [] }: Content, room?: Room): (Paragraph | Table)[] {
  const texts = words.filter(({ text, cell }) => !cell && text.trim())
  let flow: (Words | Table)[] = texts
  for (const table of tables) {
    const cells = new Set(withInner([table]).flatMap((part) => part.cells))
    const first = words.findIndex(({ cell }) => cell && cells.has(cell))
    const before = new Set<Words | Table>(words.slice(0, first))
    const others = flow.map(placeOf)
    // Beside other texts it stands in a column of the page, where these are written one after the other. Numbers of pages
    // stand beside tables that were printed on their side.
    const isAlone = others.every(({ top, bottom }, at) => {
      const part = flow[at]
      return bottom <= table.top || top >= table.bottom || (part && !isTable(part) && part.text.length < 6)
    })
    const middle = (table.top + table.bottom) / 2
    const end = isAlone ? -1 : flow.findLastIndex((part) => before.has(part))
    const isAbove = (_: unknown, at: number) => (isAlone ? (others[at]?.bottom ?? 0) < middle : at <= end)
    flow = [...flow.filter(isAbove), table, ...flow.filter((part, at) => !isAbove(part, at))]
  }
  const parts: (Words[] | Table)[] = [[]]
  for (const part of flow) {
    const last = parts.at(-1)
    if (isTable(part)) parts.push(part, [])
    else if (Array.isArray(last)) last.push(part)
  }
  return parts.flatMap((part): readonly (Paragraph | Table)[] =>
    Array.isArray(part) ? withFooterLast(paragraphsIn(withWholeRows(topDown(linesOf(part))), room)) : [part],
  )
}

export function isTable(part: Words | Paragraph | Table): part is Table {
  return 'cells' in part
}

function placeOf(part: Words | Table): Pick<Box, 'top' | 'bottom'> {
  if (isTable(part)) return part
  const middle = part.y - 0.35 * part.size
  return { top: middle, bottom: middle }
}
