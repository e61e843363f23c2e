import { Column, Document, type FileChild, type ISectionOptions, Packer, PageOrientation, SectionType } from 'docx'
import { layerOf } from './backdrops/backdrop'
import type { Box } from './boxes'
import { type Part, partsOfPages } from './columns/parts'
import { pageBorders } from './drawings/page_frame'
import type { SeenPage } from './page_content'
import { isTable } from './paragraphs/flow'
import type { Line } from './paragraphs/lines'
import { withRunningTexts } from './paragraphs/running_texts'
import { withFlowingPages } from './writing/flowing_pages'
import { areMirrored, headersOf, runningParts } from './writing/headers'
import { withJoinedTables } from './writing/joined_tables'
import { aboveLine, extent, twips } from './writing/measures'
import { RunningColumns } from './writing/piece'
import { piecesOf } from './writing/pieces'
import { backdropRun } from './writing/placed_pictures'
import { fullest, placedPieces } from './writing/placed_pieces'
import { endOf } from './writing/text_options'

/** A Word document with the texts and pictures of each page where the page has them. Its texts flow when they are changed. */
export async function writeWord(pages: readonly SeenPage[]): Promise<Uint8Array> {
  const sections: [SeenPage, ...SeenPage[]][] = []
  for (const page of withRunningTexts(pages)) {
    const section = sections.at(-1)
    if (section && areAlike(section[0], page)) section.push(page)
    else sections.push([page])
  }
  // Without one of its own a section has the last one's.
  const hasHeaders = sections.some((section) => sharesBackdrop(section) || section.some(isRunThrough))
  const hasEven = sections.some(areMirrored)
  let next = 1
  const written = sections.flatMap((section) => {
    const numbered = section.findIndex(({ number }) => number !== undefined)
    const start = (section[numbered]?.number ?? next + numbered) - numbered
    const isNew = start !== next
    next = start + section.length
    return sectionsOf(section, { hasHeaders, hasEven, start, isNew })
  })
  return Packer.toBuffer(new Document({ sections: written, evenAndOddHeaderAndFooters: hasEven }))
}

const isRunThrough = ({ header, footer }: SeenPage) => (header ?? footer) !== undefined

/** Pages of one size, with the same frame and the same backdrop, or none. */
function areAlike(one: SeenPage, other: SeenPage): boolean {
  const { left, top, right, bottom } = { ...one.frame }
  const hasFrame = [left, top, right, bottom].every(
    (side, at) => side === [other.frame?.left, other.frame?.top, other.frame?.right, other.frame?.bottom][at],
  )
  const isSame = one.backdrop?.key === other.backdrop?.key
  return one.width === other.width && one.height === other.height && hasFrame && isSame
}

/** In their header, where Word shows it paler while the texts are changed. From a page it would cover other headers. */
function sharesBackdrop(pages: readonly SeenPage[]): boolean {
  return pages[0]?.backdrop !== undefined && (pages.length > 1 || isRunThrough(pages[0]))
}

interface Around {
  readonly hasHeaders: boolean
  readonly hasEven: boolean
  /** The number of the first page, and whether it doesn't follow the last one's. */
  readonly start: number
  readonly isNew: boolean
}

