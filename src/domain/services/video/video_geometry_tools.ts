import { FormatError } from '@/core/errors'
import { roundHalfAway } from '@/core/number_text'

export interface VideoDimensions {
  readonly width: number
  readonly height: number
}

export const longestSide = 3840
export const mostPixels = 3840 * 2160

/** The canvas of a shape such as "16:9" with this shorter side. */
export function aspectCanvas(ratio: string, shortEdge: number): VideoDimensions {
  if (!(shortEdge >= 360 && shortEdge <= 1080)) throw new FormatError('短边尺寸必须在 360 到 1080 像素之间')
  const [across = 0, down = 0] = ['1:1', '4:3', '16:9', '9:16'].includes(ratio) ? ratio.split(':').map(Number) : []
  if (!across) throw new FormatError('当前支持 1:1、4:3、16:9 与 9:16')
  const side = (parts: number) => evenAbove(Math.trunc((shortEdge * parts) / Math.min(across, down)))
  return { width: side(across), height: side(down) }
}

/** With `keepAspect` the height follows from the width and the source's shape. */
export function resize(keepAspect: boolean, wanted: VideoDimensions, source: VideoDimensions): VideoDimensions {
  if (source.width < 1 || source.height < 1) throw new FormatError('源视频尺寸无效')
  if (!(wanted.width >= 160 && wanted.height >= 90)) throw new FormatError('输出尺寸不能小于 160 × 90')
  const height = keepAspect ? roundHalfAway((wanted.width * source.height) / source.width) : wanted.height
  const planned = { width: evenAbove(wanted.width), height: evenAbove(height) }
  // Upright clips may be as tall as others are wide.
  if (Math.max(planned.width, planned.height) > longestSide || planned.width * planned.height > mostPixels) {
    throw new FormatError('输出画面不能超过 3840 × 2160 或 829 万像素')
  }
  return planned
}

function evenAbove(side: number): number {
  return side + (side % 2)
}
