import {
  AlignmentType,
  BorderStyle,
  HeightRule,
  HorizontalPositionRelativeFrom,
  ImageRun,
  type IParagraphOptions,
  LineRuleType,
  ShadingType,
  TableCell,
  TableLayoutType,
  TableRow,
  TabStopType,
  TextDirection,
  TextWrappingType,
  VerticalAlign,
  VerticalPositionRelativeFrom,
  WidthType,
  Paragraph as WordParagraph,
  Table as WordTable,
} from 'docx'
import { type Area, twips } from '../measures'
import { isApart, isInMiddle, isRow, type Line, linesOf, widthOfFirstWord } from '../paragraphs'
import { paragraphWith } from '../sums/formula_run'
import { lineRuleOf, runsOf } from '../text_options'
import type { Words } from '../words'
import type { Look } from './cell_looks'
import { roomFor, usualMargin, withRoom } from './cell_room'
import { type Cell, grouped } from './cells'
import { pictureOfCross } from './crosses'
import { isCutNumber, withWholeNumber } from './cut_numbers'
import type { Stroke } from './drawn_lines'
import type { Table } from './table'
import { type Direction, directionOf, level } from './turned_cells'

/** A table as Word has it, of the same size. Where the page is too full, its rows are tighter. */
export function wordTable(table: Table, words: readonly Words[], area: Area, tightness: number): WordTable {
  const texts = grouped(words, ({ cell }) => cell)
  const read = table.cells.map((cell) => contentOf(cell, texts.get(cell) ?? []))
  const padding = paddingOf(read)
  const contents = new Map(
    table.cells.map((cell, at) => [cell, withParagraphs(read[at] ?? contentOf(cell, []), padding)]),
  )
  const all = [...contents.values()]
  const leftColumns = leftColumnsOf(all)
  const stroke = strokeOfAll([...table.looks.values()])
  const margin = usualMargin(roomsOf(all))
  const xs = withRoom(table.xs, needsOf(all), area.right - table.right)
  const [{ left, top, right, bottom }] = table.cells as [Cell]
  const cross = table.cross && pictureOfCross(table.cross, right - left, bottom - top)
  const rowsOfCells = grouped(table.cells, ({ row }) => row)
  const rows = table.ys.slice(0, -1).map((top, row) => {
    const height = twips(tightness * ((table.ys[row + 1] ?? top) - top))
    const cells = (rowsOfCells.get(row) ?? []).sort((a, b) => a.column - b.column)
    return new TableRow({
      height: { value: height, rule: HeightRule.ATLEAST },
      // A frame may be as high as a page.
      cantSplit: table.xs.length > 2,
      ...(row < (table.titles ?? 0) && { tableHeader: true }),
      children: cells.map((cell) => {
        const isLeft = leftColumns.has(cell.column)
        const width = (xs[cell.column + cell.columns] ?? cell.right) - (xs[cell.column] ?? cell.left)
        const inner = table.inner.filter(({ home }) => home === cell)
        return wordCell(
          contents.get(cell) ?? withParagraphs(contentOf(cell, []), padding),
          { padding, margin, width, tightness, isLeft, hasBorders: !stroke },
          { ...table.looks.get(cell), cross },
          inner.map((other) => {
            const place = { ...other, left: cell.left + margin, right: cell.right - margin }
            return { top: other.top, table: () => wordTable(other, words, place, tightness) }
          }),
        )
      }),
    })
  })
  const widths = xs.slice(1).map((x, at) => twips(x - (xs[at] ?? 0)))
  return new WordTable({
    rows,
    columnWidths: widths,
    width: { size: twips((xs.at(-1) ?? table.right) - table.left), type: WidthType.DXA },
    indent: { size: twips(table.left - area.left), type: WidthType.DXA },
    layout: TableLayoutType.FIXED,
    borders: Object.fromEntries(sides.map((side) => [side, borderOf(stroke)])),
    margins: { left: twips(margin), right: twips(margin), top: 0, bottom: 0 },
  })
}

interface Content {
  /** Turned so that its lines are level. */
  readonly cell: Cell
  readonly lines: readonly Line[]
  readonly direction: Direction
}

