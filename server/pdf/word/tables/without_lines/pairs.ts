import { piecesIn, type Row } from './blocks'
import { isCode } from './code'
import { type Piece, textOf } from './pieces'

/** Texts with less room between them may be a number, a mark or a name with its text, in heights of the text. */
const leastRoom = 2
/** What is longer is no label. */
const longest = 15
const leastRows = 3

/** Forms and short lists have two texts in a row, each like those above and below it and with much room between them. */
export function pairsOf(rows: readonly Row[], texts: readonly Piece[]): (readonly Row[])[] {
  const groups: Row[][] = []
  for (const [at, row] of rows.entries()) {
    const group = groups.at(-1)
    const last = group?.at(-1)
    if (group && last && last === rows[at - 1] && goesOn(last, row)) group.push(row)
    else if (isPair(row)) groups.push([row])
  }
  return groups
    .map((group) => group.slice(0, group.findLastIndex(hasTwo) + 1))
    .filter((group) => group.filter(isPair).length >= leastRows && !isCode(group.filter(isPair), texts))
}

export function isPair({ blocks }: Row): boolean {
  const [label, text, ...others] = blocks.map(({ pieces }) => pieces[0])
  if (!label || !text || others.length > 0) return false
  const isLabel = widthOf(label) < longest && /\p{L}{2}/u.test(textOf(label)) && !isNumbered.test(textOf(label).trim())
  return isLabel && text.left - label.right > leastRoom * text.size
}

/** Lines of code, and books in a list. */
const isNumbered = /^(\d+ |\[.*\]$)/

const widthOf = ({ left, right, size }: Piece) => (right - left) / size

const hasTwo = ({ blocks }: Row) => blocks.length === 2

/** The longest label has the least room behind it, but its text stands below the others. */
function areAligned(last: Row, next: Row): boolean {
  const [text, other] = [last, next].map(({ blocks }) => blocks[1]?.pieces[0])
  return text !== undefined && other !== undefined && Math.abs(text.left - other.left) < 0.1 * text.size
}

function goesOn(last: Row, next: Row): boolean {
  const [first, label] = [last, next].map((row) => piecesIn(row)[0])
  // A heading is larger.
  if (!first || !label || label.size > 1.15 * first.size) return false
  const isClose = next.top - last.bottom < 3.5 * label.size && Math.abs(first.left - label.left) < 0.1 * label.size
  if (next.blocks.length === 1) return isClose && widthOf(label) < longest
  return isClose && (isPair(next) || (hasTwo(next) && areAligned(last, next)))
}
