import { middleOf } from '@/core/middle_of'
import { type Box, boxAround } from '../boxes'
import { leader } from '../paragraphs/lines'
import { type Band, bandsOf, commonGutters, type Gutter, guttersOf, type Item } from './bands'

/** Texts and pictures side by side. */
export interface Region extends Box {
  /** The room between its columns. */
  readonly gutters: readonly Gutter[]
  /** What was written row by row, from above. */
  readonly rows: readonly Band[]
  /** Where its columns stand, if not all have texts. */
  readonly places?: readonly Pick<Box, 'left' | 'right'>[]
}

/** The least room between columns, in heights of the text. */
const leastGutter = 0.8
/** Lines of one column follow each other more closely. */
const farthest = 2.5

export function regionsOf(items: readonly Item[]): Region[] {
  const texts = items.filter(({ text }) => text)
  const size = middleOf(texts.map((item) => item.size)) || 10
  const least = leastGutter * size
  const bands = withStaggered(bandsOf(items), size).map((band) => ({ ...band, free: guttersOf(band, least) }))
  const regions: Region[] = []
  for (let start = 0; start < bands.length; ) {
    const found = regionFrom(bands, start, least, farthest * size)
    if (found && isNeeded(found)) {
      const above = bands[start - 1]
      regions.push(withLineAbove(withHigherColumn(found, above, farthest * size), above, size))
      start = bands.findIndex(({ top }) => top > found.bottom)
      if (start < 0) break
    } else start++
  }
  return regions
}

/** Two texts side by side, such as a number and a signature, may each have their lines between those of the other. */
function withStaggered(bands: readonly Band[], size: number): Band[] {
  const all: Band[] = []
  for (const band of bands) {
    const above = all.at(-1)
    const isBefore = above && band.last < above.first && band.right < above.left - size
    if (isBefore && band.top - above.bottom < size) all[all.length - 1] = joined(above, band)
    else all.push(band)
  }
  return all
}

const joined = (one: Band, other: Band): Band => ({
  ...boxAround([one, other]),
  ...writtenIn([one, other]),
  items: [...one.items, ...other.items],
})

/** Each is looked at from all that stand above it. */
type FreeBand = Band & { readonly free: readonly Gutter[] }

/** The right one of two columns may begin a little higher than the other. */
function withHigherColumn(region: Region, above: Band | undefined, farthest: number): Region {
  const [row, ...others] = region.rows
  const isOfColumn =
    above &&
    row &&
    above.first > row.first &&
    above.last < row.last &&
    region.top - above.bottom < farthest &&
    region.gutters.length === 1 &&
    region.gutters.every(({ to }) => above.left > to - 1)
  if (!isOfColumn) return region
  const higher = { ...row, ...boxAround([above, row]), items: [...above.items, ...row.items] }
  return { ...region, ...boxAround([above, region]), rows: [higher, ...others] }
}

/** The left one too, where its text goes on from a full line. */
function withLineAbove(region: Region, above: Band | undefined, size: number): Region {
  const { gutters, rows } = region
  const [row, ...others] = rows
  const [first] = row && above ? columnsOf(row.items, gutters) : []
  if (!row || !above || !first || above.last >= row.first || region.top - above.bottom > size) return region
  const { left, right } = boxAround(first)
  const isFull = above.right > right - size && above.right < right + size && above.left < left + 3 * size
  if (!isFull || bandsOf(first).length < 2) return region
  const higher = { ...row, ...boxAround([above, row]), items: [...above.items, ...row.items], first: above.first }
  return { ...region, ...boxAround([above, region]), rows: [higher, ...others] }
}

const isInner = ({ from, to }: Gutter) => Number.isFinite(from) && Number.isFinite(to)

/** Whether one was written before the other, and not in turns, as columns are. */
function areApart(one: Written, other: Written): boolean {
  return one.first > other.last || other.first > one.last
}

type Written = Pick<Band, 'first' | 'last'>

function writtenIn(parts: readonly Written[]): Written {
  return { first: Math.min(...parts.map(({ first }) => first)), last: Math.max(...parts.map(({ last }) => last)) }
}

