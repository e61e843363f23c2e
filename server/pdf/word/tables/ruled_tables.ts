import type { Line } from '../paragraphs/lines'
import { linesFromAbove } from '../paragraphs/lines_of_words'
import { type LevelLine, linesOfWords } from '../texts/level_lines'
import { isText, type Words } from '../words'
import type { Cell, Grid } from './cells'
import type { Drawn } from './drawn_lines'

/** In points: the line of a fraction is shorter. */
const leastWidth = 60
/** In heights of the text, the least room between two columns. */
const leastGap = 0.55

interface Span {
  readonly left: number
  readonly right: number
}

/** The tables of books and reports: three or more lines of one width, above and below the titles and at the end. */
export function ruledGrids({ rules, grounds }: Pick<Drawn, 'rules' | 'grounds'>, all: readonly Words[]): Grid[] {
  const words = all.filter((part) => !part.cell && isText(part))
  const lines = linesOfWords(rules).filter(({ from, to }) => to - from > leastWidth)
  // A bar with some room between the last line and its ground is the heading of the next table.
  const bars = grounds
    .filter(({ top, colour }) => {
      const above = lines.findLast(({ at }) => at < top + 1)
      return above && colour !== 'ffffff' && top > above.at + 2 && !words.some(({ y }) => y > above.at && y < top)
    })
    .sort((a, b) => a.top - b.top)
  const grids: Grid[] = []
  const left = new Set(lines)
  for (const top of lines) {
    if (!left.has(top)) continue
    const next = bars.find((bar) => bar.top > top.at && bar.left < top.from + 2 && bar.right > top.to - 2)
    const end = next?.top ?? Number.POSITIVE_INFINITY
    const alike = lines.filter(({ at, from, to }) => {
      return at >= top.at && at < end && Math.abs(from - top.from) < 2 && Math.abs(to - top.to) < 2
    })
    const found = gridBelow(alike, words, lines)
    if (!found) continue
    grids.push(found)
    for (const line of alike) if (line.at < found.bottom + 1) left.delete(line)
  }
  return grids
}

/** The table that begins at the first line, as far as its rows go. */
function gridBelow(
  [top, ...lines]: readonly LevelLine[],
  words: readonly Words[],
  all: readonly LevelLine[],
): Grid | undefined {
  const [second] = lines
  if (!top || !second) return undefined
  let grid: Grid | undefined
  for (const bottom of lines.slice(1)) {
    // Those of a form lie below its entries, beside their labels.
    const hasLabels = words.some(({ x, y, width, size }) => {
      return y > second.at && y < bottom.at && x < top.from - size / 2 && x + width > top.from - size
    })
    const isForm =
      hasLabels ||
      all.some((line) => {
        const isInside = line.at > second.at + 1 && line.at < bottom.at - 1 && line.from < top.to && line.to > top.from
        return isInside && !lines.includes(line)
      })
    if (isForm) break
    const rows = linesFromAbove(
      words.filter(({ x, y, width }) => y > top.at && y < bottom.at + 1 && x + width > top.from && x < top.to),
    )
    const next = gridOf(
      rows,
      top,
      bottom,
      [top, ...lines].filter(({ at }) => at <= bottom.at),
    )
    if (!next) break
    grid = next
  }
  return grid
}

