import { type Box, common, type Drawn } from './tables/drawn_lines'
import type { Words } from './words'

/** In points: what is smaller is a mark, or the end of a line. */
const [leastBar, leastLine] = [4, 20]
/** What is longer lies under a text. */
const longestBar = 400
/** A single shape that is smaller, or flatter, is an icon or adorns a title. */
const [leastWidth, leastHeight] = [40, 25]

/**
 * Whether a page shows a chart or a figure, which consists of many short paths: bars, or curves and slanted lines. Its tables
 * and pictures are none.
 */
export function hasChart({ grounds, others }: Drawn, known: readonly Box[], words: readonly Words[]): boolean {
  const isFree = (box: Box) => !known.some((other) => touch(box, other))
  const textsOn = (box: Box) =>
    words.filter(({ text, x, y, width, size }) => {
      return text.trim() && touch(box, { left: x, right: x + width, top: y - 0.7 * size, bottom: y })
    })
  const bars = grounds.filter((box) => {
    const [short, long] = sidesOf(box)
    const isBar = short > leastBar && long < longestBar
    return isBar && box.colour !== 'ffffff' && isFree(box) && textsOn(box).length === 0
  })
  // Some programs draw each twice, a little apart.
  const places = new Set(bars.map(({ left, top }) => `${Math.round(left / 2)} ${Math.round(top / 2)}`))
  // Figures have letters at their corners, round frames have texts in them.
  const lines = others.filter(
    (box) => sidesOf(box)[1] > leastLine && isFree(box) && textsOn(box).every(({ text }) => text.trim().length < 3),
  )
  const isShape = (box: Box) => sidesOf(box)[0] > leastHeight && sidesOf(box)[1] > leastWidth
  return places.size > 2 || lines.length > 2 || lines.some(isShape)
}

function sidesOf({ left, top, right, bottom }: Box): readonly [short: number, long: number] {
  const [width, height] = [right - left, bottom - top]
  return [Math.min(width, height), Math.max(width, height)]
}

function touch(one: Box, other: Box): boolean {
  const { left, top, right, bottom } = common(one, other)
  return left < right && top < bottom
}
