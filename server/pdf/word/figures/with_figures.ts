import type { PageViewport } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { type Box, boxAround, isIn, isNear, isWithin, longerSide, shorterSide } from '../boxes'
import { boxOfPicture, type PlacedPicture, pictureOfColours } from '../drawings/document_picture'
import type { Mark } from '../drawings/drawn_marks'
import { boxOfRule, type Drawn } from '../tables/drawn_lines'
import { withLinedTables } from '../tables/tables'
import { boxOfWords, type Words } from '../words'
import type { AreaPainter, PaintedArea } from './area_painter'
import { type Figure, figuresIn } from './find_figures'
import { type Shape, white } from './shapes'
import { boxesOf } from './text_runs'

/** What a page shows. */
export interface Parts {
  readonly words: readonly Words[]
  /** Those that lay over the page. */
  readonly over: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
  readonly marks: readonly Mark[]
  readonly drawn: Drawn
  readonly shapes: readonly Shape[]
  readonly hasDrawing?: boolean
}

/** Puts a picture in the place of each drawing, with all that belongs to it. */
export async function withFigures(
  parts: Parts,
  { width, height }: PageViewport,
  paint: AreaPainter,
  colourAt?: (x: number, y: number) => string | undefined,
): Promise<Parts> {
  const { words, over, pictures, marks, drawn } = parts
  const grounds = parts.shapes.filter((shape) => shape.isFilled && shape.colour !== white && shorterSide(shape) > 10)
  // White curves are seen on what has a colour.
  const isSeen = (shape: Shape) =>
    !shape.isPlain &&
    (colourAt?.((shape.left + shape.right) / 2, (shape.top + shape.bottom) / 2) !== undefined ||
      grounds.some((ground) => ground.path < shape.path && isWithin(shape, ground, 0)))
  const shapes = parts.shapes.filter((shape) => shape.colour !== white || isSeen(shape))
  if (shapes.length < 3 && shapes.every(({ isPlain }) => isPlain)) return parts
  const tables = withLinedTables(words, drawn).tables.filter(({ cells }) => cells.length > 1)
  const figures = figuresIn({ words, shapes, pictures: pictures.map(boxOfPicture), tables, width, height })
  if (figures.length === 0) return parts
  // Under a stamp the page stays as it is, but for what belongs to the stamp.
  const closed = figures.filter(({ colours }) => !colours)
  const isOwn = (part: Words, { colours }: Figure) => !colours || (part.colour && colours.has(`#${part.colour}`))
  const isText = (part: Words) => !figures.some((figure) => isIn(boxOfWords(part), figure) && isOwn(part, figure))
  const isOutside = (box: Box) => !closed.some((figure) => isWithin(box, figure, 3))
  const painted = await paintAll(
    figures.map((figure) => (figure.colours ? figure : withWholeTexts(figure, words))),
    words.filter((part) => part.text.trim() && isText(part)).flatMap(boxesOf),
    paint,
  )
  if (!painted) return { ...parts, hasDrawing: true }
  return {
    words: words.filter(isText),
    over: over.filter(isText),
    pictures: [...pictures.filter((picture) => !closed.some((box) => isIn(boxOfPicture(picture), box))), ...painted],
    marks: marks.filter(({ x, y, size }) => isOutside({ left: x, right: x + size, top: y, bottom: y })),
    drawn: {
      // The frame of a chart may be a little wider than its bars.
      rules: drawn.rules.filter((rule) => {
        const box = boxOfRule(rule)
        return (
          isOutside(box) && !closed.some((figure) => isIn(box, figure) && longerSide(box) < 1.3 * longerSide(figure))
        )
      }),
      grounds: drawn.grounds.filter(isOutside),
      others: drawn.others.filter((box) => !figures.some((figure) => isWithin(box, figure, 3))),
      rounded: drawn.rounded.filter(isOutside),
    },
    shapes: parts.shapes,
  }
}

/** What becomes part of a drawing is seen whole in it. */
function withWholeTexts(figure: Figure, words: readonly Words[]): Figure {
  const own = words.filter((part) => part.text.trim()).map(boxOfWords)
  return boxAround([figure, ...own.filter((box) => isIn(box, figure))])
}

/** What can't be drawn must not take the texts of its page along. */
async function paintAll(
  figures: readonly Figure[],
  texts: readonly Box[],
  paint: AreaPainter,
): Promise<PlacedPicture[] | undefined> {
  const areas = figures
    .filter(({ colours }) => !colours)
    .map((figure) => ({ ...withEdge(figure), others: texts.filter((text) => isNear(text, figure, 0)) }))
  const pictures: PlacedPicture[] = []
  try {
    const together = areas.length > 0 ? await paint(areas) : []
    for (const figure of figures) {
      const { colours } = figure
      const area = colours ? (await paint([withEdge(figure)], colours))[0] : together.shift()
      if (area) pictures.push(await placedPicture(area, colours !== undefined))
    }
    return pictures
  } catch {
    return undefined
  }
}

export async function placedPicture({ pixels, ...place }: PaintedArea, isClear = false): Promise<PlacedPicture> {
  return { ...place, ...(await pictureOfColours(pixels, isClear)), isDrawn: true }
}

/** Letters and lines reach a little over their places. */
function withEdge({ left, top, right, bottom }: Box): Box {
  return { left: left - 1, top: top - 1, right: right + 1, bottom: bottom + 1 }
}