function gridOf(
  rows: readonly Line[],
  top: LevelLine,
  bottom: LevelLine,
  lines: readonly LevelLine[],
): Grid | undefined {
  const body = rows.filter(({ y }) => y > (lines[1]?.at ?? 0))
  const size = body[0]?.size ?? 0
  const heads = rows.filter(({ y }) => y < (lines[1]?.at ?? 0))
  const titles = heads.flatMap((line) => piecesOf(line, leastGap / 2))
  const texts = withEmptyColumns(
    columnsOf(
      body.flatMap((line) => piecesOf(line)),
      leastGap * size,
    ),
    // The words of one title stand nearer to each other.
    heads.map((line) => piecesOf(line, 2 * leastGap)),
  )
  // Only the first column may have no title: others are gaps in a text.
  const isTitled = texts.every((column, at) => at === 0 || titles.some((title) => touch(title, column)))
  const hasSentence = rows.some(({ words }) => words.some((part) => isSentence(part, texts)))
  // Menus and lists have their headings on lines of the same width.
  const hasHeadings = body.some((line) => line.size > 1.15 * size && piecesOf(line).length === 1)
  if (!isTitled || hasSentence || hasHeadings) return undefined
  const columns = texts.map((column) => withTitles(column, titles, texts))
  const columnsIn = (line: Line) => texts.filter((column) => piecesOf(line).some((piece) => touch(piece, column)))
  const full = body.filter((line) => columnsIn(line).length > 1)
  if (columns.length < 2 || titles.length < 2 || full.length < 2 || full.length < 0.6 * body.length) return undefined
  const xs = [top.from, ...columns.slice(1).map(({ left }, at) => ((columns[at]?.right ?? left) + left) / 2), top.to]
  const ys = [top.at]
  for (const [at, line] of rows.entries()) {
    const last = rows[at - 1]
    const rule = lines.find((rule) => last && rule.at > last.y - 0.3 * last.size && rule.at < line.y - 0.3 * line.size)
    // A line with a text in one column goes on with the row above it.
    if (last && (rule || columnsIn(line).length > 1)) ys.push(rule?.at ?? (last.y + line.y) / 2 - 0.3 * line.size)
  }
  ys.push(bottom.at)
  const cells = ys.slice(1).flatMap((end, row) =>
    xs.slice(1).map((right, column): Cell => {
      const place = { left: xs[column] ?? 0, right, top: ys[row] ?? 0, bottom: end }
      return { column, row, columns: 1, rows: 1, isOpen: false, ...place }
    }),
  )
  return { xs, ys, cells, left: top.from, right: top.to, top: top.at, bottom: bottom.at }
}

/** A title beside those of all other columns has an empty one below it. */
function withEmptyColumns(columns: readonly Span[], heads: readonly (readonly Span[])[]): readonly Span[] {
  const empty = heads.flatMap((titles) => {
    const areTitled = columns.slice(1).every((column) => titles.some((title) => touch(title, column)))
    return areTitled ? titles.filter((title) => !columns.some((column) => touch(title, column))) : []
  })
  return [...columns, ...empty].sort((a, b) => a.left - b.left)
}

/** Whether words of a text stand over several columns. */
function isSentence({ x, width, gaps = [] }: Words, columns: readonly Span[]): boolean {
  const over = columns.filter((column) => touch({ left: x, right: x + width }, column)).length
  return over > 1 && gaps.length > over
}

/** Titles are often wider than their columns. Some have several below them. */
function withTitles(column: Span, titles: readonly Span[], all: readonly Span[]): Span {
  const own = titles.filter((title) => touch(title, column) && all.filter((other) => touch(title, other)).length === 1)
  return {
    left: Math.min(column.left, ...own.map(({ left }) => left)),
    right: Math.max(column.right, ...own.map(({ right }) => right)),
  }
}

/** The reader joins what stands near to each other. */
function piecesOf({ words, size }: Line, gap = leastGap): Span[] {
  return columnsOf(
    words.flatMap(({ x, width, gaps = [] }) => {
      const wide = gaps.filter(({ from, to }) => to - from > gap * size)
      const starts = [x, ...wide.map(({ to }) => to)]
      return starts.map((left, at) => ({ left, right: wide[at]?.from ?? x + width }))
    }),
    gap * size,
  )
}

/** What texts cover, with the room between them. */
function columnsOf(pieces: readonly Span[], gap: number): Span[] {
  const columns: Span[] = []
  for (const piece of pieces.toSorted((a, b) => a.left - b.left)) {
    const last = columns.at(-1)
    if (last && piece.left < last.right + gap)
      columns[columns.length - 1] = { left: last.left, right: Math.max(last.right, piece.right) }
    else columns.push(piece)
  }
  return columns
}

const touch = (a: Span, b: Span) => a.left < b.right && b.left < a.right
