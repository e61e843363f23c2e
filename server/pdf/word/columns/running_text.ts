import { middleOf } from '@/core/middle_of'
import { type Box, boxAround } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import { leader } from '../paragraphs/lines'
import { type Band, bandsOf, type Item } from './bands'
import { type Content, contentWithin } from './content'
import { movedBy } from './moved'
import { columnsOf, type Region } from './regions'

/** Shorter ones, in lines, are texts of their own. Long lists go on in the next column too. */
const [leastLines, longList] = [6, 20]

/** Whether a text flows from one column into the next, as in newsletters and papers. */
function isRunningText({ rows, gutters }: Region): boolean {
  const [row, ...others] = rows
  if (!row || others.length > 0) return false
  const columns = columnsOf(row.items, gutters).map((items) => ({ items, lines: bandsOf(items) }))
  const widths = columns.map(({ items }) => widthOf(items))
  const areFull = columns.slice(0, -1).every(({ lines }, at) => {
    const texts = lines.filter((line) => line.items.every(({ text }) => text !== undefined))
    const full = texts.filter((line) => line.right - line.left > 0.9 * (widths[at] ?? 0) && !hasGap(line))
    return texts.length >= (full.length > 0.4 * texts.length ? leastLines : longList)
  })
  return areFull && Math.min(...widths) > 0.8 * Math.max(...widths)
}

const price = /^([¥￥] ?\d[\d.,]*|\d[\d.,]* ?元(\/\p{L}+)?)$/u

/** Such as that between a dish and its price. */
function hasGap({ items, left, right }: Band): boolean {
  const isEntry = items.some((item) => item.right > right - 1 && price.test(item.text ?? ''))
  const hasDots = items.some(({ text = '' }) => leader.test(text))
  return isEntry || hasDots || items.reduce((sum, item) => sum + item.right - item.left, 0) < 0.7 * (right - left)
}

/** Lines above and below it, such as the header of a page, may have texts at the same places. */
export function runningTextIn(region: Region): Region | undefined {
  const rows = region.rows.filter(({ items }) => bandsOf(items).length > 1)
  const [row] = rows
  const found = row && { ...region, ...boxAround(rows), rows }
  return found && isRunningText(found) ? found : undefined
}

/** On its last page a text may fill the first column alone, between the header and the footer. */
export function endOfRunningText(items: readonly Item[], before: Region): Region | undefined {
  const places = before.places ?? placesOfColumns(before)
  const [first, next] = places
  if (!first || !next) return undefined
  const isInFirst = ({ left, right }: Band) => left > first.left - 10 && right < next.left
  const bands = bandsOf(items)
  const start = bands.findIndex(isInFirst)
  const own = bands.slice(start, bands.findLastIndex(isInFirst) + 1)
  const full = own.filter(({ left, right }) => right - left > 0.8 * (first.right - first.left))
  if (start < 0 || !own.every(isInFirst) || full.length < leastLines) return undefined
  const row = { ...boxAround(own), items: own.flatMap((band) => band.items), first: 0, last: 0 }
  return { ...row, gutters: before.gutters, rows: [row], places }
}

function widthOf(items: readonly Item[]): number {
  const { left, right } = boxAround(items)
  return right - left
}

/** Where the columns begin and end, with some room behind their texts: other fonts run a little wider. */
export function placesOfColumns({ rows, gutters }: Region) {
  const columns = columnsOf(
    rows.flatMap(({ items }) => items),
    gutters,
  )
  const lefts = columns.map((items) => boxAround(items).left)
  // A few lines may run out over their end, and more of them a little, with a comma there.
  const widths = columns.flatMap((items, at) => bandsOf(items).map(({ right }) => right - (lefts[at] ?? 0)))
  widths.sort((a, b) => b - a)
  const [most = 0, usual = 0] = [20, 6].map((part) => widths[Math.floor(widths.length / part)])
  const room = Math.min(...gutters.map(({ from, to }) => to - from)) / 4
  const width = most - usual < room ? usual : most
  return lefts.map((left, at) => ({ left, right: Math.min(left + width + room, lefts[at + 1] ?? Infinity) }))
}

interface OneColumn extends Content {
  /** Where others begin that don't follow from the room of the page, from above. */
  readonly starts: readonly number[]
  /** Of the longest on the first page. */
  readonly height: number
}

export interface RunningPage {
  readonly content: Content
  readonly region: Region
}

/** Whether it stands where one column ends and the next one begins. */
export function isBetween({ left, right, top, bottom }: Box, gutters: Region['gutters']): boolean {
  return bottom - top > 10 * (right - left) && gutters.some(({ from, to }) => left > from - 2 && right < to + 2)
}

/** From one line to the next. */
export function stepIn(lines: readonly Band[]): number {
  const steps = lines.slice(1).map((line, at) => line.top - (lines[at]?.top ?? line.top))
  return middleOf(steps)
}

/** All columns below each other, as if the first one went on, also those of the next pages. */
export function asOneColumn(pages: readonly RunningPage[], lowest = Number.POSITIVE_INFINITY): OneColumn {
  const columns = pages.flatMap(({ content, region }, page) => {
    const { rows, gutters } = region
    const all = columnsOf(
      rows.flatMap(({ items }) => items),
      gutters,
    )
    return all.flatMap((items, at) =>
      items.length > 0 ? { ...boxAround(items), items, content, region, page, at } : [],
    )
  })
  const [first] = columns
  if (!first) return { words: [], pictures: [], starts: [], height: 0 }
  const step = stepIn(bandsOf(first.items))
  let end = first.top
  const starts: number[] = []
  const moved = columns.map(({ items, content, region, at, ...box }, place): Required<Content> => {
    const { gutters, top, bottom } = region
    const lines = bandsOf(items)
    const [left, right] = [gutters[at - 1], gutters[at]].map((gutter) => gutter && (gutter.from + gutter.to) / 2)
    const part = contentWithin(content, { left: left ?? -Infinity, top, right: right ?? Infinity, bottom })
    const [x, y] = [first.left - box.left, end - box.top]
    const before = columns[place - 1]
    // Word fills the columns of a last page alike, and all others by itself.
    const isFull = before && before.page < pages.length - 1 && lowest - before.bottom < 2 * step
    if (before && !isFull) starts.push(end)
    const last = lines.at(-1) ?? box
    end += Math.max(last.top + step, last.bottom) - box.top
    // The line between columns is theirs in Word.
    const remains = part.remains?.filter((remain) => !isBetween(boxOfPicture(remain), gutters))
    return movedBy({ ...part, remains }, x, y)
  })
  return {
    words: moved.flatMap(({ words }) => words),
    pictures: moved.flatMap(({ pictures }) => pictures),
    tables: moved.flatMap(({ tables }) => tables),
    dividers: moved.flatMap(({ dividers }) => dividers),
    cards: moved.flatMap(({ cards }) => cards),
    remains: moved.flatMap(({ remains }) => remains),
    starts,
    height:
      Math.max(...columns.flatMap(({ page, bottom }) => (page === 0 ? bottom : []))) - (pages[0]?.region.top ?? 0),
  }
}
