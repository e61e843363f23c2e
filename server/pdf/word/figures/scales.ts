import { type Box, gapsBetween, heightOf, isNear, longerSide, union, widthOf } from '../boxes'
import type { Shape } from './shapes'
import type { Run, RunsIn } from './text_runs'

/** In points: shorter lines have no marks, and longer marks are lines themselves. */
const [leastLength, longestMark] = [60, 12]

/** Number lines and segments: level lines with marks on them, and letters or numbers above or below these. */
export function scalesIn(shapes: readonly Shape[], runsIn: RunsIn): Box[] {
  const lines = shapes.filter((shape) => shape.isPlain && heightOf(shape) < 3 && widthOf(shape) > leastLength)
  const marks = shapes.filter((shape) => longerSide(shape) < longestMark)
  return lines.flatMap((line) => {
    // The sides of small boxes lead from one line to another.
    const isOwn = (mark: Shape) => lines.every((other) => isNear(mark, other, 1) === isNear(other, line, 1))
    const own = marks.filter((mark) => isNear(mark, line, 1) && isOwn(mark))
    const whole = own.reduce<Box>(union, line)
    const labels = runsIn(whole, 10).filter((run) => isLabel(run, whole))
    const isScale =
      own.length > 1 && labels.length > 1 && labels.filter(({ text }) => /\p{Script=Han}/u.test(text)).length < 4
    return isScale ? [labels.reduce(union, whole)] : []
  })
}

function isLabel(run: Run, scale: Box): boolean {
  const [across, down] = gapsBetween(run, scale)
  return !run.isProse && down > -0.5 * run.size && down < 0.7 * run.size && across < 0 && widthOf(run) < 6 * run.size
}
