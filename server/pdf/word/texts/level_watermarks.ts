import { boxOfWords, type Words } from '../words'
import { isPaleOn } from './readable_colours'

/**
 * Pale words under several lines of darker ones are a watermark, with all that was written along with them. What lies
 * under a single line, such as a large number behind a heading, is a text.
 */
export function levelWatermarksIn(all: readonly Words[]): Words[] {
  const texts = all.filter(({ text, angle }) => text.trim() && !angle)
  return palePartsOf(texts).flatMap((part) => {
    const lines = part.flatMap((words) => linesOver(words, texts))
    return new Set(lines.map(({ y }) => Math.round(y))).size > 1 ? part : []
  })
}

/** Those that follow each other in one colour. */
function palePartsOf(texts: readonly Words[]): Words[][] {
  const parts: Words[][] = []
  for (const [at, words] of texts.entries()) {
    if (!isPaleOn(words, black)) continue
    if (texts[at - 1]?.colour === words.colour) parts.at(-1)?.push(words)
    else parts.push([words])
  }
  return parts
}

const black = '000000'

/** The darker ones that run through its letters, and don't only touch them. */
function linesOver(words: Words, texts: readonly Words[]): Words[] {
  const { left, top, right, bottom } = boxOfWords(words)
  return texts.filter(({ x, y, width, size, colour = black }) => {
    const middle = y - 0.35 * size
    const shared = Math.min(right, x + width) - Math.max(left, x)
    return middle > top && middle < bottom && shared > size && isPaleOn(words, colour)
  })
}
