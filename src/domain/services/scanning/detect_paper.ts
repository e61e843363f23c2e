import { greysOf, histogramOf, otsu } from '@/core/pictures/grey'
import type { ImageSize } from '@/core/pictures/image_size'
import type { Raster } from '@/core/pictures/raster'
import { averaged } from '@/core/pictures/resample'
import { type Grid, largestPart, opened } from './mask'
import { areaOf, fullFrame, type ScanPoint, type ScanQuad } from './scan_quad'
import { fitted, grown, isSheet, supportOf, type Views } from './sheet_sides'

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

/** Finding a sheet takes few pixels, placing its corners more. */
const longestSides = { finding: 240, placing: 480 }

/** So much of each side has to be seen. */
const sureSupport = 0.9

/** Of two likely sheets, the larger one mostly holds the other: a page with a lit part or a table on it. */
const worthOfSize = 0.2

/**
 * Proposes the corners of the sheet in an upright photo. The picture may be smaller than the photo that it shows. Always
 * gives corners; the message tells how sure they are.
 */
export function detectPaper(picture: Raster, full: ImageSize = picture): ScanDetectResult {
  const none = { quad: fullFrame(), message: messages.none }
  if (Math.min(full.width, full.height) < 64) return none

  const views = viewsOf(picture, longestSides.placing)
  const found = viewsOf(picture, longestSides.finding)
    .flatMap((small, at) => levels.flatMap((level) => sheetsAt(level, small, views[at] ?? small, views)))
    .map((quad) => ({ quad, support: supportOf(quad, views) }))
  const worth = ({ quad, support }: (typeof found)[number]) => support + worthOfSize * areaOf(quad)
  const [first, ...others] = found
  if (!first) return isPlain(views[0]) ? { ...none, message: messages.plain } : none
  const { quad, support } = others.reduce((best, other) => (worth(other) > worth(best) ? other : best), first)
  return { quad, message: support >= sureSupport ? messages.found : messages.unsure }
}

/** In grey, and how white it is: coloured grounds are darker there. */
function viewsOf(picture: Raster, longestSide: number): Views {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const side = (length: number) => (scale === 1 ? length : Math.max(32, Math.round(length * scale)))
  const small = averaged(picture, side(picture.width), side(picture.height))
  const { width, height, data } = small
  const whites = new Uint8Array(width * height)
  for (let pixel = 0, at = 0; pixel < whites.length; pixel++, at += 4) {
    whites[pixel] = Math.min(data[at] as number, data[at + 1] as number, data[at + 2] as number)
  }
  return [
    { width, height, data: greysOf(small) },
    { width, height, data: whites },
  ]
}

/** A photo that is cut into dark and bright at all of these mostly shows its sheet alone at one of them. */
const levels = Array.from({ length: 13 }, (_, step) => 40 + 16 * step)

function sheetsAt(level: number, small: Grid, view: Grid, views: Views): ScanQuad[] {
  const mask = opened({ ...small, data: small.data.map((value) => (value > level ? 1 : 0)) })
  const part = largestPart(mask)
  const share = part.length / mask.data.length
  const rough = share >= 0.08 && share <= 0.97 ? outermost(part, mask) : undefined
  if (!rough) return []
  const quad = fitted(rough, view) ?? rough
  const larger = grown(quad, views)
  return larger ? [quad, fitted(larger, view) ?? larger] : [quad]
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
  return isSheet(quad) ? quad : undefined
}

/** Nearly all of one brightness. */
function isPlain({ data }: Grid): boolean {
  const threshold = otsu(histogramOf(data))
  const share = data.reduce((sum, value) => sum + (value > threshold ? 1 : 0), 0) / data.length
  return share < 0.08 || share > 0.94
}
