import { grouped } from '@/core/grouped'
import { areaOf, type Box, isWithin, longerSide, shorterSide, widthOf } from '../boxes'
import { barsIn, lyingBarsIn } from './bars'
import type { Shape } from './shapes'
import { longestLabel, type Run, type RunsIn } from './text_runs'

/** In points: smaller ones are icons beside texts. */
const smallest = 20

/** Of the page: the places of its texts are larger. */
const largest = 0.5

/** Browsers keep each drawing, with all its texts, in a place of its own. */
export function viewportsIn(shapes: readonly Shape[], runsIn: RunsIn, pageArea: number): Box[] {
  const places = grouped(shapes, ({ clip }) => clip && [clip.left, clip.top, clip.right, clip.bottom].join())
  const found = [...places.values()].flatMap((own): Box[] => {
    const [{ clip } = {}] = own
    if (!clip || clip.form || areaOf(clip) > largest * pageArea) return []
    // A ray with its start is low.
    const isLine = longerSide(clip) > 3 * smallest && own.some(({ isPlain }) => !isPlain)
    if (shorterSide(clip) < smallest && !isLine) return []
    // A plot keeps its curves within its axes, but has its texts around them.
    const inside = shapes.filter((shape) => isWithin(shape, clip, 1))
    const isAlone = inside.every((shape) => shape.clip && isWithin(shape.clip, clip, 1))
    const texts = runsIn(clip)
    // Seals lie over the texts of a page.
    const isSeal =
      runsIn(clip, -1).some((run) => !isWithin(run, clip, 3)) ||
      (texts.length > 0 && own.every(({ colour }) => colour === own[0]?.colour && colour !== '#000000'))
    if (isSeal) return []
    return isAlone && isDrawing(own, texts) && texts.filter(isSentence).length < 2 ? [clip] : []
  })
  return found.filter((box) => !found.some((other) => other !== box && isWithin(box, other, 0)))
}

/** Boxes with texts may be kept within their places too. */
function isDrawing(shapes: readonly Shape[], texts: readonly Run[]): boolean {
  if (shapes.some(({ isPlain }) => !isPlain)) return true
  // Cells of tables have grounds that fill their places.
  const inner = shapes.filter((shape) => shape.clip && !isWithin(shape.clip, shape, 1))
  const filled = inner.filter(({ isFilled }) => isFilled)
  // Two lines may be a right angle, one is no drawing.
  if (texts.length === 0) return filled.length > 0 || inner.some((shape) => shorterSide(shape) > smallest)
  return barsIn(filled).length + lyingBarsIn(filled).length > 0
}

function isSentence(run: Run): boolean {
  return widthOf(run) > longestLabel * run.size || /[。；]$/.test(run.text)
}
