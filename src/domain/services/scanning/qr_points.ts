import { type Point, placeOn, projectionOf, type Quad } from './projection'

/**
 * The centres of a code's three large marks (lower left, upper left, upper right), and of the small one from version 2
 * on, by the corners that the code has in the picture.
 */
export function markCentres(corners: Quad, version: number): Point[] {
  const modules = 4 * version + 17
  const marks = [
    [3.5, modules - 3.5],
    [3.5, 3.5],
    [modules - 3.5, 3.5],
    [modules - 6.5, modules - 6.5],
  ] as const
  const seen = projectionOf(corners)
  return marks.slice(0, version === 1 ? 3 : 4).map(([x, y]) => placeOn(seen, x / modules, y / modules))
}
