import { VideoSample } from 'mediabunny'
import { watermarkPlace } from '@/domain/services/media/watermark_place'
import { canvasOf } from '@/platform/images/canvas'
import type { ClipPictures } from './clip_edits'
import type { MakePicture } from './encode_pictures'

/** Draws each picture anew, upright. */
export function drawnPictures({ size, fit, mark }: ClipPictures): MakePicture {
  const { canvas, context } = canvasOf(size.width, size.height)
  return (sample) => {
    context.globalAlpha = 1
    sample.drawWithFit(context, { fit: fit ?? 'fill' })
    if (mark) {
      const { x, y, width, height } = watermarkPlace(size, mark.bitmap, mark)
      context.globalAlpha = mark.opacity
      context.drawImage(mark.bitmap, x, y, width, height)
    }
    return new VideoSample(canvas, { timestamp: sample.timestamp, duration: sample.duration })
  }
}
