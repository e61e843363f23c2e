import { type Box, isIn, isNear, union } from '../boxes'
import { boxOfWords, type Words } from '../words'

/** Words that follow each other closely on a line. */
export interface Run extends Box {
  readonly text: string
  readonly y: number
  readonly size: number
  /** How many were put together. */
  readonly count: number
  /** How many of these stand apart, as the names below an axis. */
  readonly apart: number
  /** It says more than a label does. */
  readonly isProse: boolean
}

const caption = /^[\s（(]*(图|表|附图|Fig|Figure|Table)[\s.]*[\d一二三四五六七八九十]/i
const heading = /^\s*(([\d.]{1,6}|[一二三四五六七八九十]{1,3}|[A-Z])[、．.)）])\s*[^\s\d]/
const numbered = /^\s*[①-⒇]/

/** What lists begin their entries with, far before these. */
const mark = /^([\d.]{1,6}[、．.)）]|[①-⒇•●■])$/

/** An answer to choose, which may be a number as those beside a chart. */
const answer = /^[A-F]\s*[、．.]\s*[^\s、．.]/

/** In heights of the text. */
export const longestLabel = 16

export function runsOf(words: readonly Words[]): Run[] {
  const runs: Run[] = []
  for (const part of words) {
    if (!part.text.trim()) continue
    const place = boxOfWords(part)
    // Pictures must not cut off letters such as g.
    const box = { ...place, bottom: place.bottom + 0.1 * part.size }
    const last = runs.at(-1)
    const size = Math.max(part.size, last?.size ?? 0)
    const isTurned = (part.angle ?? part.down ?? part.up) !== undefined
    // Numbers in formulas are raised.
    const isNext = last && !isTurned && Math.abs(last.y - part.y) < 0.6 * size && box.left > last.right - size
    if (last && isNext && box.left < last.right + 1.5 * size) {
      const y = part.size > last.size ? part.y : last.y
      runs[runs.length - 1] = {
        ...last,
        ...union(last, box),
        text: last.text + part.text,
        size,
        y,
        count: last.count + 1,
        apart: last.apart + Number(box.left > last.right + 0.6 * size),
      }
    } else runs.push({ ...box, text: part.text, size: part.size, y: part.y, count: 1, apart: 0, isProse: false })
  }
  const isLong = ({ left, right, size }: Run) => right - left > longestLabel * size
  const long = runs.filter(isLong)
  const margins = new Set([Math.min(...runs.map(({ left }) => left)), ...long.map(({ left }) => left)].map(Math.round))
  // The parts of a drawing have such numbers too.
  const isPoint = ({ text, left }: Run) =>
    numbered.test(text) && [-1, 0, 1].some((step) => margins.has(Math.round(left) + step))
  return runs.map((run) => {
    // The last line of a paragraph may be short.
    const isEnd = long.some(
      ({ left, size, y }) =>
        Math.abs(size - run.size) < 1 && Math.abs(left - run.left) < 3 * size && run.y > y && run.y < y + 2.2 * size,
    )
    const isMark = mark.test(run.text.trim()) && runs.some((next) => follows(next, run))
    if (isMark || answer.test(run.text.trim())) return { ...run, isProse: true }
    const isText =
      isEnd ||
      isLong(run) ||
      /[。；]$/.test(run.text) ||
      caption.test(run.text) ||
      heading.test(run.text) ||
      isPoint(run)
    // An axis may have a long row of numbers.
    return { ...run, isProse: isText && /\p{L}{2}/u.test(run.text) }
  })
}

function follows(next: Run, mark: Run): boolean {
  const gap = next.left - mark.right
  return Math.abs(next.y - mark.y) < 0.3 * mark.size && gap > -1 && gap < 4 * mark.size
}

/** Those whose middle lies in a box, or that are no further from it than a gap. */
export type RunsIn = (box: Box, gap?: number) => readonly Run[]

/** Drawings have thousands of parts, and plots as many texts. */
export function runFinder(runs: readonly Run[]): RunsIn {
  const rows = new Map<number, Run[]>()
  for (const run of runs) {
    const row = Math.floor((run.top + run.bottom) / 2 / rowHeight)
    const others = rows.get(row)
    if (others) others.push(run)
    else rows.set(row, [run])
  }
  return (box, gap) => {
    const reach = (gap ?? 0) + (gap === undefined ? 0 : rowHeight)
    const found: Run[] = []
    const last = Math.floor((box.bottom + reach) / rowHeight)
    for (let row = Math.floor((box.top - reach) / rowHeight); row <= last; row++) {
      for (const run of rows.get(row) ?? [])
        if (gap === undefined ? isIn(run, box) : isNear(run, box, gap)) found.push(run)
    }
    return found
  }
}

const rowHeight = 20

/** Words of a row are read as one, whatever is drawn between them. */
export function boxesOf(words: Words): Box[] {
  const box = boxOfWords(words)
  const wide = (words.gaps ?? []).filter(({ from, to }) => to - from > words.size)
  const starts = [box.left, ...wide.map(({ to }) => to)]
  return starts.map((left, at) => ({ ...box, left, right: wide[at]?.from ?? box.right }))
}