/** Room within columns is left out, without which a region may reach further. */
function regionFrom(bands: readonly FreeBand[], start: number, least: number, farthest: number): Region | undefined {
  const [first] = bands.slice(start, start + 1)
  let gutters: readonly Gutter[] = first ? first.free.filter(isInner) : []
  // Each column may have such room.
  for (let left = 2 * gutters.length; left > 0 && gutters.length > 0; left--) {
    const [end, common] = reachOf(bands, start, gutters, least, farthest)
    const found = regionOf(bands.slice(start, end), common)
    const columns = columnsOf(
      found.rows.flatMap(({ items }) => items),
      common,
    )
    // Marks at the end of a text belong to it, but those before a text to that one.
    const hasWords = (at: number) => {
      const column = columns[at] ?? []
      return at === common.length || column.some(hasWord) || !column.every(endsText)
    }
    gutters = common.filter(
      (gutter, at) => hasWords(at + 1) && found.rows.every(({ items }) => isBetweenColumns(gutter, items)),
    )
    if (common.length > 0 && gutters.length === common.length) return withoutHeads(found, bands[end])
  }
  return undefined
}

/** The heads of columns that begin below are written with these. */
function withoutHeads(region: Region, next: Band | undefined): Region {
  const last = region.rows.at(-1)
  const rows = region.rows.slice(0, -1)
  const isHead = next && last && rows.length > 0 && !areApart(last, next) && areApart(writtenIn(rows), next)
  return isHead ? { ...region, ...boxAround(rows), rows } : region
}

/** Columns are written one after the other. Names and their prices, each beside the other, are written in turns. */
function isBetweenColumns({ from, to }: Gutter, items: readonly Item[]): boolean {
  const written = items.filter(({ first }) => Number.isFinite(first)).sort((a, b) => a.first - b.first)
  const sides = written.map(({ left, right }) => left + right < from + to)
  const turns = sides.filter((side, at) => at > 0 && side !== sides[at - 1]).length
  return turns < 3 || turns < bandsOf(written).length / 3
}

/** How far down the columns go that begin with a band, and what is free between them. */
function reachOf(
  bands: readonly FreeBand[],
  start: number,
  wanted: readonly Gutter[],
  least: number,
  farthest: number,
): readonly [end: number, gutters: readonly Gutter[]] {
  let gutters = wanted
  let written = writtenIn(bands.slice(start, start + 1))
  let end = start + 1
  for (; gutters.length > 0; end++) {
    const [above, band] = bands.slice(end - 1, end + 1)
    if (!above || !band) break
    const [inner] = gutters
    const isOnLeft = inner && band.right <= inner.to
    const isEarlier = Number.isFinite(written.first) && band.last < written.first
    // The text below a picture tells when that was written.
    const told = bands.slice(end).find(({ first }) => Number.isFinite(first)) ?? band
    const isNext = areApart(told, written) && !(isOnLeft && isEarlier && hasPictures(bands.slice(start, end), inner))
    const isOnRight = inner && band.left >= inner.from
    // Some lines run out over the end of their column.
    const common = isOnLeft && !isNext ? gutters : commonGutters(gutters, band.free, least)
    if (common.length === 0 || (isNext && common.length < gutters.length)) break
    // A line of its own stands on the left too, where other texts begin.
    const isFar = band.top - above.bottom > farthest && !isBelow(band, bands.slice(start, end))
    if (isNext && (isOnLeft || (isOnRight && isFar))) break
    gutters = common
    // Headers may be written behind all texts.
    written = isNext && isEarlier ? band : writtenIn([written, band])
  }
  return [end, gutters]
}

/** Whether a column has nothing else so far: they don't tell when it was written. */
function hasPictures(bands: readonly Band[], { from }: Gutter): boolean {
  return bands.every(({ items }) => items.every(({ left, first }) => left >= from || !Number.isFinite(first)))
}

/** Whether it begins where a line of the columns above does. */
function isBelow({ left }: Band, above: readonly Band[]): boolean {
  return above.some(({ items }) => items.some((item) => item.text && Math.abs(item.left - left) < 1))
}

/** What was written up to each band. */
function writtenUntil(bands: readonly Band[]): Written[] {
  const all: Written[] = []
  for (const band of bands) all.push(writtenIn([...all.slice(-1), band]))
  return all
}

