import { type Point, placeOn, projectionOf, type Quad } from './projection'
import type { QrVersion } from './qr_scan_result'

/**
 * The centres of a code's three large marks (lower left, upper left, upper right), and of the small one from version 2
 * on, or of the only one of a small code, by the corners that the code has in the picture.
 */
export function markCentres(corners: Quad, version: QrVersion): Point[] {
  const seen = projectionOf(corners)
  if (typeof version === 'string') {
    const middle = 3.5 / (2 * Number(version.slice(1)) + 9)
    return [placeOn(seen, middle, middle)]
  }
  const modules = 4 * version + 17
  const marks = [
    [3.5, modules - 3.5],
    [3.5, 3.5],
    [modules - 3.5, 3.5],
    [modules - 6.5, modules - 6.5],
  ] as const
  return marks.slice(0, version === 1 ? 3 : 4).map(([x, y]) => placeOn(seen, x / modules, y / modules))
}
