import { grouped } from '@/core/grouped'
import { type Box, boxAround, gapsBetween, heightOf, longerSide, shorterSide, union, widthOf } from '../boxes'
import type { Shape } from './shapes'
import type { Run, RunsIn } from './text_runs'

/** In points: larger ones are bars. */
const largestKey = 16

/** What the colours of a chart mean: small shapes of one size below or beside each other, each before its name. */
export function legendsIn(shapes: readonly Shape[], runsIn: RunsIn): Box[] {
  const keys = shapes.flatMap((shape) => {
    if (!shape.isFilled || shorterSide(shape) < 2 || longerSide(shape) > largestKey) return []
    const name = runsIn(shape, largestKey).find((run) => isNameOf(run, shape))
    return name ? [{ ...shape, whole: union(shape, name) }] : []
  })
  const sizeOf = (key: Shape) => `${Math.round(widthOf(key))} ${Math.round(heightOf(key))}`
  const lines = [
    (key: Shape) => `${Math.round(key.left)} ${sizeOf(key)}`,
    (key: Shape) => `${Math.round(key.top)} ${sizeOf(key)}`,
  ]
  return lines.flatMap((lineOf) =>
    [...grouped(keys, lineOf).values()].flatMap((line) => {
      // Those of a list have one colour.
      return new Set(line.map(({ colour }) => colour)).size > 1 ? [boxAround(line.map(({ whole }) => whole))] : []
    }),
  )
}

function isNameOf(run: Run, key: Box): boolean {
  const [across, down] = gapsBetween(run, key)
  return !run.isProse && run.left > key.left && across < 1.5 * run.size && down < -0.3 * heightOf(key)
}
