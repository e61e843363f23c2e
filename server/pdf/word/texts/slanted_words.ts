import type { SeenPage } from '../page_content'
import type { Words } from '../words'
import { watermarksOf } from './watermarks'

/** Leaves out watermarks. Other slanted words, such as labels in drawings, become level lines where they begin. */
export function levelled(pages: readonly SeenPage[]): SeenPage[] {
  const joined = pages.map((page) => ({ ...page, words: joinSlanted(page.words) }))
  const slanted = watermarksOf(joined)
  // On short pages no text lies over them.
  const level = new Set(pages.flatMap(({ watermarks = [] }) => watermarks.map(lookOf)))
  const isWatermark = (words: Words) => (words.angle ? slanted.has(words.text) : level.has(lookOf(words)))
  return joined.map((page) => ({
    ...page,
    watermarks: [...(page.watermarks ?? []), ...page.words.filter(isWatermark)],
    words: page.words
      .filter((words) => !isWatermark(words))
      .map(({ angle = 0, ...words }) => ({ ...words, width: words.width * Math.abs(Math.cos(angle)) })),
  }))
}

const lookOf = ({ text, size, colour }: Words) => `${colour} ${Math.round(size)} ${text}`

/** Programs cut a slanted line into many pieces, which stand at different heights. */
function joinSlanted(all: readonly Words[]): Words[] {
  const joined: Words[] = []
  for (const words of all) {
    // The reader puts wide blanks between texts that have nothing to do with each other.
    if (words.angle && !words.text.trim() && words.width > words.size) continue
    const last = joined.at(-1)
    const gap = last && gapBetween(last, words)
    if (!last || gap === undefined) joined.push(words)
    else {
      const text = last.text + (gap > 0.15 * last.size ? ' ' : '') + words.text
      joined[joined.length - 1] = { ...last, text, width: last.width + gap + words.width }
    }
  }
  return joined
}

/** Undefined where the words don't go on in the same slanted line. */
function gapBetween(last: Words, next: Words): number | undefined {
  if (!last.angle || !next.angle || Math.abs(last.angle - next.angle) > 0.01) return undefined
  const [sin, cos] = [Math.sin(last.angle), Math.cos(last.angle)]
  const [x, y] = [next.x - last.x, next.y - last.y]
  const gap = x * cos + y * sin - last.width
  return Math.abs(y * cos - x * sin) < last.size / 2 && Math.abs(gap) < last.size ? gap : undefined
}
