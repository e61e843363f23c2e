import { isBold } from '../../fonts/weights'
import { widthOfFirstWord } from '../../paragraphs/lines'
import { type Column, type Span, spanOf } from './columns'
import { type Piece, textOf } from './pieces'

/** Lines that belong together have one of these in common. */
const places: readonly ((text: Span) => number)[] = [
  ({ left }) => left,
  ({ right }) => right,
  ({ left, right }) => (left + right) / 2,
]

/** A text that may go on over several lines. */
export interface Block {
  readonly pieces: readonly [Piece, ...Piece[]]
  /** The heights of its first and its last line. */
  readonly top: number
  readonly bottom: number
}

/** Blocks side by side, from the left. */
export interface Row {
  readonly blocks: readonly Block[]
  readonly top: number
  readonly bottom: number
}

/** Puts lines together that were written one after the other, each below the last one. */
export function blocksOf(
  pieces: readonly Piece[],
  mayGoOn: (last: Piece, next: Piece) => boolean = () => true,
): Block[] {
  const blocks: Block[] = []
  for (const next of pieces) {
    const block = blocks.at(-1)
    const last = block?.pieces.at(-1)
    if (block && last && isBelow(last, next) && hasStep(block.pieces, next) && mayGoOn(last, next))
      blocks[blocks.length - 1] = { ...block, pieces: [...block.pieces, next], bottom: next.y }
    else blocks.push({ pieces: [next], top: next.y, bottom: next.y })
  }
  return blocks
}

function isBelow(last: Piece, next: Piece): boolean {
  const step = (next.y - last.y) / next.size
  const isAlike = Math.abs(next.size - last.size) < 0.1 * next.size && isHeading(last) === isHeading(next)
  return (
    next.order === last.order + 1 &&
    step > 0.5 &&
    step < 1.8 &&
    isAlike &&
    next.left < last.right &&
    next.right > last.left &&
    places.some((placeOf) => Math.abs(placeOf(last) - placeOf(next)) < 0.2 * next.size)
  )
}

/** A heading doesn't go on in the text below it. */
const isHeading = ({ words }: Piece) => words.every(isBold)

/** The lines of a text follow each other in equal steps: the next cell begins a little further down. */
function hasStep(pieces: readonly Piece[], next: Piece): boolean {
  const [first, second] = pieces
  const last = pieces.at(-1)
  return !first || !second || !last || Math.abs(next.y - last.y - second.y + first.y) < 0.05 * next.size
}

/** Texts side by side are a row, however many lines they have. */
export function rowsOf(blocks: readonly Block[]): Row[] {
  const rows: { blocks: Block[]; top: number; bottom: number }[] = []
  for (const block of blocks.toSorted((a, b) => a.top - b.top)) {
    const row = rows.at(-1)
    if (row && block.top < row.bottom + 0.4 * block.pieces[0].size) {
      row.blocks.push(block)
      row.bottom = Math.max(row.bottom, block.bottom)
    } else rows.push({ blocks: [block], top: block.top, bottom: block.bottom })
  }
  return rows.map((row) => ({ ...row, blocks: row.blocks.sort((a, b) => a.pieces[0].left - b.pieces[0].left) }))
}

export function piecesIn({ blocks }: Row): Piece[] {
  return blocks.flatMap(({ pieces }) => pieces)
}

/** The cells of a table with these columns: a text goes on where the next word had no room. */
export function cellsOfText(pieces: readonly Piece[], columns: readonly Column[]): Block[] {
  return blocksOf(pieces, (last, next) => {
    const [first, end] = spanOf(last, columns)
    const room = (columns[end]?.right ?? 0) - (columns[first]?.left ?? 0) - (last.right - last.left)
    const [nextFirst, nextEnd] = spanOf(next, columns)
    const isWrapped = room < widthOfFirstWord(next) + 0.3 * next.size
    return first === nextFirst && end === nextEnd && isWrapped && !textOf(last).endsWith('：')
  })
}