function regionOf(bands: readonly Band[], gutters: readonly Gutter[]): Region {
  const rows: Band[][] = []
  const below = writtenUntil(bands.toReversed()).reverse()
  for (const [at, band] of bands.entries()) {
    const [row, behind] = [rows.at(-1), below[at]]
    const isRow = !row || !behind || areApart(writtenIn(row), behind) || band.items.every(isQuestion)
    if (!row || (isRow && band.left < (gutters[0]?.from ?? 0) + 1)) rows.push([band])
    else row.push(band)
  }
  return {
    ...boxAround(bands),
    gutters,
    rows: rows.map((row) => ({ ...boxAround(row), ...writtenIn(row), items: row.flatMap(({ items }) => items) })),
  }
}

export function columnsOf(items: readonly Item[], gutters: readonly Gutter[]): Item[][] {
  const columns: Item[][] = [[], ...gutters.map(() => [])]
  for (const item of items) {
    const middle = (item.left + item.right) / 2
    columns[gutters.filter(({ from, to }) => (from + to) / 2 < middle).length]?.push(item)
  }
  return columns
}

/** Such as "）。" behind the room for an answer. */
const endsText = ({ text = '' }: Item) => /^\s*[)）。，；？！]/.test(text)
/** Numbers and marks beside texts, and the labels of a plot, are no columns. Sums are, also written below each other. */
const hasWord = (item: Item) => item.text === undefined || word.test(item.text) || isSum(item)
const isSum = ({ text = '' }: Item) => sum.test(text)
/** A sum on one line, to be answered behind it or below. */
const isQuestion = ({ text = '' }: Item) => /[=＝]$/.test(text)
const word = /\p{L}{2}|\p{Script=Han}/u
const sum = /[×÷]|^[+＋−-]\s*(\d|$)|\d\s*[=＝]$/

/**
 * Word gets level lines with tabs between them, and a label with the text on its right as a paragraph: only texts of several
 * lines beside others need columns of their own.
 */
function isNeeded({ rows, gutters }: Region): boolean {
  const columns = columnsOf(
    rows.flatMap(({ items }) => items),
    gutters,
  )
  return (
    columns.every((items) => items.some(hasWord)) &&
    rows.some((row, at) => {
      const cells = columnsOf(row.items, gutters).filter(({ length }) => length > 0)
      const mayBeHigh = cells.some((cell) => cell.some(isBox)) || isBesideTitle(cells) ? cells : cells.slice(0, -1)
      // Sums that were written column by column would follow each other so.
      const areSums = row.items.every(isQuestion) && !areApart(row, rows[at - 1] ?? emptyRow)
      return cells.length > 1 && (mayBeHigh.some(isHigh) || areSums || cells.every(isEntry) || areUneven(cells))
    })
  )
}

/** Whether no line of one stands on that of another, as where a signature is beside a number. */
function areUneven([first = [], ...others]: readonly (readonly Item[])[]): boolean {
  const isLevel = (one: Item, other: Item) => Math.abs(one.bottom - other.bottom) < 0.5 * Math.max(one.size, other.size)
  return others.every((cell) => cell.every((item) => item.text && !first.some((other) => isLevel(item, other))))
}

/** Such as a dish with dots that lead to its price. */
const isEntry = (items: readonly Item[]) => items.some(({ text = '' }) => leader.test(text))

const emptyRow: Written = { first: Infinity, last: -Infinity }

/** The head of a letter has small lines at the right of a large name. */
function isBesideTitle(cells: readonly (readonly Item[])[]): boolean {
  const [first = 0, ...others] = cells.map((cell) => Math.max(...cell.map(({ size }) => size)))
  return others.length > 0 && others.every((size) => size > 0 && size < 0.7 * first)
}

const isBox = ({ text }: Item) => text === undefined

function isHigh(items: readonly Item[]): boolean {
  const lines = bandsOf(items)
  // Small letters may stand above others, without room between them.
  const isNext = (line: Band, at: number) =>
    line.top - (lines[at - 1]?.bottom ?? line.top) > 0.1 * Math.max(...line.items.map(({ size }) => size))
  return items.some((item) => item.isHigh) || lines.some(isNext)
}
