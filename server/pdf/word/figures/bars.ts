import { grouped } from '@/core/grouped'
import { type Box, boxAround, heightOf, shorterSide, widthOf } from '../boxes'

/** In points: lower ones are lines. */
const thinnest = 3

/** Bars of a chart: three or more of one width that stand on one line, each of its own height: a timetable's cells have two. */
export function barsIn(boxes: readonly Box[]): Box[] {
  const bars = boxes.filter((box) => shorterSide(box) > thinnest)
  const rows = grouped(bars, (bar) => `${Math.round(bar.bottom)} ${Math.round(widthOf(bar))}`)
  return [...rows.values()]
    .filter((row) => new Set(row.map((bar) => Math.round(heightOf(bar)))).size > 2)
    .map(boxAround)
}

/** The same for bars that lie. */
export function lyingBarsIn(boxes: readonly Box[]): Box[] {
  const turned = ({ left, top, right, bottom }: Box): Box => ({ left: top, top: -right, right: bottom, bottom: -left })
  return barsIn(boxes.map(turned)).map(({ left, top, right, bottom }) => {
    return { left: -bottom, top: left, right: -top, bottom: right }
  })
}
