import { VideoSample } from 'mediabunny'
import { canvasOf } from '@/platform/images/canvas'
import type { Size } from './encode_pictures'

type Draw = (context: OffscreenCanvasRenderingContext2D, sample: VideoSample) => void

/** Draws each picture anew, upright. */
export function drawnPictures({ width, height }: Size, draw: Draw): (sample: VideoSample) => VideoSample {
  const { canvas, context } = canvasOf(width, height)
  return (sample) => {
    draw(context, sample)
    return new VideoSample(canvas, { timestamp: sample.timestamp, duration: sample.duration })
  }
}
