import type { Gap } from '../words'
import type { DrawnTexts } from './drawn_texts'

export interface Piece {
  readonly text: string
  readonly colour?: string
  readonly isBold?: true
  /** The same text lies over it. */
  readonly isShadow?: true
  /** Where it begins and ends, if it was found. */
  readonly left?: number
  readonly right?: number
  readonly gaps: readonly Gap[]
}

/** Texts may begin this far behind the last one: the reader leaves out some characters. */
const farthest = 200

/**
 * The reader tells a page's texts without their colours, and joins those that stand close to each other. What is drawn
 * comes in the same order, so that each text, when all are asked for one after the other, is found there and cut where its
 * colour changes, or where bold letters or shadows begin or end.
 */
export function colourReader({ characters, colours, lefts, rights, spaced, bold, shadows }: DrawnTexts) {
  let from = 0
  return (text: string, x: number): readonly Piece[] => {
    const wanted = text.replace(/\s/g, '')
    const behind = wanted ? characters.slice(from, from + farthest + wanted.length).indexOf(wanted) : -1
    if (behind < 0) return [{ text, gaps: [] }]
    const at = from + behind
    from = at + wanted.length
    const pieces: {
      text: string
      readonly colour?: string
      readonly isBold?: true
      readonly isShadow?: true
      readonly gaps: Gap[]
      readonly left: number
      right: number
    }[] = []
    let next = at
    // The same characters may have been drawn elsewhere.
    const shift = x - (lefts[at] ?? x)
    for (const character of text) {
      const last = pieces.at(-1)
      const isSame =
        last?.colour === colours[next] &&
        last?.isBold === (bold.has(next) || undefined) &&
        last?.isShadow === (shadows.has(next) || undefined)
      if (last && (!character.trim() || isSame)) {
        const isGap = character.trim() && last.text.endsWith(' ') && !spaced.has(next)
        if (isGap) last.gaps.push({ at: last.text.length - 1, from: last.right, to: (lefts[next] ?? x) + shift })
        last.text += character
      } else {
        // What lies between pieces is seen from their places.
        if (last) last.text = last.text.trimEnd()
        pieces.push({
          text: character,
          colour: colours[next],
          ...(bold.has(next) && { isBold: true }),
          ...(shadows.has(next) && { isShadow: true }),
          gaps: [],
          left: (lefts[next] ?? x) + shift,
          right: x,
        })
      }
      if (!character.trim()) continue
      next += character.length
      const piece = pieces.at(-1)
      if (piece) piece.right = (rights[next - 1] ?? x) + shift
    }
    return pieces
  }
}