function contentOf(cell: Cell, words: readonly Words[]): Content {
  const direction = directionOf(words)
  const [turned, texts] = level(cell, words, direction)
  return { cell: turned, lines: linesIn(texts), direction }
}

/** From above, and from the left in each line, in whatever order they were drawn. */
function linesIn(words: readonly Words[]): Line[] {
  const rows: [Words, ...Words[]][] = []
  for (const next of words.toSorted((a, b) => a.y - b.y)) {
    const row = rows.at(-1)
    if (row && next.y - row[0].y < Math.max(next.size, row[0].size) / 2) row.push(next)
    else rows.push([next])
  }
  // Accents that were drawn before their letters stay there.
  const isInOrder = (row: readonly Words[]) => row.every(({ x, size }, at) => x > (row[at - 1]?.x ?? 0) - size / 2)
  return linesOf(rows.flatMap((row) => (isInOrder(row) ? row : row.toSorted((a, b) => a.x - b.x))))
}

interface FullContent extends Content {
  readonly paragraphs: readonly (readonly Line[])[]
  /** What its texts need in Word, and at most. */
  readonly least: number
  readonly most: number
}

function withParagraphs(content: Content, padding: number): FullContent {
  const paragraphs = paragraphsIn(content.cell, content.lines, padding).map(withWholeNumber)
  const rooms = paragraphs.flat().map(roomFor)
  const isWrapped = paragraphs.some(({ length }) => length > 1)
  const most = Math.max(isWrapped ? content.cell.right - content.cell.left : 0, ...rooms.map(([, most]) => most))
  return { ...content, paragraphs, least: Math.max(0, ...rooms.map(([least]) => least)), most }
}

/** The room that texts have beside them. */
function roomsOf(contents: readonly Content[]): number[] {
  return contents.flatMap(({ cell, lines }) =>
    lines.map(({ left, right }) => Math.min(left - cell.left, cell.right - right)),
  )
}

function paddingOf(contents: readonly Content[]): number {
  return Math.max(
    0.5,
    roomsOf(contents).reduce((least, room) => Math.min(least, room), 12),
  )
}

function needsOf(contents: readonly FullContent[]) {
  return contents.flatMap(({ cell, most, direction }) =>
    direction === 'level' && cell.columns === 1 ? [{ column: cell.column, most }] : [],
  )
}

/** Where most texts begin at one place and end anywhere, the others do too, however wide they are. */
function leftColumnsOf(contents: readonly Content[]): ReadonlySet<number> {
  const texts = contents.filter(({ lines, direction }) => lines.length > 0 && direction === 'level')
  const columns = [...grouped(texts, ({ cell }) => cell.column)].filter(([, cells]) => {
    const lefts = cells.map(({ lines }) => Math.min(...lines.map(({ left }) => left)))
    const rights = cells.map(({ lines }) => Math.max(...lines.map(({ right }) => right)))
    const first = Math.min(...lefts)
    const isFlush = lefts.filter((left) => left < first + 1).length > 0.7 * cells.length
    const isCentred = cells.every(
      ({ cell }, at) => Math.abs((lefts[at] ?? 0) + (rights[at] ?? 0) - cell.left - cell.right) < 4,
    )
    return cells.length > 2 && isFlush && !isCentred && Math.max(...rights) - Math.min(...rights) > 3
  })
  return new Set(columns.map(([column]) => column))
}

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
  /** Its column is flush on the left. */
  readonly isLeft: boolean
  /** Its borders differ from those of other cells. */
  readonly hasBorders: boolean
}

/** Lies behind the whole cell, in whose middle the text stands. */
function crossRun(data: Buffer, { left, top, right, bottom }: Cell, lineHeight: number, margin: number): ImageRun {
  const emu = (points: number) => Math.round(12_700 * points)
  const [width, height] = [right - left, bottom - top]
  return new ImageRun({
    type: 'png',
    data,
    transformation: { width: (width * 96) / 72, height: (height * 96) / 72 },
    floating: {
      horizontalPosition: { relative: HorizontalPositionRelativeFrom.COLUMN, offset: emu(-margin) },
      verticalPosition: { relative: VerticalPositionRelativeFrom.PARAGRAPH, offset: emu((lineHeight - height) / 2) },
      wrap: { type: TextWrappingType.NONE },
      behindDocument: true,
      layoutInCell: true,
    },
  })
}

