import type { Piece } from './pieces'

export interface Span {
  readonly left: number
  readonly right: number
}

/** Where the texts of a column begin and end. */
export interface Column extends Span {
  /** Where most of them stand: long ones may reach below the titles of the next column. */
  readonly core: Span
}

/** The columns in which texts stand below each other. Some, such as titles, reach over several. */
export function columnsOf(pieces: readonly Piece[], rows: number): Column[] {
  const columns = coveredBy(pieces, rows > 2 ? Math.max(1, Math.floor(rows / 8)) : 0).map(columnAt)
  const apart: Piece[] = []
  for (const piece of pieces) {
    const [first, last] = touchedBy(piece, columns) ?? []
    const column = first === undefined ? undefined : columns[first]
    if (!column) apart.push(piece)
    else if (first === last) {
      column.left = Math.min(column.left, piece.left)
      column.right = Math.max(column.right, piece.right)
    }
  }
  // A single text between two columns is their title.
  const [left, right] = [
    Math.min(...columns.map((column) => column.left)),
    Math.max(...columns.map((column) => column.right)),
  ]
  const isColumn = (span: Span) => {
    const own = apart.filter((piece) => touches(piece, span))
    return span.left > right || span.right < left || own.length > 1 || own.some(hasNeighbours)
  }
  // Unless these have titles of their own beside it: then its column is still empty.
  const hasNeighbours = (title: Piece) => {
    const level = pieces.filter((piece) => Math.abs(piece.y - title.y) < title.size / 2)
    const titled = level.flatMap((piece) => {
      const [first, last] = touchedBy(piece, columns) ?? []
      return first === last && first !== undefined ? [first] : []
    })
    return columns.slice(1).every((_, at) => titled.includes(at + 1))
  }
  return [...columns, ...coveredBy(apart, 0).filter(isColumn).map(columnAt)].sort((a, b) => a.left - b.left)
}

const columnAt = (core: Span) => ({ ...core, core })
const touches = (text: Span, { left, right }: Span) => text.left < right - 1 && text.right > left + 1

/** Where more than so many texts stand. */
function coveredBy(pieces: readonly Piece[], allowed: number): Span[] {
  const starts = Float64Array.from(pieces, ({ left }) => left).sort()
  const ends = Float64Array.from(pieces, ({ right }) => right).sort()
  const spans: Span[] = []
  let [begun, left] = [0, 0]
  for (const [ended, right] of ends.entries()) {
    for (; (starts[begun] ?? Number.POSITIVE_INFINITY) <= right; begun++)
      if (begun - ended === allowed) left = starts[begun] ?? 0
    if (begun - ended === allowed + 1) spans.push({ left, right })
  }
  return spans
}

/** Where a row has texts for each column, all know their own: titles may stand on the left of numbers on the right. */
export function withTitles(columns: readonly Column[], rows: readonly (readonly (readonly Span[])[])[]): Column[] {
  const whole = rows.filter((cells) => cells.length === columns.length)
  return columns.map((column, at) => {
    const texts = [column.core, ...whole.flatMap((cells) => cells[at] ?? [])]
    const core = {
      left: Math.min(...texts.map(({ left }) => left)),
      right: Math.max(...texts.map(({ right }) => right)),
    }
    const [last, next] = [columns[at - 1], columns[at + 1]]
    const isFree =
      core.left > (last?.right ?? Number.NEGATIVE_INFINITY) && core.right < (next?.left ?? Number.POSITIVE_INFINITY)
    return isFree ? { left: Math.min(column.left, core.left), right: Math.max(column.right, core.right), core } : column
  })
}

/** Puts together what stands on one line of a cell: blanks of narrow texts may be as wide as the room between columns. */
export function wholeTexts(pieces: readonly Piece[], columns: readonly Column[]): Piece[] {
  const texts: Piece[] = []
  let joined = 0
  for (const next of pieces.toSorted((a, b) => a.order - b.order)) {
    const last = texts.at(-1)
    const order = next.order - joined
    const [first, end] = spanOf(next, columns)
    const isSame = last && order === last.order + 1 && Math.abs(next.y - last.y) < next.size / 2
    if (
      isSame &&
      first === end &&
      next.left - last.right < next.size &&
      spanOf(last, columns).every((at) => at === first)
    ) {
      joined++
      texts[texts.length - 1] = { ...last, words: [...last.words, ...next.words], right: next.right }
    } else texts.push({ ...next, order })
  }
  return texts
}

/** The first and the last column that a text touches. */
export function touchedBy(text: Span, columns: readonly Column[]): readonly [first: number, last: number] | undefined {
  const first = columns.findIndex(({ core }) => touches(text, core))
  return first < 0 ? undefined : [first, columns.findLastIndex(({ core }) => touches(text, core))]
}

/** Between columns a text belongs to the nearest. */
export function spanOf(text: Span, columns: readonly Column[]): readonly [first: number, last: number] {
  const distances = columns.map(({ left, right }) => Math.max(left - text.right, text.left - right))
  const nearest = distances.indexOf(Math.min(...distances))
  return touchedBy(text, columns) ?? [nearest, nearest]
}
