import {
  Document,
  type FileChild,
  HorizontalPositionRelativeFrom,
  ImageRun,
  type IParagraphOptions,
  LineRuleType,
  Packer,
  PageOrientation,
  TextWrappingType,
  VerticalPositionRelativeFrom,
  Paragraph as WordParagraph,
} from 'docx'
import { columnStarts } from './column_starts'
import { dividerOptions, placeOfDivider } from './dividers'
import { flowOf, isTable } from './flow'
import { LaterPart } from './later_part'
import { type Area, twips } from './measures'
import type { PlacedPicture, SeenPage } from './page_content'
import { pageBorders } from './page_frame'
import { roomAround } from './panels/panel_options'
import type { Line, Paragraph } from './paragraphs'
import type { Table } from './tables/table'
import { wordTable } from './tables/write_table'
import { endOf, textOptions } from './text_options'
import type { Words } from './words'

/** What stands in a page's flow of texts, and the room that it takes there. */
interface Piece {
  readonly top: number
  readonly height: number
  /** Its height once its lines are as wide as the page allows, where these stood in a column. */
  readonly flowing?: number
  readonly options: () => IParagraphOptions
  /** Follows the paragraph. */
  readonly table?: (tightness: number) => ReturnType<typeof wordTable>
}

/** How much of a page may be full. In another font a text may need a line more, which would get a page of its own. */
const fullest = 0.95

/** A Word document with the texts and pictures of each page where the page has them. Its texts flow when they are changed. */
export async function writeWord(pages: readonly SeenPage[]): Promise<Uint8Array> {
  const sections: [SeenPage, ...SeenPage[]][] = []
  for (const page of pages) {
    const section = sections.at(-1)
    if (section && areAlike(section[0], page)) section.push(page)
    else sections.push([page])
  }
  return Packer.toBuffer(new Document({ sections: sections.map(sectionOf) }))
}

/** Pages of one size, with the same frame or none. */
function areAlike(one: SeenPage, other: SeenPage): boolean {
  const { left, top, right, bottom } = { ...one.frame }
  const hasFrame = [left, top, right, bottom].every(
    (side, at) => side === [other.frame?.left, other.frame?.top, other.frame?.right, other.frame?.bottom][at],
  )
  return one.width === other.width && one.height === other.height && hasFrame
}

function sectionOf(pages: readonly [SeenPage, ...SeenPage[]]) {
  const { width, height, frame } = pages[0]
  const read = pages.map((page) => ({ ...page, flow: flowOf(page) }))
  const area = areaOf(
    pages[0],
    read.flatMap(({ flow }) => flow),
  )
  const isLying = width > height
  const size = {
    width: twips(isLying ? height : width),
    height: twips(isLying ? width : height),
    orientation: isLying ? PageOrientation.LANDSCAPE : PageOrientation.PORTRAIT,
  }
  const margin = {
    left: twips(area.left),
    top: twips(area.top),
    right: twips(width - area.right),
    bottom: twips(height - area.bottom),
    header: 0,
    footer: 0,
  }
  return {
    properties: { page: { size, margin, ...(frame && { borders: pageBorders(frame, area, pages[0]) }) } },
    children: read.flatMap(({ flow, words, pictures, dividers = [] }, at) => {
      const wrapOf = wrapAround(flow, width, height)
      const starts = columnStarts(flow, height)
      const pieces = flow.map((part) => {
        const column = { ...area, left: starts.get(part) ?? area.left }
        return isTable(part)
          ? pieceOfTable(part, words, column)
          : pieceOfText(part, column, width, area.right - area.left)
      })
      const placed = dividers.map((divider) => ({ divider, place: placeOfDivider(divider, flow) }))
      for (const { divider, place } of placed.sort((a, b) => b.place - a.place || b.divider.at - a.divider.at)) {
        const above = flow[place - 1]
        const column = { ...area, left: (above && starts.get(above)) ?? area.left }
        pieces.splice(place, 0, { top: divider.at, height: 1, options: () => dividerOptions(divider, column) })
      }
      for (const row of rowsOf(pictures.filter((picture) => wrapOf(picture) === undefined))) {
        const next = pieces.findIndex(({ top }) => top > row[0].y)
        pieces.splice(next < 0 ? pieces.length : next, 0, pieceOfPictures(row, area))
      }
      const floating = pictures.filter((picture) => wrapOf(picture) !== undefined)
      const runs = floating.map((picture) => pictureRun(picture, wrapOf(picture)))
      return pageOf(pieces, runs, area, at > 0, at === read.length - 1)
    }),
  }
}

