import {
  AlignmentType,
  type ImageRun,
  type IParagraphOptions,
  LineRuleType,
  ShadingType,
  TableCell,
  TabStopType,
  TextDirection,
  VerticalAlign,
  WidthType,
  Paragraph as WordParagraph,
  type Table as WordTable,
} from 'docx'
import { firstIndent, isApart, isInMiddle, type Line } from '../paragraphs/lines'
import { paragraphWith } from '../sums/formula_run'
import { roomOfPictures, stepBetween } from '../sums/room'
import type { Words } from '../words'
import { extent, twips } from '../writing/measures'
import { runOverTexts } from '../writing/placed_pictures'
import { lineRuleOf, runsOf } from '../writing/text_options'
import { bordersOf } from './borders'
import { type Flush, type FullContent, stepOf } from './cell_contents'
import type { Look } from './cell_looks'
import type { Cell } from './cells'

const directions = {
  level: undefined,
  down: TextDirection.TOP_TO_BOTTOM_RIGHT_TO_LEFT,
  up: TextDirection.BOTTOM_TO_TOP_LEFT_TO_RIGHT,
} as const

interface Layout {
  readonly padding: number
  /** What the table has on both sides of its texts, unless these need more room. */
  readonly margin: number
  readonly width: number
  readonly tightness: number
  /** Where the texts of its column begin or end. */
  readonly flush?: Flush
  /** Its borders differ from those of other cells. */
  readonly hasBorders: boolean
}

interface Place {
  /** The room above a paragraph, and below the last one. */
  readonly above: number
  readonly below: number
  /** How far the lines of its cell stand from each other. */
  readonly usualStep: number
}

/** Lies behind the whole cell, in whose middle the text stands. */
function crossRun(data: Buffer, { left, top, right, bottom }: Cell, lineHeight: number, margin: number): ImageRun {
  const [width, height] = [right - left, bottom - top]
  return runOverTexts({ type: 'png', data, x: 0, y: 0, width, height }, margin, (height - lineHeight) / 2)
}

interface PlacedTable {
  readonly top: number
  readonly table: () => WordTable
}

/** Narrower letters are hard to read. */
const narrowest = 75

export function wordCell(
  content: FullContent,
  layout: Layout,
  look: Look & { readonly cross?: Buffer },
  inner: readonly PlacedTable[] = [],
): TableCell {
  const { cell, lines, paragraphs, direction, least } = content
  const { ground } = look
  const isLevel = direction === 'level'
  // A mark may hang out behind a full line: Word breaks this text as well.
  const hangsOut = paragraphs.some(([line, next]) => line && next && line.right > cell.right - 1)
  const room = isLevel && !hangsOut ? layout.width - least : 2 * layout.margin
  const margin = Math.max(0, Math.min(layout.margin, room / 2))
  const narrowed = room < 0 ? Math.max(narrowest, Math.floor((100 * layout.width) / least)) : undefined
  const withCross = ({ children = [], ...options }: IParagraphOptions) => ({
    ...options,
    children: look.cross
      ? [crossRun(look.cross, cell, Number(options.spacing?.line) / 20, margin), ...children]
      : children,
  })
  const usualStep = stepOf(lines)
  const texts = paragraphs.map((paragraph) => {
    const shown = narrowed ? paragraph.map((line) => narrow(line, narrowed)) : paragraph
    return {
      top: paragraph[0]?.y ?? 0,
      part: paragraphWith(
        withCross(optionsOf(cell, shown, { ...layout, usualStep, ...roomsAround(cell, paragraph, lines) })),
      ),
    }
  })
  const isEmpty = lines.length === 0 && inner.length > 0
  const parts = [...(isEmpty ? [] : texts), ...inner.map(({ top, table }) => ({ top, part: table() }))]
    .sort((a, b) => a.top - b.top)
    .map(({ part }) => part)
  // A table that begins its cell has no paragraph to keep it from the border.
  const above = inner[0] && inner[0].top < (lines[0]?.y ?? cell.bottom) ? Math.max(0, inner[0].top - cell.top - 1) : 0
  return new TableCell({
    ...(cell.columns > 1 && { columnSpan: cell.columns }),
    ...(cell.rows > 1 && { rowSpan: cell.rows }),
    verticalAlign: look.cross
      ? VerticalAlign.CENTER
      : inner.length > 0
        ? VerticalAlign.TOP
        : verticalPlace(cell, lines),
    width: { size: extent(layout.width), type: WidthType.DXA },
    ...((margin < layout.margin || above > 0) && {
      margins: { left: twips(margin), right: twips(margin), ...(above > 0 && { top: twips(above) }) },
    }),
    textDirection: directions[direction],
    ...(ground && { shading: { type: ShadingType.CLEAR, fill: ground } }),
    ...(layout.hasBorders && { borders: bordersOf(look) }),
    children: [...parts, ...(inner.length > 0 ? [new WordParagraph(thin)] : [])],
  })
}

/** Word wants a paragraph behind the last table of a cell, which is hardly seen. */
const thin = { spacing: { line: 20, lineRule: LineRuleType.EXACT } }

const topOf = (line: Line) => line.y - 0.85 * line.size - roomOfPictures(line)[0]
const roomBelow = (line: Line, { bottom }: Cell) => bottom - line.y - 0.15 * line.size - roomOfPictures(line)[1]

