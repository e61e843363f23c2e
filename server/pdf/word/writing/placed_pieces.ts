import { type FileChild, type ImageRun, Paragraph } from 'docx'
import { type Box, boxAround } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import { paragraphWith } from '../sums/formula_run'
import { LaterPart } from './later_part'
import { twips } from './measures'
import { narrow, type Piece, unseen } from './piece'
import { runOverTexts } from './placed_pictures'

/** How much of a page may be full. In another font a text may need a line more, which would get a page of its own. */
export const fullest = 0.95
/** Lines that are closer can't be read. */
const tightest = 0.85

interface Place {
  readonly area: Box
  /** Beginning a page. */
  readonly isNext?: boolean
  /** Going on behind the texts of the page before, where its first ones may stand when these get shorter. */
  readonly isFlowing?: boolean
  /** The last one of a section gets its properties from the library, and those of cells are looked at by it. */
  readonly isLast?: boolean
  /** That of the page around it; none for a page. */
  readonly tightness?: number
}

/** Puts the pieces of a page, or of a cell, below each other, with the room between them that they had. */
export function placedPieces(pieces: readonly Piece[], floating: readonly ImageRun[], place: Place): FileChild[] {
  const { area, isNext = false, isFlowing = false, isLast = false } = place
  const nothing: Piece = {
    top: area.top,
    height: 0,
    options: () => (place.tightness ? narrow : { children: [unseen()] }),
  }
  const all = pieces.length > 0 ? pieces : [nothing]
  const { rooms: wanted, total } = roomsAbove(all, area)
  const spare = all.reduce((sum, piece) => sum + (piece.spare ?? 0), 0)
  const end = (isOnOwnGround(all) ? 1 : fullest) * (area.bottom - area.top)
  const filled = filledRooms(all, wanted)
  const free = wanted.map((room, at) => Math.max(0, room - (filled[at] ?? 0)))
  const rooms = place.tightness ? wanted : lessOf(free, total - spare - end).map((room, at) => room + (filled[at] ?? 0))
  const room = end / (total - spare - sumOf(wanted) + sumOf(rooms))
  // Columns that follow each other need more than a page.
  const tightness = place.tightness ?? (room < tightest ? (all.some(isNextColumn) ? 1 : tightest) : Math.min(1, room))
  const holder = isFlowing ? Math.floor(all.length / 2) : 0
  return all.flatMap((piece, at): FileChild[] => {
    const { options, table, running, drawn = [] } = piece
    const room = tightness * (rooms[at] ?? 0)
    // Programs differ in where a paragraph begins that has room above it: this one has none.
    const hasAnchor = drawn.length > 0 && room > 1
    const runs = drawn.map((picture) => {
      const down = tightness * (picture.y - piece.top + (rooms[at] ?? 0))
      return runOverTexts({ ...picture, y: down }, area.left, 0, picture.isBehind)
    })
    const paragraph = () => {
      const { spacing: { line, ...spacing } = {}, children = [], ...others } = options(tightness)
      return paragraphWith({
        ...others,
        children: [...(at === holder ? floating : []), ...(hasAnchor ? [] : runs), ...children],
        spacing: {
          ...spacing,
          line: line && Math.round(tightness * line),
          before: twips(hasAnchor ? room - 1 : room),
        },
        pageBreakBefore: isNext && at === 0 && !hasAnchor,
      })
    }
    const anchor = () => new Paragraph({ ...narrow, children: runs, pageBreakBefore: isNext && at === 0 })
    const start = hasAnchor ? [new LaterPart('w:p', anchor)] : []
    const isEnd = at === all.length - 1
    // A document doesn't end with a section of columns. Before a new page, LibreOffice would give the paragraph its own.
    const last = isEnd && isLast ? [new Paragraph(narrow)] : []
    if (running) return [...start, paragraph(), running(tightness), ...last]
    if (!table) return [...start, isEnd && isLast ? paragraph() : new LaterPart('w:p', paragraph)]
    const parts = [...start, new LaterPart('w:p', paragraph), new LaterPart('w:tbl', () => table(tightness))]
    // Word wants a paragraph behind the last table.
    return isEnd ? [...parts, new Paragraph(narrow)] : parts
  })
}

/** A pale line in a dark band at the end of a page couldn't be read above this. */
function isOnOwnGround(pieces: readonly Piece[]): boolean {
  const [before, last] = pieces.slice(-2).map(({ ground }) => ground)
  return before !== undefined && last !== undefined && before !== last
}

const sumOf = (rooms: readonly number[]) => rooms.reduce((sum, room) => sum + room, 0)

/** Where a page is too full, the room between its texts gives way first, and the largest most, as that above a footer. */
function lessOf(rooms: readonly number[], excess: number): readonly number[] {
  let left = excess
  let highest = Math.max(...rooms)
  for (const [at, next] of [...rooms.toSorted((a, b) => b - a), 0].entries()) {
    if (left <= 0 || highest <= leastRoom) break
    // So many are as high as the highest now.
    const step = at === 0 ? 0 : Math.min(highest - Math.max(next, leastRoom), left / at)
    highest -= step
    left -= step * at
  }
  return rooms.map((room) => Math.min(room, Math.max(highest, leastRoom)))
}

/** How much room above each piece is none, since a drawing stands there, such as a row of boxes to write in. */
function filledRooms(pieces: readonly Piece[], rooms: readonly number[]): number[] {
  const drawn = pieces.flatMap(({ drawn = [] }) => drawn.map(boxOfPicture))
  return pieces.map(({ top: end }, at) => {
    const room = rooms[at] ?? 0
    const own = drawn.filter(({ top, bottom }) => (top + bottom) / 2 > end - room && bottom < end + 1)
    if (own.length === 0) return 0
    const { top, bottom } = boxAround(own)
    // The text above may begin higher than it stood, and its drawings go with it.
    const before = pieces[at - 1]
    const below = before?.drawn?.length ? bottom - before.top - before.height : 0
    return Math.max(below, Math.min(room, bottom - top))
  })
}

/** Below it, texts look as if they belonged together. */
const leastRoom = 12

/** What begins so much higher than the piece before it stood in the next column. */
const leastStep = 50

function isNextColumn({ top }: Piece, at: number, pieces: readonly Piece[]): boolean {
  return top < (pieces[at - 1]?.top ?? 0) - leastStep
}

/** The room above each piece, and the height of all. */
function roomsAbove(pieces: readonly Piece[], area: Box) {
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
    const before = isNextColumn(piece, at, pieces) ? betweenColumns : Math.max(0, top - (top < lowest ? end : lowest))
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
