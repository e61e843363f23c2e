import { grouped } from '@/core/grouped'
import { type Box, heightOf, union, widthOf } from '../boxes'
import type { Shape } from './shapes'

/** In points: higher ones hold texts. */
const highest = 12

/** Bars that are full to some part, as they show skills in résumés: two of one height that begin at one place. */
export function levelsIn(shapes: readonly Shape[]): (Box & { readonly bars: readonly Shape[] })[] {
  const bars = shapes.filter((shape) => {
    return shape.isPlain && shape.isFilled && heightOf(shape) > 2 && heightOf(shape) < highest
  })
  const places = grouped(bars, ({ left, top, bottom }) => [left, top, bottom].map(Math.round).join())
  return [...places.values()].flatMap((bars) => {
    const [first, ...others] = bars
    const isLong = bars.some((bar) => widthOf(bar) > 2 * heightOf(bar))
    const isLevel = first && isLong && others.some((other) => Math.abs(widthOf(other) - widthOf(first)) > 1)
    return isLevel ? [{ ...others.reduce<Box>(union, first), bars }] : []
  })
}