function sectionsOf(pages: readonly [SeenPage, ...SeenPage[]], around: Around) {
  const { width, height, backdrop } = pages[0]
  const isShared = sharesBackdrop(pages)
  const behind = () => backdrop?.pictures.map((picture) => backdropRun(picture, layerOf(picture, pages[0]))) ?? []
  const read = partsOfPages(pages)
  const whole = areaOf(pages[0], [...pages.slice(0, 3).map(runningParts), ...read].flat())
  const { pages: flowing, room: taken } = withFlowingPages(withJoinedTables(read, height), height)
  const { top, bottom } = taken ?? areaOf(pages.at(-1) ?? pages[0], read.flat())
  const area = { ...whole, top, bottom }
  // Below full pages there is more room for longer texts where the footer gives way to them.
  const lowest = placesOf(read.flat()).reduce((most, place) => Math.max(most, place.bottom), top)
  const lowestFooter = { start: top + (lowest - top) / fullest, end: height - leastMargin }
  const headers = headersOf(pages, { ...around, lowestFooter }, area, isShared ? behind : () => [])
  const format = formatOf(pages, area, headers)
  const pageNumbers = around.isNew ? { start: around.start } : undefined
  const properties = { page: { ...format, pageNumbers }, ...(headers.isTitled && { titlePage: true }) }
  let children: FileChild[] = []
  const sections: ISectionOptions[] = [{ properties, ...(around.hasHeaders && headers.options), children }]
  const type = SectionType.CONTINUOUS
  flowing.forEach(({ parts, top }, at, all) => {
    const room = headers.roomOn(pages[at] ?? pages[0])
    const { pieces, floating } = piecesOf(parts, room, pages[0])
    const isLast = at === read.length - 1
    if (top !== undefined && pieces.length + floating.length === 0 && !isLast) return
    const place = {
      area: { ...room, top: top ?? room.top },
      isNext: at > 0 && top === undefined,
      isFlowing: top !== undefined,
      isLast,
      // What has no room there goes on with its table.
      ...(all[at + 1]?.top !== undefined && { tightness: 1 }),
    }
    for (const child of placedPieces(pieces, isShared || at > 0 ? floating : [...behind(), ...floating], place)) {
      if (child instanceof RunningColumns) {
        const { columns, texts, isParted } = child
        const ends = {
          left: extent(columns[0]?.left ?? area.left),
          right: extent(width - (columns.at(-1)?.right ?? area.right)),
        }
        const page = { ...format, margin: { ...format.margin, ...ends } }
        sections.push({
          properties: { type, page, column: { ...columnsInWord(columns), separate: isParted } },
          children: texts,
        })
        children = []
        sections.push({ properties: { type, page: format }, children })
      } else children.push(child)
    }
  })
  return sections
}

/** In points: no printer wants more at the border of the paper. */
const leastMargin = 24

/** The size of the pages, and the room around their texts. */
function formatOf(pages: readonly [SeenPage, ...SeenPage[]], area: Box, headers: ReturnType<typeof headersOf>) {
  const { width, height, frame } = pages[0]
  // Word moves the texts of pages that have less room away from their headers and footers.
  const rooms = pages.slice(0, 2).map(headers.roomOn)
  const isLying = width > height
  const size = {
    width: twips(isLying ? height : width),
    height: twips(isLying ? width : height),
    orientation: isLying ? PageOrientation.LANDSCAPE : PageOrientation.PORTRAIT,
  }
  const margin = {
    left: twips(area.left),
    top: twips(Math.min(...rooms.map((room) => room.top))),
    right: twips(width - area.right),
    bottom: twips(height - Math.max(...rooms.map((room) => room.bottom))),
    header: extent(headers.margin.header),
    footer: extent(headers.margin.footer),
  }
  return { size, margin, ...(frame && { borders: pageBorders(frame, area, pages[0]) }) }
}

function columnsInWord(columns: RunningColumns['columns']) {
  const children = columns.map(({ left, right }, at) => {
    const next = columns[at + 1]
    return new Column({ width: extent(right - left), ...(next && { space: extent(next.left - right) }) })
  })
  return { count: columns.length, equalWidth: false, children }
}

function placesOf(parts: readonly Part[], hasHeader = false): Box[] {
  return parts.flatMap((part): readonly Box[] => {
    if ('region' in part) return [part.region]
    return part.flow.flatMap((piece) =>
      isTable(piece) ? [piece] : piece.lines.map((line) => placeOfLine(line, hasHeader ? piece.lineHeight : line.size)),
    )
  })
}

function areaOf({ width, height, header }: SeenPage, parts: readonly Part[]): Box {
  const places = placesOf(parts, header !== undefined)
  // Thousands of pages have more lines than a function takes arguments.
  const margin = (usual: number, roomOf: (place: Box) => number) =>
    Math.max(
      0,
      places.reduce((least, place) => Math.min(least, roomOf(place)), usual),
    )
  // Pages that hold a single drawing may be small.
  const widest = Math.min(72, width / 4, height / 4)
  // A line that ran out over the border, as TeX has them, must not take all others along.
  const ends = places.map(({ right }) => right).sort((a, b) => b - a)
  const end = ends[Math.floor(ends.length / 20)] ?? 0
  return {
    left: margin(widest, ({ left }) => left),
    top: margin(widest, ({ top }) => top),
    right: Math.min(width, Math.max(width - widest, end)),
    bottom: height - margin(36, ({ bottom }) => (height - bottom) / 2),
  }
}

/** What has no room at the end of a page would get a page of its own. */
function placeOfLine(line: Line, lineHeight: number): Box {
  const { left, y, size, words } = line
  const { top = y, bottom = y } = words[0].panel ?? {}
  return {
    left,
    top: Math.min(y - Math.max(size, aboveLine * lineHeight), top),
    right: endOf(line),
    bottom: Math.max(y + size, bottom),
  }
}
