import { FormatError } from '@/core/errors'
import { roundHalfAway } from '@/core/number_text'
import { encodableSize } from '../media/video_size'
import { longestSide, mostPixels, type VideoDimensions } from './video_geometry_tools'

export interface VideoCompressionPlan extends VideoDimensions {
  /** Bits per second. */
  readonly bitrate: number
  readonly estimatedBytes: number
}

interface Source extends VideoDimensions {
  readonly durationSeconds: number
  readonly hasAudio?: boolean
}

/** In bits per second; what is below it stays as it was. */
const richestSound = 192_000

/** What a clip becomes when its sides are scaled and its picture gets this bit rate. */
export function plan(
  { width, height, durationSeconds, hasAudio = false }: Source,
  { bitrate, scale }: { bitrate: number; scale: number },
): VideoCompressionPlan {
  if (width < 1 || height < 1 || !(durationSeconds > 0)) throw new FormatError('源视频信息无效')
  if (!(scale >= 0.25 && scale <= 1)) throw new FormatError('画面缩放比例必须在 25% 到 100% 之间')
  if (!(bitrate >= 500_000 && bitrate <= 8_000_000)) throw new FormatError('视频码率必须在 0.5 到 8 Mbps 之间')
  const evenBelow = (side: number) => Math.max(2, 2 * Math.floor(roundHalfAway(side * scale) / 2))
  const scaled = { width: evenBelow(width), height: evenBelow(height) }
  // Those of drones are a little wider than phones play: they only get smaller.
  const played = (side: number) => Math.min(longestSide, side)
  if (played(scaled.width) * played(scaled.height) > mostPixels) throw new FormatError('输出画面不能超过 829 万像素')
  const estimatedBytes = roundHalfAway((durationSeconds * (bitrate + (hasAudio ? richestSound : 0))) / 8)
  return { ...encodableSize(scaled), bitrate, estimatedBytes }
}
