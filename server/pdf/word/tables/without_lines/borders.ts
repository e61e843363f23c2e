import { middleOf } from '@/core/middle_of'
import { type Box, union } from '../../boxes'
import type { Drawn } from '../drawn_lines'
import type { Row } from './blocks'
import { type Column, type Span, spanOf } from './columns'
import type { Piece } from './pieces'

/** What is drawn along the rows of a table: lines, and the grounds of rows. Each tells how wide the table is. */
export type Stripe = Box

/** In heights of the text: what is higher is the ground of more than a row. */
const highestRow = 5

/** Lines and grounds are often drawn cell by cell: those of one height that touch each other are one. */
export function stripesIn({ rules, grounds }: Pick<Drawn, 'rules' | 'grounds'>, size: number): Stripe[] {
  const lines = rules.flatMap(({ isLevel, at, from, to }): Stripe[] =>
    isLevel ? [{ left: from, right: to, top: at, bottom: at }] : [],
  )
  const rows = grounds.filter(({ top, bottom }) => bottom - top < highestRow * size)
  const stripes: Stripe[] = []
  for (const next of [...lines, ...rows].sort((a, b) => a.top - b.top || a.left - b.left)) {
    const last = stripes.at(-1)
    const isSame = last && Math.abs(last.top - next.top) < 1 && Math.abs(last.bottom - next.bottom) < 1
    if (last && isSame && next.left < last.right + 2) stripes[stripes.length - 1] = union(last, next)
    else stripes.push(next)
  }
  return stripes
}

/** Where a table begins and ends: with the lines and grounds of its rows, or else with its texts. */
function endsOf(columns: readonly Column[], stripes: readonly Stripe[], size: number): Span {
  const [left, right] = [columns[0]?.left ?? 0, columns.at(-1)?.right ?? 0]
  const [narrowest] = stripes
    .filter((stripe) => stripe.left < left + 1 && stripe.right > right - 1)
    .sort((a, b) => a.right - a.left - b.right + b.left)
  // The room behind a text is left to it, as other fonts run a little wider.
  return narrowest ?? { left: left - 0.2 * size, right: right + size }
}

const placesOf = {
  left: ({ left }: Span) => left,
  right: ({ right }: Span) => right,
  middle: ({ left, right }: Span) => (left + right) / 2,
}
type Side = keyof typeof placesOf

/** In points: a text that stands further from the others tells nothing about these. */
const farthest = 3

/** At which side the texts of a column stand below each other. A single one doesn't tell: it may be in the middle. */
function sideOf(texts: readonly Piece[]): { readonly side: Side; readonly at: number } {
  const sides = (['left', 'right', 'middle'] as const).map((side) => {
    const places = texts.map(placesOf[side])
    const at = middleOf(places)
    return { side, at, apart: places.reduce((sum, place) => sum + Math.min(farthest, Math.abs(place - at)), 0) }
  })
  const best = texts.length > 1 ? sides.sort((a, b) => a.apart - b.apart)[0] : sides[2]
  return best ?? { side: 'left', at: 0 }
}

/**
 * Where columns begin, and the last one ends. Texts on the left begin close to the border, those on the right end there,
 * and others have it equally far on both sides, as far as the columns beside them leave room.
 */
export function bordersOfColumns(
  columns: readonly Column[],
  texts: readonly Piece[],
  stripes: readonly Stripe[],
  size: number,
): number[] {
  const ends = endsOf(columns, stripes, size)
  const sides = columns.map((_, at) =>
    sideOf(texts.filter((text) => spanOf(text, columns).every((place) => place === at))),
  )
  const borders: (number | undefined)[] = [...columns.map(() => undefined), ends.right]
  borders[0] = ends.left
  const roomAt = (border: number) => {
    return [columns[border - 1]?.right ?? Number.NEGATIVE_INFINITY, columns[border]?.left ?? 0] as const
  }
  for (let at = 1; at < columns.length; at++) {
    const [from, to] = roomAt(at)
    if (sides[at]?.side === 'left' || to - from < 0.4 * size) borders[at] = to - 0.2 * size
    else if (sides[at - 1]?.side === 'right') borders[at] = from + Math.min(0.6 * size, (to - from) / 2)
  }
  const mirror = (column: number, known: number, wanted: number) => {
    const [{ side, at } = { side: 'left', at: 0 }, border] = [sides[column], borders[known]]
    const [from, to] = roomAt(wanted)
    const place = 2 * at - (border ?? Number.NaN)
    if (side === 'middle' && borders[wanted] === undefined && place > from && place < to) borders[wanted] = place
  }
  for (let at = columns.length - 1; at > 0; at--) mirror(at, at + 1, at)
  for (let at = 1; at < columns.length; at++) mirror(at - 1, at - 1, at)
  return borders.map((border, at) => border ?? (roomAt(at)[0] + roomAt(at)[1]) / 2)
}

/** Where the rows begin, and the last one ends: at what is drawn along them, if there is something, else between texts. */
export function bordersOfRows(rows: readonly Row[], stripes: readonly Stripe[], size: number): number[] {
  const lines = stripes.flatMap(({ top, bottom }) => (top === bottom ? [top] : [top, bottom]))
  const groundOf = (row: Row | undefined) =>
    stripes.find(({ top, bottom }) => {
      const others = rows.filter((other) => other !== row && other.top < bottom && other.bottom > top)
      return row && top < row.top - 0.7 * size && bottom > row.bottom && others.length === 0
    })
  return Array.from({ length: rows.length + 1 }, (_, at) => {
    const [above, below] = [rows[at - 1], rows[at]]
    const top = above ? above.bottom + 0.1 * size : (below?.top ?? 0) - 1.6 * size
    const bottom = below ? below.top - 0.7 * size : (above?.bottom ?? 0) + size
    return (
      (above && below ? undefined : above ? groundOf(above)?.bottom : groundOf(below)?.top) ??
      lines.find((line) => line > top && line < bottom) ??
      (above && below ? (top + bottom) / 2 : above ? top + 0.3 * size : bottom - 0.3 * size)
    )
  })
}
