import type { PageViewport } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { type Box, boxAround, isIn } from '../boxes'
import { boxOfPicture, type PlacedPicture } from '../drawings/document_picture'
import type { AreaPainter } from '../figures/area_painter'
import { placedPicture } from '../figures/with_figures'
import { boxOfWords, type Words } from '../words'

interface Page {
  readonly words: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
}

/** In widths of the page. */
const widest = 0.2

/**
 * Texts from top to bottom beside all others, such as the names at the line where exams are sealed, stay there as a picture
 * with all that is drawn between them.
 */
export async function withMargins(
  page: Page,
  tables: readonly Box[],
  { width, height }: PageViewport,
  paint: AreaPainter,
) {
  const texts = page.words.filter(({ text, cell }) => !cell && text.trim())
  const upright = new Set(texts.filter((part) => isTurned(part) || isAlone(part, texts)))
  const level = [...texts.filter((part) => !upright.has(part)).map(boxOfWords), ...tables]
  const { left, right } = boxAround(level)
  if (!texts.some(isTurned) || right - left < width / 2) return page
  const sides: readonly Box[] = [
    { left: 0, top: 0, right: left - 1, bottom: height },
    { left: right + 1, top: 0, right: width, bottom: height },
  ]
  const margins = sides.filter((side) => {
    return (
      side.right - side.left < widest * width && texts.some((part) => isTurned(part) && isIn(boxOfWords(part), side))
    )
  })
  if (margins.length === 0) return page
  const isOutside = (box: Box) => !margins.some((side) => isIn(box, side))
  const painted = await paint(margins).catch(() => undefined)
  if (!painted) return page
  return {
    words: page.words.filter((part) => !upright.has(part) || isOutside(boxOfWords(part))),
    pictures: [
      ...page.pictures.filter((picture) => isOutside(boxOfPicture(picture))),
      ...(await Promise.all(painted.map((area) => placedPicture(area)))),
    ],
  }
}

const isTurned = ({ down, up }: Words) => (down ?? up) !== undefined

/** Characters below each other are often written one by one. */
function isAlone({ text, x, y, width, size }: Words, all: readonly Words[]): boolean {
  return (
    /^[\p{Script=Han}\p{P}\p{S}]$/u.test(text.trim()) &&
    all.every((other) => {
      const isBeside = Math.abs(other.y - y) < size / 2 && other.x < x + width + 3 * size
      return !isBeside || other.x + other.width < x - 3 * size || (other.x === x && other.text === text)
    })
  )
}
