import type { Options } from '@/domain/services/media/media_arguments'
import type { VideoWatermarkPosition, VideoWatermarkSettings } from '@/domain/services/media/media_model'
import type { PictureColours } from '@/domain/services/media/picture_colours'
import { encodableSize, type Size } from '@/domain/services/media/video_size'
import { openPicture } from '@/platform/images/open_picture'
import type { Range } from './copy_packets'
import type { ClipOperation } from './process'

/** What becomes of a clip; what isn't named stays as it is. */
export interface ClipEdit {
  readonly range?: Range
  readonly isSilent?: boolean
  /** Clockwise, beside how it is turned already. */
  readonly degrees?: number
  /** The pictures are encoded anew. */
  readonly pictures?: ClipPictures
}

export interface ClipPictures {
  /** As shown. */
  readonly size: Size
  /** How a picture of another shape lies in it: filling it, or whole between black bars. */
  readonly fit?: 'cover' | 'contain'
  readonly mark?: ClipMark
  readonly colours?: PictureColours
}

export interface ClipMark extends VideoWatermarkSettings {
  readonly bitmap: ImageBitmap
}

type Plan = (options: Options, shown: Size, auxiliary?: File) => ClipEdit | undefined | Promise<ClipEdit | undefined>

const resize: Plan = (options) => ({ pictures: { size: options.size() } })

export const clipEdits: Record<ClipOperation, Plan> = {
  muteVideo: () => ({ isSilent: true }),
  speedVideo: ({ number }) => ({
    range: { start: 0, end: Number.POSITIVE_INFINITY, rate: number('playbackRate', 1, 0.5, 2) },
  }),
  adjustVideoVolume: () => ({}),
  rotateVideo: ({ integer }) => ({ degrees: integer('degrees', 90, 0, 270) }),
  trimVideo: (options, shown) => ({ range: options.range(), pictures: { size: encodableSize(shown) } }),
  compressVideo: resize,
  resizeVideo: resize,
  convertVideo: resize,
  cropVideo: ({ given, ...options }) => ({
    pictures: { size: options.size(), fit: given.cover === true ? 'cover' : 'contain' },
  }),
  adjustVideoColor: ({ colours }, shown) => ({ pictures: { size: encodableSize(shown), colours: colours() } }),
  watermarkVideo: async ({ number, given }, shown, auxiliary) => {
    if (!auxiliary) return undefined
    const size = encodableSize(shown)
    const { bitmap } = await openPicture(auxiliary, { maxSide: Math.max(size.width, size.height) })
    const mark = {
      bitmap,
      position: given.position as VideoWatermarkPosition,
      widthRatio: number('widthRatio', 0.2, 0.05, 0.5),
      marginRatio: number('marginRatio', 0.035, 0, 0.15),
      opacity: number('opacity', 0.8, 0.1, 1),
    }
    return { pictures: { size, mark } }
  },
}
