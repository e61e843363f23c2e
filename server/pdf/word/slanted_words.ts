import type { SeenPage } from './page_content'
import type { Words } from './words'

/**
 * What lies aslant across smaller words is a watermark: it is left out, also where the document repeats it beside them.
 * Other slanted words, such as labels in drawings, become level lines where they begin.
 */
export function levelled(pages: readonly SeenPage[]): SeenPage[] {
  const joined = pages.map((page) => ({ ...page, words: joinSlanted(page.words) }))
  const watermarks = watermarksOf(joined)
  return joined.map((page) => ({
    ...page,
    watermarks: page.words.filter(({ angle, text }) => angle && watermarks(text)).map(({ text }) => text.trim()),
    words: page.words
      .filter(({ angle, text }) => !angle || !watermarks(text))
      .map(({ angle = 0, ...words }) => ({ ...words, width: words.width * Math.abs(Math.cos(angle)) })),
  }))
}

/** Programs cut a slanted line into many pieces, which stand at different heights. */
function joinSlanted(all: readonly Words[]): Words[] {
  const joined: Words[] = []
  for (const words of all) {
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

function watermarksOf(pages: readonly SeenPage[]): (text: string) => boolean {
  const [all, across] = [new Map<string, number>(), new Map<string, number>()]
  const count = (counts: Map<string, number>, text: string) => counts.set(text, (counts.get(text) ?? 0) + 1)
  for (const { words } of pages) {
    const level = words.filter(({ angle, text }) => !angle && text.trim())
    for (const line of words) {
      if (!line.angle) continue
      count(all, line.text)
      if (level.some((words) => line.size > 1.1 * words.size && crosses(line, words))) count(across, line.text)
    }
  }
  // In a crowded drawing a label may touch another one.
  return (text) => 4 * (across.get(text) ?? 0) >= (all.get(text) ?? 0)
}

function crosses({ x, y, angle = 0, width, size }: Words, level: Words): boolean {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
  // Along the middle of its letters.
  for (let at = 0; at <= width; at += size / 2) {
    const right = x + at * cos + 0.35 * size * sin - level.x
    const up = level.y - (y + at * sin - 0.35 * size * cos)
    if (right > 0 && right < level.width && up > 0 && up < 0.7 * level.size) return true
  }
  return false
}
