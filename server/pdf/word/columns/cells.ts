import { type Box, boxAround, isIn } from '../boxes'
import type { Words } from '../words'
import { bandsOf, type Gutter, type Item } from './bands'
import type { Card } from './cards'
import { type Content, contentWithin } from './content'
import { columnsOf, type Region } from './regions'

/** A text in a row of others, with the ground and the frame that it has for itself. */
export interface SideCell {
  readonly content: Content
  readonly card?: Card
}

export interface SideRow {
  readonly top: number
  readonly bottom: number
  readonly cells: readonly SideCell[]
}

export interface SideColumn {
  readonly left: number
  readonly right: number
  /** What its texts leave free before the next column. */
  readonly room: number
}

export interface SideTable {
  /** There may be room between them. */
  readonly columns: readonly SideColumn[]
  readonly rows: readonly SideRow[]
}

/** In heights of the text: a column may be so much narrower than its longest line, as fonts differ. */
const slack = 0.5

/** Puts texts side by side into a table, which ends on the right at the latest where the page's texts do. */
export function sideTableOf(content: Content, { gutters, rows, bottom: lowest }: Region, end: number): SideTable {
  const size = Math.max(...rows.flatMap(({ items }) => items.map((item) => item.size)), 1)
  const cells = rows.map(({ items, top }, row) =>
    columnsOf(items, gutters).map((own, at) => {
      const [before, behind] = [gutters[at - 1], gutters[at]]
      // What stands a little above the first row or below the page's texts belongs to it, too.
      const span = { top: row === 0 ? -Infinity : top, bottom: rows[row + 1]?.top ?? Infinity }
      const strip = { ...span, left: middleOf(before) ?? -Infinity, right: middleOf(behind) ?? Infinity }
      const inside = contentWithin(content, strip)
      const card = inside.cards?.find(
        (box) =>
          box.left > strip.left - 2 &&
          box.right < strip.right + 2 &&
          own.length > 0 &&
          own.every((item) => isIn(item, box)),
      )
      // A ground under all columns becomes that of each.
      const isAround = ({ panel }: Words) => panel && (panel.left < strip.left || panel.right > strip.right)
      const around = inside.words.find(isAround)?.panel
      const words = inside.words.map((part) => (isAround(part) ? { ...part, panel: undefined } : part))
      const cards = inside.cards?.filter((other) => other !== card)
      const ground = around?.ground
        ? {
            ...around,
            left: Math.max(around.left, strip.left),
            right: Math.min(around.right, strip.right),
          }
        : undefined
      return { own, around, card: card ?? ground, content: { ...inside, words, cards } }
    }),
  )
  const places = gutters.length + 1
  const columns = Array.from({ length: places }, (_, at) => {
    const own = cells.flatMap((row) => row[at]?.own ?? [])
    const cards = cells.flatMap((row) => row[at]?.card ?? [])
    // Lines beside texts aren't seen outside of their cell.
    const bars = cells.flatMap((row) => (row[at]?.content.words ?? []).flatMap(({ panel }) => barOf(panel)))
    const box = boxAround([...own, ...cards, ...bars])
    return { ...box, side: cards.length > 0 ? 'card' : sideOf(own) }
  })
  // What ends at one place grows to the left.
  const starts = columns.map(({ left, right, side }, at) => {
    const free = side === 'right' ? left - (columns[at - 1]?.right ?? left) : 0
    return left - Math.max(0, Math.min(right - left, free) / 2)
  })
  // Texts run a little wider in other fonts.
  const spans = columns.map(({ right, side }, at) => {
    const [left = 0, next = Math.max(end, right + slack * size)] = starts.slice(at, at + 2)
    return side === 'left'
      ? { left, right: next, room: Math.max(0, Math.min(size, next - right)) }
      : { left, right: Math.min(right, next), room: 0 }
  })
  const grounds = cells.map((row) => row.find(({ around }) => around?.ground)?.around)
  const tops = rows.map(({ top }, at) => {
    const ground = grounds[at]
    return ground && ground !== grounds[at - 1] ? Math.max(rows[at - 1]?.bottom ?? 0, Math.min(top, ground.top)) : top
  })
  return {
    columns: spans,
    rows: rows.map(({ top, bottom }, at) => {
      const hasCard = cells[at]?.some(({ card }) => card) ?? false
      const [ground, next] = [grounds[at], tops[at + 1]]
      const isEnd = next === undefined || (hasCard && (!ground || ground !== grounds[at + 1]))
      const end = isEnd ? Math.min(next ?? lowest, Math.max(bottom, ground?.bottom ?? 0)) : next
      return {
        top: tops[at] ?? top,
        bottom: Math.min(lowest, end),
        cells: (cells[at] ?? []).map(({ card, content }) => ({ card, content })),
      }
    }),
  }
}

const barOf = (panel: Words['panel']) => (panel?.sides.has('left') ? [{ ...panel, right: panel.left }] : [])

const middleOf = (gutter: Gutter | undefined) => gutter && (gutter.from + gutter.to) / 2

/** Where the lines of a column stand below each other. */
function sideOf(items: readonly Item[]): 'left' | 'right' | 'middle' {
  const lines = bandsOf(items)
  const areSame = (placeOf: (line: Box) => number) => {
    const places = lines.map(placeOf)
    return Math.max(...places) - Math.min(...places) < 2
  }
  if (areSame(({ left }) => left)) return 'left'
  if (areSame(({ right }) => right)) return 'right'
  return areSame(({ left, right }) => left + right) ? 'middle' : 'left'
}
