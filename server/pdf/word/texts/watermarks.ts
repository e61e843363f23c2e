import type { SeenPage } from '../page_content'
import type { Words } from '../words'

/** A text that stands aslant on a page. */
interface Slanted {
  readonly words: Words
  readonly page: SeenPage
  /** The part of all slanted texts on its page that read the same. */
  readonly share: number
}

/**
 * What lies aslant across smaller words, and is large or repeated, is a watermark, also where the document repeats it
 * beside them. The labels of a map touch each other too, but none of them stands out.
 */
export function watermarksOf(pages: readonly SeenPage[]): ReadonlySet<string> {
  const places = new Map<string, Slanted[]>()
  for (const page of pages) {
    const slanted = page.words.filter(({ angle }) => angle)
    const counts = new Map<string, number>()
    for (const { text } of slanted) counts.set(text, (counts.get(text) ?? 0) + 1)
    for (const words of slanted) {
      const place = { words, page, share: (counts.get(words.text) ?? 0) / slanted.length }
      const others = places.get(words.text)
      if (others) others.push(place)
      else places.set(words.text, [place])
    }
  }
  return new Set([...places].flatMap(([text, found]) => (isWatermark(found) ? [text] : [])))
}

/** So many places of a text tell as much as all. */
const enough = 200

function isWatermark(all: readonly Slanted[]): boolean {
  const places = all.slice(0, enough)
  const isLong = places.some(({ words, page }) => words.width > (page.width + page.height) / 4)
  if (!isLong && places.every(({ share }) => share < 0.5)) return false
  const across = places.flatMap((place) => timesLarger(place) ?? [])
  const isLarge = isLong || across.some((times) => times >= 2)
  return 4 * across.length >= places.length && across.length > 0 && (isLarge || places.length > 2)
}

/** How many times larger it is than words that it crosses, if it crosses smaller ones. */
function timesLarger({ words, page }: Slanted): number | undefined {
  const crossed = page.words.find(
    (level) => !level.angle && level.text.trim() && words.size > 1.1 * level.size && crosses(words, level),
  )
  return crossed && words.size / crossed.size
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
