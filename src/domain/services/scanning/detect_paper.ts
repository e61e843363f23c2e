import { greysOf, histogramOf, otsu } from '@/core/pictures/grey'
import type { ImageSize } from '@/core/pictures/image_size'
import type { Raster } from '@/core/pictures/raster'
import { averaged } from '@/core/pictures/resample'
import { fittedTo } from './fitted_sides'
import { type LikelySheet, likelySheets } from './likely_sheets'
import type { Quad } from './projection'
import { areaOf, clamped, fullFrame, type ScanPoint, type ScanQuad, sideOf } from './scan_quad'
import { lightViewOf, straightEdgesOf } from './straight_edges'

export interface ScanDetectResult {
  readonly quad: ScanQuad
  /** What the user should know of it. */
  readonly message: string
  /** No sheet was found: the corners frame the photo. */
  readonly isWhole?: true
}

const messages = {
  found: '已自动识别纸张边界，四角可拖动微调',
  unsure: '边界识别不太确定，请拖动四角对准纸张边缘',
  none: '没有找到明显的纸张边界，已按整张照片处理，可拖动四角手动贴合纸张',
  plain: '照片里的纸张边界不明显（可能是白桌面或整页特写），已按整张照片处理，可拖动四角调整',
}

/** Finding a sheet takes few pixels, placing its corners more. */
const longestSides = { finding: 256, placing: 480 }

/** Below this hardly any is a sheet. */
const leastScore = 55

/** With half its lead over all others. One in a hundred of those above this is wrong. */
const sureScore = 65
const mostLead = 6

/** Where one likely sheet lies in another, it is mostly a frame printed on that one, or its part in the sun. */
const sameScore = 1

/**
 * Proposes the corners of the sheet in an upright photo. The picture may be smaller than the photo that it shows. Always
 * gives corners; the message tells how sure they are.
 */
export function detectPaper(picture: Raster, full: ImageSize = picture): ScanDetectResult {
  const none: ScanDetectResult = { quad: fullFrame(), message: messages.none, isWhole: true }
  if (Math.min(full.width, full.height) < 64) return none

  const small = reduced(picture, longestSides.finding)
  const view = lightViewOf(small)
  const sheets = likelySheets(straightEdgesOf(view), view)
    .filter(({ score }) => score > leastScore)
    .map((sheet) => ({ ...sheet, quad: quadOf(sheet.corners, view) }))
  const sheet = sheets[0] && largestLike(sheets[0], sheets)
  if (!sheet) return isPlain(small) ? { ...none, message: messages.plain } : none

  const rival = sheets.find(({ quad }) => !holds(sheet.quad, quad))
  const lead = Math.min(mostLead, sheet.score - (rival?.score ?? 0))
  const quad = fittedTo(lightViewOf(reduced(picture, longestSides.placing)), sheet.quad)
  return { quad, message: sheet.score + lead / 2 >= sureScore ? messages.found : messages.unsure }
}

function reduced(picture: Raster, longestSide: number): Raster {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const side = (length: number) => (scale === 1 ? length : Math.max(32, Math.round(length * scale)))
  return averaged(picture, side(picture.width), side(picture.height))
}

interface Sheet extends LikelySheet {
  readonly quad: ScanQuad
}

function largestLike(sheet: Sheet, sheets: readonly Sheet[]): Sheet {
  const larger = sheets.find(
    ({ quad, score }) =>
      score >= sheet.score - sameScore && areaOf(quad) > 1.02 * areaOf(sheet.quad) && holds(quad, sheet.quad),
  )
  return larger ? largestLike(larger, sheets) : sheet
}

const near = 0.012

function holds(quad: ScanQuad, other: ScanQuad): boolean {
  return quad.every((from, at) => {
    const to = quad[(at + 1) % 4] as ScanPoint
    const length = Math.hypot(to.x - from.x, to.y - from.y)
    return other.every((corner) => sideOf([from, to], corner) / length > -near)
  })
}

/** In shares of the photo, clockwise from the corner at the top left. */
function quadOf(corners: Quad, { width, height }: ImageSize): ScanQuad {
  const points = corners.map(({ x, y }) => ({ x: (x + 0.5) / width, y: (y + 0.5) / height }))
  const [first, second, third] = points as [ScanPoint, ScanPoint, ScanPoint]
  if (sideOf([first, second], third) < 0) points.reverse()
  const sums = points.map(({ x, y }) => x + y)
  const start = sums.indexOf(Math.min(...sums))
  return clamped([...points.slice(start), ...points.slice(0, start)] as unknown as ScanQuad)
}

/** Nearly all of one brightness. */
function isPlain(picture: Raster): boolean {
  const greys = greysOf(picture)
  const threshold = otsu(histogramOf(greys))
  const share = greys.reduce((sum, value) => sum + (value > threshold ? 1 : 0), 0) / greys.length
  return share < 0.08 || share > 0.94
}
