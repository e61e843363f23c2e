import type { VideoSample } from 'mediabunny'
import type { Options } from '@/domain/services/media/media_arguments'
import type { VideoWatermarkPosition } from '@/domain/services/media/media_model'
import { encodableSize } from '@/domain/services/media/video_size'
import { watermarkPlace } from '@/domain/services/media/watermark_place'
import { openPicture } from '@/platform/images/open_picture'
import type { Range } from './copy_packets'
import { drawnPictures } from './draw_pictures'
import type { Size } from './encode_pictures'
import type { ClipOperation } from './process'

/** What becomes of a clip; what isn't named stays as it is. */
export interface ClipEdit {
  readonly range?: Range
  readonly isSilent?: boolean
  /** Clockwise, beside how it is turned already. */
  readonly degrees?: number
  /** The pictures are encoded anew, in this size as shown. */
  readonly size?: Size
  /** They are drawn anew, upright. */
  readonly make?: (sample: VideoSample) => VideoSample
}

type Plan = (options: Options, shown: Size, auxiliary?: File) => ClipEdit | undefined | Promise<ClipEdit | undefined>

const resize: Plan = (options) => ({ size: options.size() })

export const clipEdits: Record<ClipOperation, Plan> = {
  muteVideo: () => ({ isSilent: true }),
  rotateVideo: ({ integer }) => ({ degrees: integer('degrees', 90, 0, 270) }),
  trimVideo: (options, shown) => ({ range: options.range(), size: encodableSize(shown) }),
  compressVideo: resize,
  resizeVideo: resize,
  convertVideo: resize,
  cropVideo: ({ given, ...options }) => {
    const size = options.size()
    const fit = given.cover === true ? 'cover' : 'contain'
    return { size, make: drawnPictures(size, (context, sample) => sample.drawWithFit(context, { fit })) }
  },
  watermarkVideo: async ({ number, given }, shown, auxiliary) => {
    if (!auxiliary) return undefined
    const size = encodableSize(shown)
    const { bitmap } = await openPicture(auxiliary, { maxSide: Math.max(size.width, size.height) })
    const { x, y, width, height } = watermarkPlace(size, bitmap, {
      position: given.position as VideoWatermarkPosition,
      widthRatio: number('widthRatio', 0.2, 0.05, 0.5),
      marginRatio: number('marginRatio', 0.035, 0, 0.15),
    })
    const opacity = number('opacity', 0.8, 0.1, 1)
    const make = drawnPictures(size, (context, sample) => {
      context.globalAlpha = 1
      sample.draw(context, 0, 0, size.width, size.height)
      context.globalAlpha = opacity
      context.drawImage(bitmap, x, y, width, height)
    })
    return { size, make }
  },
}
