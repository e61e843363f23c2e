import type { Row } from './blocks'
import type { Span } from './columns'
import type { Piece } from './pieces'

/** Programs round the places of texts a little, in heights of the text. */
const nearest = 0.04

/** Numbers and titles are shorter. */
const longest = 100

const places: readonly ((text: Span) => number)[] = [
  ({ left }) => left,
  // Lines of a text end at one place too.
  ({ left, right }) => (right - left < longest ? right : Number.NaN),
  ({ left, right }) => (left + right) / 2,
]

/**
 * The texts of a column begin, end or have their middle at one place: only those of a table do. Tells how many of some rows'
 * texts stand so among those of all.
 */
export function alignedShare(rows: readonly Row[], all: readonly Row[]): number {
  const around = all.flatMap(textsOf)
  const known = places.map((placeOf) => ({ placeOf, found: Float64Array.from(around, placeOf).sort() }))
  // One of them is the text itself.
  const isAligned = (text: Piece) =>
    known.some(({ placeOf, found }) => isTwice(found, placeOf(text), nearest * text.size))
  const texts = rows.flatMap(textsOf)
  return texts.filter(isAligned).length / texts.length
}

const textsOf = ({ blocks }: Row): Piece[] => blocks.map(({ pieces }) => pieces[0])

function isTwice(sorted: Float64Array, place: number, room: number): boolean {
  let [low, high] = [0, sorted.length]
  while (low < high) {
    const middle = (low + high) >> 1
    if ((sorted[middle] ?? 0) < place - room) low = middle + 1
    else high = middle
  }
  return (sorted[low + 1] ?? Number.POSITIVE_INFINITY) <= place + room
}
