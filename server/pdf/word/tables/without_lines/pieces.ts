import { isFixedWidth, type Line, textOf as textOfLine } from '../../paragraphs/lines'
import { isBlank } from '../../texts/typed_words'
import { cutAtGap, type Gap, type Words } from '../../words'
import { alignedTexts, leastGap, mayBeCell } from './aligned_texts'

/** Words that follow each other closely on one line. */
export interface Piece extends Line {
  /** When it was written, among the others of the page. */
  readonly order: number
}

interface Pieces {
  readonly pieces: readonly Piece[]
  /** What became of words that were several texts. */
  readonly partsOf: ReadonlyMap<Words, readonly Words[]>
}

/** The level texts of a page that may be cells. */
export function piecesOf(all: readonly Words[]): Pieces {
  const partsOf = new Map<Words, readonly Words[]>()
  const pieces: [Words, ...Words[]][] = []
  const cells = alignedTexts(all)
  const texts = all.filter(mayBeCell)
  let last: Words | undefined
  for (const [at, words] of texts.entries()) {
    const piece = pieces.at(-1)
    const size = Math.max(words.size, last?.size ?? 0)
    const gap = last ? words.x - last.x - last.width : 0
    const goesOn =
      last &&
      Math.abs(words.y - last.y) < size / 2 &&
      (Math.abs(gap) < leastGap * size ||
        (Math.abs(gap) < size && (endsSentence(last) || isJustified(texts, at))) ||
        (gap > 0 && isBlank(words)))
    const isOneText =
      last &&
      Math.abs(words.y - last.y) < size / 2 &&
      (isInText(last.text, words.text, gap / size) || isTyped(last, words, gap / size))
    const parts = cutAtGaps(words, cells)
    const [first, ...others] = parts
    partsOf.set(words, parts)
    if (piece && last && (isOneText || (goesOn && !cells.has(words)))) piece.push(first)
    else pieces.push([first])
    for (const next of others) pieces.push([next])
    last = words
  }
  return { pieces: pieces.map(pieceOf), partsOf }
}

function pieceOf(words: readonly [Words, ...Words[]], order: number): Piece {
  return {
    words,
    left: Math.min(...words.map(({ x }) => x)),
    right: Math.max(...words.map(({ x, width }) => x + width)),
    y: words[0].y,
    size: Math.max(...words.map(({ size }) => size)),
    order,
  }
}

/** The words of a line that was stretched have equal room between them. */
function isJustified(texts: readonly Words[], at: number): boolean {
  const [before, gap, behind] = [at - 1, at, at + 1].map((next) => {
    const [left, right] = [texts[next - 1], texts[next]]
    const areWords = left && right && left.y === right.y && [left, right].every(({ text }) => /\p{L}{2}/u.test(text))
    return areWords ? right.x - left.x - left.width : Number.NaN
  }) as [number, number, number]
  return Math.abs(before - gap) < 0.1 || Math.abs(behind - gap) < 0.1
}

/** Many texts leave more room behind a sentence. */
function endsSentence({ text }: Words): boolean {
  return /[\p{Ll})][.!?]$/u.test(text.trim())
}

function cutAtGaps(words: Words, cells: ReadonlySet<Words | Gap>): [Words, ...Words[]] {
  const { text, size } = words
  const gap = words.gaps?.findLast((gap) => {
    return cells.has(gap) && !isInText(text.slice(0, gap.at), text.slice(gap.at + 1), (gap.to - gap.from) / size)
  })
  if (!gap) return [words]
  const [first, last] = cutAtGap(words, gap)
  return [...cutAtGaps(first, cells), last]
}

/** A typewriter's blank is as wide as the least room between cells. */
function isTyped(last: Words, next: Words, room: number): boolean {
  return Math.abs(room - leastGap) < 0.02 && (isFixedWidth(last.font) || isFixedWidth(next.font))
}

function isInText(before: string, behind: string, room: number): boolean {
  return isSpread(before, behind, room) || isAnswer(before, behind)
}

/** Whether the room is for an answer in brackets. */
const isAnswer = (before: string, behind: string) => /[（(]\s*$/.test(before) && /^\s*[)）]/.test(behind)

/** In heights of the text: "账　　号：" is as wide as the labels below it. */
const widestSpread = 5

/** Whether the room is within a label of two characters. */
function isSpread(before: string, behind: string, room: number): boolean {
  return room < widestSpread && /(^|\s)\p{sc=Han}\s*$/u.test(before) && /^\s*\p{sc=Han}\s*[:：]/u.test(behind)
}

export function textOf(piece: Piece | undefined): string {
  return piece ? textOfLine(piece) : ''
}
