import type { Options } from './media_arguments'
import type { MediaOperation } from './media_model'
import type { Size } from './video_size'

interface Source extends Size {
  /** Bits per second of its picture. */
  readonly bitRate: number
  /** As ffprobe names it. */
  readonly codec?: string
}

/** Joined clips may need more for the size of the largest, and pictures in reverse take more. */
const mayTakeMore: readonly MediaOperation[] = ['mergeVideo', 'reverseVideo']

/**
 * Bits per second for pictures that are encoded anew: as chosen, but no more than the source has. That would only make the
 * file larger. A smaller size needs less, though more for each pixel.
 */
export function pictureBitrate(
  operation: MediaOperation,
  { videoBitrate }: Options,
  source: Source,
  made: Size = source,
): number {
  const chosen = videoBitrate(source.bitRate)
  if (source.bitRate <= 0 || mayTakeMore.includes(operation)) return chosen
  const share = (made.width * made.height) / (source.width * source.height)
  // Newer codecs tell the same in half.
  const own = operation === 'convertVideo' && source.codec !== 'h264' ? 2 * source.bitRate : source.bitRate
  return Math.min(chosen, Math.max(100_000, Math.round(own * Math.min(1, share) ** 0.75)))
}
