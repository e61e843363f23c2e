import { middleOf } from '@/core/middle_of'
import { widthOfFirstWord } from '../../paragraphs/lines'
import { isBlank } from '../../texts/typed_words'
import { piecesIn, type Row } from './blocks'
import type { Column } from './columns'
import { type Piece, textOf } from './pieces'

/** Whether rows of texts are anything else than a table: texts in columns, code, formulas or a list of contents. */
export function isOtherText(rows: readonly Row[], full: readonly Row[], columns: readonly Column[]): boolean {
  const pieces = rows.flatMap(piecesIn)
  const share = (isSo: (piece: Piece) => boolean) => pieces.filter(isSo).length / pieces.length
  const usual = middleOf(pieces.map(({ size }) => size))
  return (
    // Questions with their answers below them.
    rows.filter(hasOneText).length > 0.3 * rows.length ||
    areColumns(full) ||
    // Exercises, and names where a contract is signed, with lines to write on behind them.
    share((piece) => isBlank(piece.words.at(-1) ?? piece.words[0])) > 0.4 ||
    hasHalves(pieces, columns) ||
    // Questions with room for an answer, and what one may choose.
    share((piece) => /^([（(]\s*[)）]?|[)）]|[A-H][.．、].+)$/.test(textOf(piece).trim())) > 0.4 ||
    // The pages of an index.
    share((piece) => /^\d+,$/.test(textOf(piece).trim())) > 0.4 ||
    flows(rows) ||
    isContents(rows) ||
    areFormulas(full) ||
    share(({ size }) => size < 0.85 * usual) >= 0.2
  )
}

/** It may have a number. */
function hasOneText({ blocks }: Row): boolean {
  return blocks.filter(({ pieces }) => !/^\d+[.、．]$/.test(textOf(pieces[0]).trim())).length === 1
}

/** Texts in columns are written one after the other, those of a table row by row. */
function areColumns(full: readonly Row[]): boolean {
  const pairs = full.flatMap(({ blocks }) => blocks.slice(1).map((next, at) => [blocks[at] ?? next, next] as const))
  const good = pairs.filter(([last, next]) => next.pieces[0].order === (last.pieces.at(-1)?.order ?? 0) + 1)
  return good.length < 0.6 * pairs.length
}

/** Lists of several columns that stand side by side: all of the left one was written first. */
function hasHalves(pieces: readonly Piece[], columns: readonly Column[]): boolean {
  return columns.slice(2, -1).some(({ left }) => {
    const [before, behind] = [true, false].map((isLeft) =>
      pieces.filter((piece) => piece.left < left - 1 === isLeft).map(({ order }) => order),
    )
    return Math.max(...(before ?? [])) < Math.min(...(behind ?? []))
  })
}

/** Lines with numbers beside them, and two texts side by side, go on from row to row. */
function flows(rows: readonly Row[]): boolean {
  const right = Math.max(...rows.flatMap(piecesIn).map((piece) => piece.right))
  const steps = rows.slice(1).map((row, at) => {
    const ends = (rows[at] ?? row).blocks.flatMap(({ pieces }) => (pieces.length > 1 ? [] : pieces[0]))
    return row.blocks.some(({ pieces: [next] }) => {
      const last = ends.find(({ left }) => Math.abs(left - next.left) < next.size)
      if (!last || textOf(last).length < 25) return false
      const end = Math.min(right, ...ends.flatMap(({ left }) => (left > last.right ? [left] : [])))
      return end - last.right < widthOfFirstWord(next) + next.size
    })
  })
  return steps.filter(Boolean).length > 0.4 * steps.length
}

/** Each line ends with the number of its page, often behind a row of points. */
function isContents(rows: readonly Row[]): boolean {
  if (rows.some((row) => piecesIn(row).some((piece) => /(\. ?){6}|…{2}/.test(textOf(piece))))) return true
  const ends = rows.flatMap(({ blocks }) => {
    const [end, ...others] = blocks.at(-1)?.pieces ?? []
    return others.length > 0 ? [] : (textOf(end).match(/(?<=^|\s)(?!x$)(\d+|[ivxl]+)$/i)?.[0] ?? [])
  })
  // The numbers of a table have a title.
  const [title, ...others] = rows
  const heading = textOf(title?.blocks.at(-1)?.pieces[0]).trim()
  if (others.some(({ blocks }) => blocks.length === title?.blocks.length) && /^(?![ivxlc]+$)\p{L}{2}/iu.test(heading))
    return false
  // Roman ones come first. A single x is a mark.
  const numbers = ends.map((end) => Number(end) || 0)
  const rising = numbers.filter((number, at) => at > 0 && number >= (numbers[at - 1] ?? 0))
  const hasTitles = rows.filter((row) => piecesIn(row).some((piece) => /\p{L}{3}|\p{Lo}{2}/u.test(textOf(piece))))
  return (
    ends.length > 0.7 * rows.length && rising.length > 0.9 * (ends.length - 1) && hasTitles.length > 0.7 * rows.length
  )
}

/** Their signs stand below each other, or their numbers at the end. */
function areFormulas(rows: readonly Row[]): boolean {
  const texts = rows.map((row) => piecesIn(row).map((piece) => textOf(piece).trim()))
  const withSign = texts.filter((row) => row.some((text) => /^([=<>≤≥≡≈≅≃:|&]+⇒?$|[←⇐])/.test(text)))
  const numbers = texts.flatMap((row) => row.at(-1)?.match(/^\([A-Z]?[\d.-]+[a-z]?\)$/)?.[0] ?? [])
  const areRising = numbers.every(
    (next, at) => at === 0 || next.localeCompare(numbers[at - 1] ?? '', 'en', { numeric: true }) > 0,
  )
  return withSign.length > 0.5 * rows.length || (numbers.length === rows.length && areRising)
}
