import { middleOf } from '@/core/middle_of'
import { isFixedWidth } from '../../paragraphs/lines'
import { piecesIn, type Row } from './blocks'
import { type Piece, textOf } from './pieces'

/**
 * The letters of code are of one width, also where its font has no name. The first row of a table may be its title, in
 * another font.
 */
export function isCode(rows: readonly Row[], all: readonly Piece[]): boolean {
  if (rows.filter(beginsWithName).length > 0.5 * rows.length) return false
  const pieces = rows.flatMap(piecesIn)
  const fixed = pieces.filter(({ words }) => isFixedWidth(words[0].font))
  if (fixed.length > 0.5 * pieces.length)
    return rows[0]?.blocks.some((block) => fixed.includes(block.pieces[0])) ?? false
  return haveEqualLetters(pieces) || areFiguresOfCode(pieces, all)
}

/** Units such as mmol/L have letters of one width too, but code has Chinese only behind its lines. */
const beginsWithName = ({ blocks }: Row) => /^\p{Script=Han}/u.test(textOf(blocks[0]?.pieces[0]).trim())

function haveEqualLetters(pieces: readonly Piece[]): boolean {
  const words = pieces.filter((piece) => /[a-z]{2}/i.test(textOf(piece)))
  const widths = widthsOf(words, /\d/g)
  const middle = middleOf(widths)
  return (
    widths.length > (words.length > pieces.length / 2 ? 2 : 3) &&
    widths.filter((width) => Math.abs(width - middle) < 0.02 * middle).length > 0.7 * widths.length
  )
}

/** Figures are of one width in most fonts: the line above tells whether its letters are so too. */
function areFiguresOfCode(pieces: readonly Piece[], all: readonly Piece[]): boolean {
  const above = all[Math.min(...pieces.map(({ order }) => order)) - 1]
  if (!above || [above, ...pieces].some((piece) => !/^[ -~]+$/.test(textOf(piece)))) return false
  const widths = widthsOf([above, ...pieces], /\d+/g)
  return widths.length > 1 && Math.max(...widths) < 1.005 * Math.min(...widths)
}

/** How wide the letters are, in heights of the text, once for texts that differ in their figures only. */
function widthsOf(pieces: readonly Piece[], figures: RegExp): number[] {
  const kinds = new Map(pieces.map((piece) => [textOf(piece).replace(figures, '0'), piece]))
  return [...kinds.values()].map((piece) => (piece.right - piece.left) / textOf(piece).length / piece.size)
}
