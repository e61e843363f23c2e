import { areSame, type Box, isWithin } from '../boxes'
import { isRow } from '../paragraphs/lines'
import { linesFromAbove } from '../paragraphs/lines_of_words'
import type { Words } from '../words'
import type { Cell, Grid } from './cells'
import type { DrawnRule } from './drawn_lines'

/** Lines that are so near meet, also those of a double frame. */
const near = 4.5
/** In points; what is smaller is a mark, or a word in a frame. */
const [leastWidth, leastHeight] = [60, 14]
/** Drawings have more. */
const most = 400

/**
 * Boxes of lines around a text, or around room to write in, but for those within tables, whose cells are boxes too. Lines
 * within that reach from side to side, as those to write on, divide them.
 */
export function framesOf(rules: readonly DrawnRule[], tables: readonly Grid[]): Grid[] {
  const long = rules.filter(({ isLevel, from, to }) => to - from > (isLevel ? leastWidth : leastHeight))
  const [levels, uprights] = [true, false].map((isLevel) => long.filter((rule) => rule.isLevel === isLevel))
  if (!levels || !uprights || long.length > most) return []
  const frames: Grid[] = []
  for (const top of levels.toSorted((a, b) => a.at - b.at || b.to - b.from - a.to + a.from)) {
    const isSide = (side: DrawnRule, x: number) => Math.abs(side.at - x) < near && Math.abs(side.from - top.at) < near
    const left = uprights.find((side) => isSide(side, top.from))
    const right = uprights.find((side) => isSide(side, top.to))
    if (!left || !right || Math.abs(left.to - right.to) > near) continue
    const box = { left: left.at, right: right.at, top: top.at, bottom: left.to }
    if (tables.some((table) => isWithin(box, table, 5))) continue
    const isBottom = ({ at, from, to }: DrawnRule) =>
      Math.abs(at - box.bottom) < near && Math.abs(from - box.left) < near && Math.abs(to - box.right) < near
    if (!levels.some(isBottom) || frames.some((frame) => areSame(box, frame, near))) continue
    frames.push(dividedBy(box, levels, uprights))
  }
  return frames
}

function dividedBy(box: Box, levels: readonly DrawnRule[], uprights: readonly DrawnRule[]): Grid {
  const { left, top, right, bottom } = box
  const lines = levels.filter(({ at, from, to }) => {
    const isInside = at > top + near && at < bottom - leastHeight && from > left - near && to < right + near
    const isOfTable = uprights.some(
      (side) => side.at > left + near && side.at < right - near && side.from < at + 1 && side.to > at - 1,
    )
    return isInside && to - from > 0.7 * (right - left) && !isOfTable
  })
  const ys = [top]
  for (const { at } of lines) if (at > (ys.at(-1) ?? 0) + leastHeight / 2) ys.push(at)
  const cells = ys.map((y, row): Cell => {
    return { column: 0, row, columns: 1, rows: 1, isOpen: false, left, right, top: y, bottom: ys[row + 1] ?? bottom }
  })
  return { ...box, xs: [left, right], ys: [...ys, bottom], cells }
}

/** A frame that is as wide as the texts of its page, or nearly so. The boxes of a diagram are smaller. */
export function isWide({ left, right }: Box, words: readonly Words[]): boolean {
  const texts = words.filter(({ text }) => text.trim())
  const start = texts.reduce((least, { x }) => Math.min(least, x), left)
  const end = texts.reduce((most, { x, width }) => Math.max(most, x + width), right)
  return right - left > 0.6 * (end - start)
}

/** Whether somebody shall write in it, or its texts have places as in a ticket. Other frames are borders of paragraphs. */
export function hasRoomToWrite({ left, top, right, bottom, cells }: Grid, words: readonly Words[]): boolean {
  const own = words.filter(({ text, x, y }) => text.trim() && x > left && x < right && y > top && y < bottom)
  const end = own.reduce((lowest, { y }) => Math.max(lowest, y), top)
  const lines = linesFromAbove(own)
  const hasPlaces = lines.length > 2 && lines.filter(isRow).length > lines.length / 2
  return hasPlaces || (lines.length < mostLines && (cells.length > 1 || end - top < 0.5 * (bottom - top)))
}

/** The frame of a page has more. */
const mostLines = 12
