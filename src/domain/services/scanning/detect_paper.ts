import { greysOf, histogramOf, otsu } from '@/core/pictures/grey'
import type { ImageSize } from '@/core/pictures/image_size'
import type { Raster } from '@/core/pictures/raster'
import { averaged } from '@/core/pictures/resample'
import { type Grid, largestPart, opened } from './mask'
import { areaOf, distance, edgesOf, fullFrame, isValid, type ScanPoint, type ScanQuad, sideOf } from './scan_quad'

export interface ScanDetectResult {
  readonly quad: ScanQuad
  /** What the user should know of it. */
  readonly message: string
}

const messages = {
  found: '已自动识别纸张边界，四角可拖动微调',
  unsure: '边界识别不太确定，请拖动四角对准纸张边缘',
  none: '没有找到明显的纸张边界，已按整张照片处理，可拖动四角手动贴合纸张',
  plain: '照片里的纸张边界不明显（可能是白桌面或整页特写），已按整张照片处理，可拖动四角调整',
}

const longestSide = 480

/**
 * Proposes the corners of the sheet in an upright photo: the largest bright area, and its outermost points. The picture may
 * be smaller than the photo that it shows. Always gives corners; the message tells how sure they are.
 */
export function detectPaper(picture: Raster, full: ImageSize = picture): ScanDetectResult {
  const none = { quad: fullFrame(), message: messages.none }
  if (Math.min(full.width, full.height) < 64) return none

  const grey = greyGrid(picture)
  const threshold = otsu(histogramOf(grey.data))
  const bright = { ...grey, data: grey.data.map((value) => (value > threshold ? 1 : 0)) }
  const share = bright.data.reduce((sum, value) => sum + value, 0) / bright.data.length
  if (share < 0.08 || share > 0.94) return { quad: fullFrame(), message: messages.plain }

  const mask = opened(bright)
  const paper = largestPart(mask)
  if (paper.length / mask.data.length < 0.08) return none
  const quad = outermost(paper, mask)
  if (!quad) return none
  return { quad, message: isSure(quad, paper, mask, grey) ? messages.found : messages.unsure }
}

function greyGrid(picture: Raster): Grid {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const side = (length: number) => (scale === 1 ? length : Math.max(32, Math.round(length * scale)))
  const small = averaged(picture, side(picture.width), side(picture.height))
  return { width: small.width, height: small.height, data: greysOf(small) }
}

/** The points farthest towards the four corners of the photo, where they make a sheet. */
function outermost(places: Int32Array, { width, height }: Grid): ScanQuad | undefined {
  const most = (score: (x: number, y: number) => number): ScanPoint => {
    let best = { x: 0, y: 0, score: Number.NEGATIVE_INFINITY }
    for (const place of places) {
      const [x, y] = [place % width, Math.floor(place / width)]
      if (score(x, y) > best.score) best = { x, y, score: score(x, y) }
    }
    return { x: best.x / (width - 1), y: best.y / (height - 1) }
  }
  const quad: ScanQuad = [most((x, y) => -x - y), most((x, y) => x - y), most((x, y) => x + y), most((x, y) => y - x)]
  const isSheet = isValid(quad) && areaOf(quad) >= 0.12 && edgesOf(quad).every((edge) => distance(...edge) >= 0.06)
  return isSheet ? quad : undefined
}

function isSure(quad: ScanQuad, paper: Int32Array, mask: Grid, grey: Grid): boolean {
  const { width, height } = mask
  const samples = edgesOf(quad).flatMap(([from, to]) =>
    Array.from({ length: 23 }, (_, index) => {
      const share = (index + 1) / 24
      const x = Math.round((from.x + (to.x - from.x) * share) * (width - 1))
      const y = Math.round((from.y + (to.y - from.y) * share) * (height - 1))
      return { x, y }
    }),
  )
  const onPaper = samples.filter(({ x, y }) => isNear(mask, x, y)).length / samples.length

  const checked = paper.filter((_, index) => index % 5 === 0)
  const inside = checked.filter((place) =>
    isWithin(quad, { x: (place % width) / (width - 1), y: Math.floor(place / width) / (height - 1) }),
  )
  const coverage = inside.length / checked.length

  const steepness = steepnessOf(grey)
  const mean = steepness.reduce((sum, value) => sum + value, 0) / steepness.length
  const atEdges = samples.reduce((sum, { x, y }) => sum + (steepness[y * width + x] as number), 0) / samples.length
  const contrast = atEdges / Math.max(mean, 2)

  const confidence = 0.35 * onPaper + 0.35 * coverage + 0.3 * Math.min(1, contrast / 2)
  return confidence >= 0.55 && coverage >= 0.85 && contrast >= 1.3
}

function isNear({ width, height, data }: Grid, x: number, y: number): boolean {
  for (let row = Math.max(0, y - 1); row <= Math.min(height - 1, y + 1); row++) {
    for (let column = Math.max(0, x - 1); column <= Math.min(width - 1, x + 1); column++) {
      if (data[row * width + column]) return true
    }
  }
  return false
}

function isWithin(quad: ScanQuad, point: ScanPoint): boolean {
  const sides = edgesOf(quad).map((edge) => sideOf(edge, point))
  return sides.every((side) => side <= 1e-9) || sides.every((side) => side >= -1e-9)
}

/** How much the grey changes around each pixel, by the Sobel operator. */
function steepnessOf({ width, height, data }: Grid): Uint8Array {
  const result = new Uint8Array(data.length)
  for (let y = 1; y < height - 1; y++) {
    for (let at = y * width + 1; at < (y + 1) * width - 1; at++) {
      const grey = (right: number, down: number) => data[at + right + down * width] as number
      const across = grey(1, -1) + 2 * grey(1, 0) + grey(1, 1) - grey(-1, -1) - 2 * grey(-1, 0) - grey(-1, 1)
      const down = grey(-1, 1) + 2 * grey(0, 1) + grey(1, 1) - grey(-1, -1) - 2 * grey(0, -1) - grey(1, -1)
      result[at] = Math.min(255, Math.round(Math.hypot(across, down) / 4))
    }
  }
  return result
}