function verticalPlace(cell: Cell, lines: readonly Line[]) {
  const [first, last] = [lines[0], lines.at(-1)]
  if (!first || !last) return VerticalAlign.TOP
  const [above, below] = [topOf(first) - cell.top, roomBelow(last, cell)]
  if (Math.abs(above - below) < Math.max(3, 0.3 * (above + below))) return VerticalAlign.CENTER
  return above > below ? VerticalAlign.BOTTOM : VerticalAlign.TOP
}

function narrow(line: Line, narrowed: number): Line {
  return { ...line, words: line.words.map((words) => ({ ...words, narrowed })) as [Words, ...Words[]] }
}

/** What stands at the top or at the bottom of its cell has its place from there. */
function roomsAround(cell: Cell, lines: readonly Line[], all: readonly Line[]): Pick<Place, 'above' | 'below'> {
  const [first, end] = [lines[0], lines.at(-1)]
  if (!first || !end) return { above: 0, below: 0 }
  const last = all[all.indexOf(first) - 1]
  const place = verticalPlace(cell, all)
  const fromTop = place === VerticalAlign.TOP ? topOf(first) - 0.25 * first.size - cell.top : 0
  const fromBottom = place === VerticalAlign.BOTTOM && end === all.at(-1) ? roomBelow(end, cell) - 0.25 * end.size : 0
  return {
    above: Math.max(0, last ? stepBetween(last, first) - 1.35 * first.size : fromTop),
    below: Math.max(0, fromBottom),
  }
}

/** Where texts begin that stand apart on a line, or where it ends at the border of its cell. */
function tabStopsOf(cell: Cell, line: Line, margin: number): IParagraphOptions['tabStops'] {
  const apart = line.words.filter((_, at) => isApart(line, at))
  const isAtRight = cell.right - line.right < 0.15 * (cell.right - cell.left)
  return apart.map(({ x }, at) =>
    isAtRight && at === apart.length - 1
      ? { type: TabStopType.RIGHT, position: twips(line.right - cell.left - margin) }
      : { type: TabStopType.LEFT, position: twips(x - cell.left - margin) },
  )
}

function optionsOf(
  cell: Cell,
  lines: readonly Line[],
  { padding, margin, width, tightness, flush, above, below, usualStep }: Layout & Place,
): IParagraphOptions {
  const [first, second] = lines
  // An empty line may be higher than its row.
  if (!first)
    return { spacing: { line: extent(Math.min(12, cell.bottom - cell.top - 1)), lineRule: LineRuleType.EXACT } }
  const { size } = first
  const step = second ? second.y - first.y : Math.min(1.3 * size, usualStep, Math.max(size, cell.bottom - cell.top - 1))
  const before = Math.min(...lines.map((line) => line.left)) - cell.left
  const behind = cell.right - Math.max(...lines.map((line) => line.right))
  const isRagged = lines.some((line) => line.right < cell.right - behind - 1)
  const firstLine = lines.slice(1).every((line) => line.left < cell.left + before + 1) ? firstIndent(first, second) : 0
  const isFlush =
    // A title above them may have its own place.
    Math.abs(cell.left + before - (flush?.left ?? Number.NaN)) < size ||
    firstLine > 0 ||
    (isRagged && lines.every((line) => line.left < cell.left + before + 1))
  // The widest line may leave no room, but the others have it on both sides.
  const isRoomy = before > padding + 1 || (lines.length > 1 && lines.every((line) => isInMiddle(line, first)))
  const tabStops = lines.flatMap((line) => tabStopsOf(cell, line, margin) ?? [])
  const { right: end = Number.NaN, middle, most = width } = flush ?? {}
  // Texts with one middle are in the middle, wherever their column has its borders.
  const aside = middle === undefined || cell.columns > 1 ? Number.NaN : 2 * middle - cell.left - cell.right
  const isWithOthers =
    tabStops.length === 0 &&
    Math.abs(before - behind - aside) < 4 &&
    Math.abs(aside) < 0.5 * (cell.right - cell.left) &&
    lines.every((line) => isInMiddle(line, first))
  const isAtEnd = tabStops.length === 0 && lines.every(({ right }) => Math.abs(right - end) < 1)
  const isCentred =
    isWithOthers ||
    (tabStops.length === 0 &&
      !isFlush &&
      !isAtEnd &&
      isRoomy &&
      Math.abs(before - behind) < Math.max(2, 0.1 * (before + behind)))
  const isRight = tabStops.length === 0 && (isAtEnd || (!isFlush && before > behind + 2 && behind < padding + size))
  return {
    children: runsOf(lines),
    alignment: isCentred ? AlignmentType.CENTER : isRight ? AlignmentType.RIGHT : AlignmentType.LEFT,
    ...(!isCentred &&
      !isRight &&
      (before > padding + size || firstLine > 0) && {
        indent: { left: twips(Math.max(0, before - margin)), firstLine: twips(firstLine) || undefined },
      }),
    ...(isWithOthers &&
      Math.abs(aside) > 2 && {
        indent: { [aside > 0 ? 'left' : 'right']: extent(Math.min(Math.abs(aside), width - most - 2 * margin)) },
      }),
    ...(isAtEnd && { indent: { right: extent(Math.min(behind - margin, width - most - 2 * margin)) } }),
    ...(tabStops.length > 0 && { tabStops }),
    spacing: {
      line: twips(tightness * step),
      lineRule: lineRuleOf(lines),
      ...(above > size / 4 && { before: twips(tightness * above) }),
      ...(below > size / 4 && { after: twips(tightness * below) }),
    },
    // The gaps between Chinese and other characters that Word adds would need a line more.
    autoSpaceEastAsianText: false,
    autoSpaceLatinAndEastAsianText: false,
  }
}