function areaOf({ width, height }: SeenPage, flow: readonly (Paragraph | Table)[]): Area {
  const places = flow.flatMap((part): readonly Area[] => (isTable(part) ? [part] : part.lines.map(placeOfLine)))
  // Thousands of pages have more lines than a function takes arguments.
  const margin = (usual: number, roomOf: (place: Area) => number) =>
    Math.max(
      0,
      places.reduce((least, place) => Math.min(least, roomOf(place)), usual),
    )
  // A line that ran out over the border, as TeX has them, must not take all others along.
  const ends = places.map(({ right }) => right).sort((a, b) => b - a)
  const end = ends[Math.floor(ends.length / 20)] ?? 0
  return {
    left: margin(72, ({ left }) => left),
    top: margin(72, ({ top }) => top),
    right: Math.min(width, Math.max(width - 72, end)),
    bottom: height - margin(36, ({ bottom }) => (height - bottom) / 2),
  }
}

/** What has no room at the end of a page would get a page of its own. */
function placeOfLine(line: Line): Area {
  const { left, y, size, words } = line
  const { top = y, bottom = y } = words[0].panel ?? {}
  return { left, top: Math.min(y - size, top), right: endOf(line), bottom: Math.max(y + size, bottom) }
}

function pageOf(
  pieces: readonly Piece[],
  floating: readonly ImageRun[],
  area: Area,
  isNext: boolean,
  isLast: boolean,
): FileChild[] {
  const nothing: Piece = { top: area.top, height: 0, options: () => ({}) }
  const all = pieces.length > 0 ? pieces : [nothing]
  const { rooms, total } = roomsAbove(all, area)
  const placed = all.map(({ options, table }, at) => ({ before: rooms[at] ?? 0, options, table }))
  const room = (fullest * (area.bottom - area.top)) / total
  // Columns that stood side by side follow each other, and need more than a page.
  const tightness = room < 0.85 ? 1 : Math.min(1, room)
  return placed.flatMap(({ before, options, table }, at) => {
    const paragraph = () => {
      const { spacing: { line, ...spacing } = {}, children = [], ...others } = options()
      return new WordParagraph({
        ...others,
        children: [...(at === 0 ? floating : []), ...children],
        spacing: { ...spacing, line: line && Math.round(tightness * line), before: twips(tightness * before) },
        pageBreakBefore: isNext && at === 0,
      })
    }
    const isEnd = at === placed.length - 1
    // The last one of a section gets its properties from the library.
    if (!table) return [isEnd && isLast ? paragraph() : new LaterPart('w:p', paragraph)]
    const parts = [new LaterPart('w:p', paragraph), new LaterPart('w:tbl', () => table(tightness))]
    // Word wants a paragraph behind the last table.
    return isEnd ? [...parts, new WordParagraph(narrow)] : parts
  })
}

/** What begins so much higher than the piece before it stood in the next column. */
const leastStep = 50

/** The room above each piece, and the height of all. */
function roomsAbove(pieces: readonly Piece[], area: Area) {
  const isNextColumn = ({ top }: Piece, at: number) => top < (pieces[at - 1]?.top ?? 0) - leastStep
  let end = area.top
  if (!pieces.some(isNextColumn)) {
    const rooms = pieces.map(({ top, height }) => {
      const before = Math.max(0, top - end)
      end += before + height
      return before
    })
    return { rooms, total: end - area.top }
  }
  // Columns follow each other now: they share what the texts leave of the page.
  let lowest = end
  const rooms = pieces.map((piece, at) => {
    const { top, height } = piece
    const before = isNextColumn(piece, at) ? betweenColumns : Math.max(0, top - (top < lowest ? end : lowest))
    end = top + height
    lowest = Math.max(lowest, end)
    return before
  })
  const texts = pieces.reduce((sum, { height, flowing = height }) => sum + flowing, 0)
  const wanted = rooms.reduce((sum, before) => sum + before, 0)
  const share = Math.max(0, Math.min(1, (fullest * (area.bottom - area.top) - texts) / Math.max(1, wanted)))
  return { rooms: rooms.map((before) => share * before), total: texts + share * wanted }
}

