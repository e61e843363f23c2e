import type { Line } from '../../paragraphs'
import type { Words } from '../../words'

/** Words that follow each other closely on one line. */
export interface Piece extends Line {
  /** When it was written, among the others of the page. */
  readonly order: number
}

/** Cells without lines between them leave at least so much room, in heights of the text. */
const leastGap = 0.6

/** The level texts of a page that may be cells. */
export function piecesOf(all: readonly Words[]): Piece[] {
  const pieces: [Words, ...Words[]][] = []
  for (const words of all) {
    const { text, cell, angle, down, up } = words
    if (!text.trim() || cell || angle || (down ?? up) !== undefined) continue
    const piece = pieces.at(-1)
    const last = piece?.at(-1)
    const size = Math.max(words.size, last?.size ?? 0)
    const gap = last ? words.x - last.x - last.width : 0
    if (piece && last && Math.abs(words.y - last.y) < size / 2 && Math.abs(gap) < leastGap * size) piece.push(words)
    else pieces.push([words])
  }
  return pieces.map((words, order) => ({
    words,
    left: Math.min(...words.map(({ x }) => x)),
    right: Math.max(...words.map(({ x, width }) => x + width)),
    y: words[0].y,
    size: Math.max(...words.map(({ size }) => size)),
    order,
  }))
}

export function textOf(piece: Piece | undefined): string {
  return piece?.words.map(({ text }) => text).join('') ?? ''
}
