import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS, Util } from '../../libraries/pdf_reader'
import { areaOf, type Box, boxOfPoints, common, shorterSide } from '../boxes'
import { addShapes, drawsPath, type Shape } from '../figures/shapes'
import { addPath, type Clip, clipOf, type Drawn } from '../tables/drawn_lines'
import type { Operators } from '../texts/drawn_texts'
import { withDashes } from './dashes'
import { cutOut, type PlacedPicture } from './document_picture'
import { type Mark, markOf } from './drawn_marks'
import { colourOfGradient, colourOfPattern } from './gradients'
import type { PictureReader } from './picture_reader'

/** Smaller ones are lines and dots that programs draw as pictures. */
const smallestSide = 8

/** What lacks less isn't worth the work to cut it. */
const mostSeen = 0.95

/** How things are drawn until this changes. */
interface State {
  readonly matrix: readonly number[]
  readonly isUnseen?: boolean
  /** Only shines through a mask, as shadows do. */
  readonly isMasked?: boolean
  /** As "#rrggbb". */
  readonly fill: string
  readonly stroke: string
  readonly lineWidth: number
  readonly isDashed?: boolean
  readonly clip?: Clip
  /** Fields and notes: what isn't read from these has become part of the page. */
  readonly isAnnotation?: true
}

/** What a page shows besides its texts. The matrix leads to the page as it is seen. */
export async function drawnParts(
  page: PDFPageProxy,
  start: readonly number[],
  { fnArray, argsArray }: Operators,
  pictureOf: PictureReader,
) {
  const pictures: PlacedPicture[] = []
  const marks: Mark[] = []
  const drawn: Drawn = { rules: [], grounds: [], others: [], rounded: [] }
  const shapes: Shape[] = []
  const shades: Shape[] = []
  const outer: State[] = []
  let state: State = { matrix: start, fill: '#000000', stroke: '#000000', lineWidth: 1 }
  // Characters that are seen, less those that aren't.
  let seen = 0
  // The next path keeps all that follows within itself.
  let clips = false
  // Which of the open groups are masks, which show nothing by themselves.
  const masks: boolean[] = []
  let path = -1
  const enter = (...inner: (readonly number[] | null)[]) => {
    outer.push(state)
    for (const next of inner) if (next) state = { ...state, matrix: Util.transform(state.matrix, next) }
  }
  for (const [at, operation] of fnArray.entries()) {
    const given = argsArray[at] ?? []
    if (drawsPath.has(operation)) path++
    if (operation === OPS.save) enter()
    else if (operation === OPS.transform) state = { ...state, matrix: Util.transform(state.matrix, given) }
    else if (operation === OPS.paintFormXObjectBegin) {
      enter(given[0])
      if (given[1]) state = { ...state, clip: { ...state.clip, ...common(boxOf(given[1], state.matrix), state.clip) } }
    } else if (operation === OPS.beginGroup) masks.push(Boolean(given[0]?.smask))
    else if (operation === OPS.endGroup) masks.pop()
    else if (operation === OPS.setGState) {
      const mask = (given[0] as [string, unknown][]).find(([name]) => name === 'SMask')
      if (mask) state = { ...state, isMasked: Boolean(mask[1]) }
    } else if (operation === OPS.setFillColorN) {
      const colour = given[0] === 'TilingPattern' ? colourOfPattern(page, given[2]) : colourOfGradient(page, given[1])
      state = { ...state, fill: colour ?? state.fill }
    } else if (operation === OPS.shadingFill && state.clip && !masks.includes(true)) {
      const colour = colourOfGradient(page, given[0]) ?? '#000000'
      addShade(drawn, marks, state.clip, colour)
      shades.push({ ...state.clip, isPlain: true, isFilled: true, colour, path })
    } else if (operation === OPS.beginAnnotation) {
      enter(given[2], given[3])
      state = { ...state, isAnnotation: true }
    } else if (ends.has(operation)) state = outer.pop() ?? state
    else if (operation === OPS.setTextRenderingMode) state = { ...state, isUnseen: given[0] === 3 }
    else if (operation === OPS.showText) seen += state.isUnseen ? -given[0].length : given[0].length
    else if (operation === OPS.setFillRGBColor) state = { ...state, fill: String(given[0]) }
    else if (operation === OPS.setStrokeRGBColor) state = { ...state, stroke: String(given[0]) }
    else if (operation === OPS.setLineWidth) state = { ...state, lineWidth: Number(given[0]) }
    else if (operation === OPS.setDash) state = { ...state, isDashed: given[0].length > 0 }
    else if (operation === OPS.clip || operation === OPS.eoClip) clips = true
    else if (operation === OPS.constructPath) {
      const { matrix } = state
      const isSeen = !state.isMasked && !masks.includes(true)
      if (isSeen) addPath(drawn, given, state)
      if (isSeen && !state.isAnnotation) addShapes(shapes, given, state, path)
      const mark = markOf(given, (x, y) => Util.transform(matrix, [1, 0, 0, 1, x, y]).slice(4), state)
      if (mark) marks.push(mark)
      if (clips) state = { ...state, clip: clipOf(state, given) }
      clips = false
    } else if (paints.has(operation) && !masks.includes(true)) {
      const [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0] = state.matrix
      const [left, top] = [e + Math.min(0, a) + Math.min(0, c), f + Math.min(0, b) + Math.min(0, d)]
      const whole = { left, top, right: left + Math.abs(a) + Math.abs(c), bottom: top + Math.abs(b) + Math.abs(d) }
      if (shorterSide(whole) < smallestSide) continue
      const seen = common(whole, state.clip)
      const quarters = Math.round(Math.atan2(b, a) / (Math.PI / 2))
      const found = await pictureOf(page, given[0], operation === OPS.paintImageMaskXObject, quarters)
      if (!found) continue
      const isCut = shorterSide(seen) > smallestSide && areaOf(seen) < mostSeen * areaOf(whole)
      const shown = isCut ? await cutOut(found, whole, seen) : found
      const place = isCut ? seen : whole
      const size = { width: place.right - place.left, height: place.bottom - place.top }
      pictures.push({ x: place.left, y: place.top, ...size, ...shown })
    }
  }
  // A number that was stamped on a scan isn't its text.
  const isScan = seen < -50
  // What is drawn outside of where the pen may draw isn't seen.
  const grounds = drawn.grounds.filter((ground) => shorterSide(ground) > 0)
  const all = withDashes({ ...drawn, grounds }, shapes)
  return { pictures: isScan ? [] : pictures, marks, drawn: all, shapes, shades, isScan }
}

function boxOf([x1 = 0, y1 = 0, x2 = 0, y2 = 0]: readonly number[], matrix: readonly number[]): Box {
  const [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0] = matrix
  return boxOfPoints([x1, x2].flatMap((x) => [y1, y2].map((y) => [a * x + c * y + e, b * x + d * y + f] as const)))
}

/** A ball is the mark of a list, all else a ground. */
function addShade({ grounds }: Drawn, marks: Mark[], box: Box, colour: string): void {
  const size = box.right - box.left
  if (shorterSide(box) > smallestSide) grounds.push({ ...box, colour: colour.slice(1) })
  else if (size > 1.5 && size < smallestSide && Math.abs(box.bottom - box.top - size) < 0.2 * size)
    marks.push({ sign: '•', x: box.left, y: (box.top + box.bottom) / 2, size })
}

const ends = new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation])
const paints = new Set([OPS.paintImageXObject, OPS.paintInlineImageXObject, OPS.paintImageMaskXObject])