interface PlacedTable {
  readonly top: number
  readonly table: () => WordTable
}

/** Narrower letters are hard to read. */
const narrowest = 75

function wordCell(
  content: FullContent,
  layout: Layout,
  look: Look & { readonly cross?: Buffer },
  inner: readonly PlacedTable[] = [],
): TableCell {
  const { cell, lines, paragraphs, direction, least } = content
  const { ground, top, bottom, left, right } = look
  const isLevel = direction === 'level'
  const room = isLevel ? layout.width - least : 2 * layout.margin
  const margin = Math.max(0, Math.min(layout.margin, room / 2))
  const narrowed = room < 0 ? Math.max(narrowest, Math.floor((100 * layout.width) / least)) : undefined
  const withCross = ({ children = [], ...options }: IParagraphOptions) => ({
    ...options,
    children: look.cross
      ? [crossRun(look.cross, cell, Number(options.spacing?.line) / 20, margin), ...children]
      : children,
  })
  const texts = paragraphs.map((paragraph) => {
    const shown = narrowed ? paragraph.map((line) => narrow(line, narrowed)) : paragraph
    return {
      top: paragraph[0]?.y ?? 0,
      part: paragraphWith(withCross(optionsOf(cell, shown, { ...layout, above: roomAbove(cell, paragraph, lines) }))),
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
    width: { size: twips(layout.width), type: WidthType.DXA },
    ...((margin < layout.margin || above > 0) && {
      margins: { left: twips(margin), right: twips(margin), ...(above > 0 && { top: twips(above) }) },
    }),
    textDirection: directions[direction],
    ...(ground && { shading: { type: ShadingType.CLEAR, fill: ground } }),
    ...(layout.hasBorders && {
      borders: {
        ...(top && { top: borderOf(top) }),
        ...(bottom && { bottom: borderOf(bottom) }),
        ...(left && { left: borderOf(left) }),
        ...(right && { right: borderOf(right) }),
      },
    }),
    children: [...parts, ...(inner.length > 0 ? [new WordParagraph(thin)] : [])],
  })
}

/** Word wants a paragraph behind the last table of a cell, which is hardly seen. */
const thin = { spacing: { line: 20, lineRule: LineRuleType.EXACT } }

const sides = ['top', 'bottom', 'left', 'right', 'insideHorizontal', 'insideVertical'] as const

/** The line that all cells have on all sides: a report has a hundred thousand of them. */
function strokeOfAll(looks: readonly Look[]): Stroke | undefined {
  const strokes = looks.flatMap(({ top, bottom, left, right }) => [top, bottom, left, right])
  const [first] = strokes
  const isSame = (other: Stroke | undefined) => other?.thickness === first?.thickness && other?.colour === first?.colour
  return strokes.every(isSame) ? first : undefined
}

/** Word counts in eighths of a point. */
export function borderOf(stroke: Stroke | undefined) {
  if (!stroke) return { style: BorderStyle.NONE, size: 0 }
  const size = Math.max(2, Math.min(48, Math.round(8 * stroke.thickness)))
  return { style: BorderStyle.SINGLE, size, color: stroke.colour }
}

function verticalPlace({ top, bottom }: Cell, lines: readonly Line[]) {
  const [first, last] = [lines[0], lines.at(-1)]
  if (!first || !last) return VerticalAlign.TOP
  const [above, below] = [first.y - 0.85 * first.size - top, bottom - last.y - 0.15 * last.size]
  if (Math.abs(above - below) < Math.max(3, 0.3 * (above + below))) return VerticalAlign.CENTER
  return above > below ? VerticalAlign.BOTTOM : VerticalAlign.TOP
}

/** A line goes on with the one before it where its first word had no room there. */
function paragraphsIn(cell: Cell, lines: readonly Line[], padding: number): Line[][] {
  const paragraphs: Line[][] = []
  for (const line of lines) {
    const last = paragraphs.at(-1)?.at(-1)
    // What stands in columns isn't wrapped.
    const [all, width] = [cell.right - cell.left - 2 * padding, last ? last.right - last.left : 0]
    const isFull = all - width < widthOfFirstWord(line) + 0.2 * line.size
    // A short line before a long word may end there on purpose.
    if (last && !isRow(last) && isFull && width > 0.7 * all) paragraphs.at(-1)?.push(line)
    else paragraphs.push([line])
  }
  if (lines.length > 1 && isCutNumber(lines)) return [[...lines]]
  return paragraphs.length > 0 ? paragraphs : [[]]
}

function narrow(line: Line, narrowed: number): Line {
  return { ...line, words: line.words.map((words) => ({ ...words, narrowed })) as [Words, ...Words[]] }
}

/** The room above a paragraph: what stands at the top or in the middle of its cell has its place from there. */
function roomAbove(cell: Cell, lines: readonly Line[], all: readonly Line[]): number {
  const [first] = lines
  const last = first && all[all.indexOf(first) - 1]
  if (!first) return 0
  if (last) return Math.max(0, first.y - last.y - 1.35 * first.size)
  return verticalPlace(cell, all) === VerticalAlign.TOP ? Math.max(0, first.y - 1.1 * first.size - cell.top) : 0
}

/** Where texts begin that stand apart on a line, or where it ends at the border of its cell. */
function tabStopsOf(cell: Cell, line: Line, margin: number): IParagraphOptions['tabStops'] {
  const apart = line.words.filter((_, at) => isApart(line, at))
  const isAtRight = apart.length === 1 && cell.right - line.right < 0.15 * (cell.right - cell.left)
  if (isAtRight) return [{ type: TabStopType.RIGHT, position: twips(line.right - cell.left - margin) }]
  return apart.map(({ x }) => ({ type: TabStopType.LEFT, position: twips(x - cell.left - margin) }))
}

function optionsOf(
  cell: Cell,
  lines: readonly Line[],
  { padding, margin, tightness, isLeft, above }: Layout & { readonly above: number },
): IParagraphOptions {
  const [first, second] = lines
  // An empty line may be higher than its row.
  if (!first)
    return { spacing: { line: twips(Math.min(12, cell.bottom - cell.top - 1)), lineRule: LineRuleType.EXACT } }
  const { size } = first
  const step = second ? second.y - first.y : Math.min(1.3 * size, Math.max(size, cell.bottom - cell.top - 1))
  const before = Math.min(...lines.map((line) => line.left)) - cell.left
  const behind = cell.right - Math.max(...lines.map((line) => line.right))
  const isRagged = lines.some((line) => line.right < cell.right - behind - 1)
  const isFlush = isLeft || (isRagged && lines.every((line) => line.left < cell.left + before + 1))
  // The widest line may leave no room, but the others have it on both sides.
  const isRoomy = before > padding + 1 || (lines.length > 1 && lines.every((line) => isInMiddle(line, first)))
  const tabStops = lines.flatMap((line) => tabStopsOf(cell, line, margin) ?? [])
  const isCentred =
    tabStops.length === 0 && !isFlush && isRoomy && Math.abs(before - behind) < Math.max(2, 0.1 * (before + behind))
  const isRight = tabStops.length === 0 && !isFlush && before > behind + 2 && behind < padding + size
  return {
    children: runsOf(lines),
    alignment: isCentred ? AlignmentType.CENTER : isRight ? AlignmentType.RIGHT : AlignmentType.LEFT,
    ...(!isCentred && !isRight && before > padding + size && { indent: { left: twips(before - margin) } }),
    ...(tabStops.length > 0 && { tabStops }),
    spacing: {
      line: twips(tightness * step),
      lineRule: lineRuleOf(lines),
      ...(above > size / 4 && { before: twips(tightness * above) }),
    },
    // The gaps between Chinese and other characters that Word adds would need a line more.
    autoSpaceEastAsianText: false,
    autoSpaceLatinAndEastAsianText: false,
  }
}