const betweenColumns = 12

/** A paragraph that is hardly seen. */
const narrow: IParagraphOptions = { spacing: { line: 20, lineRule: LineRuleType.EXACT } }

/** Word has no room before tables, and joins those that follow each other: a narrow paragraph stands between them. */
function pieceOfTable(table: Table, words: readonly Words[], area: Area): Piece {
  return {
    top: table.top - 1,
    height: table.bottom - table.top + 1,
    options: () => narrow,
    table: (tightness) => wordTable(table, words, area, tightness),
  }
}

function pieceOfText(paragraph: Paragraph, area: Area, pageWidth: number, widest: number): Piece {
  const { lines, lineHeight } = paragraph
  const [above, below] = roomAround(paragraph)
  // Word sets a line of text into the lower part of its height.
  const top = lines[0].y - 0.8 * lineHeight - above
  const width = lines.reduce((sum, { left, right }) => sum + right - left, 0)
  const indent = Math.min(...lines.map(({ left }) => left)) - area.left
  const flowing = lineHeight * Math.max(1, Math.ceil(width / (widest - indent)))
  const options = () => textOptions(paragraph, area, pageWidth)
  const around = above + below
  return { top, height: lines.length * lineHeight + around, flowing: flowing + around, options }
}

/** Pictures that stand side by side. */
function rowsOf(pictures: readonly PlacedPicture[]): [PlacedPicture, ...PlacedPicture[]][] {
  const rows: [PlacedPicture, ...PlacedPicture[]][] = []
  for (const picture of pictures.toSorted((a, b) => a.y - b.y)) {
    const row = rows.at(-1)
    if (row && picture.y < row[0].y + row[0].height / 2) row.push(picture)
    else rows.push([picture])
  }
  return rows
}

function pieceOfPictures(row: readonly [PlacedPicture, ...PlacedPicture[]], area: Area): Piece {
  const inOrder = row.toSorted((a, b) => a.x - b.x)
  const left = Math.max(0, Math.min(...row.map(({ x }) => x)) - area.left)
  return {
    top: row[0].y,
    height: Math.max(...row.map(({ height }) => height)),
    options: () => ({ indent: { left: twips(left) }, children: inOrder.map((picture) => pictureRun(picture)) }),
  }
}

type Wrap = (typeof TextWrappingType)[keyof typeof TextWrappingType]

/** Pictures under or beside words stay at their places, as do large ones. Others stand between paragraphs. */
function wrapAround(flow: readonly (Paragraph | Table)[], pageWidth: number, pageHeight: number) {
  const tables = flow.filter(isTable)
  const lines = flow.flatMap((part) => (isTable(part) ? [] : part.lines))
  // Columns that follow each other leave their places, and their pictures go with them.
  const hasColumns = lines.some(({ y }, at) => y < (lines[at - 1]?.y ?? 0) - pageHeight / 4)
  return ({ x, y, width, height }: PlacedPicture): Wrap | undefined => {
    if (width * height > 0.6 * pageWidth * pageHeight) return TextWrappingType.NONE
    if (tables.some((table) => x < table.right && x + width > table.left && y < table.bottom && y + height > table.top))
      return TextWrappingType.NONE
    if (hasColumns) return undefined
    const beside = lines.filter((line) => line.y - 0.3 * line.size > y && line.y - 0.3 * line.size < y + height)
    const isUnder = beside.some(({ left, right }) => left < x + width && right > x)
    if (isUnder) return TextWrappingType.NONE
    return beside.length > 0 ? TextWrappingType.SQUARE : undefined
  }
}

/** A picture in the text, or at its place on the page with the text around or over it. */
function pictureRun({ type, data, x, y, width, height }: PlacedPicture, wrap?: Wrap): ImageRun {
  const emu = (points: number) => Math.round(12_700 * points)
  return new ImageRun({
    type,
    data,
    // In pixels, of which 96 make an inch.
    transformation: { width: (width * 96) / 72, height: (height * 96) / 72 },
    ...(wrap !== undefined && {
      floating: {
        horizontalPosition: { relative: HorizontalPositionRelativeFrom.PAGE, offset: emu(x) },
        verticalPosition: { relative: VerticalPositionRelativeFrom.PAGE, offset: emu(y) },
        wrap: { type: wrap },
        behindDocument: wrap === TextWrappingType.NONE,
      },
    }),
  })
}
