import { VideoSample } from 'mediabunny'
import { addedLight, colourMatrix, type PictureColours } from '@/domain/services/media/picture_colours'
import { watermarkPlace } from '@/domain/services/media/watermark_place'
import { canvasOf } from '@/platform/images/canvas'
import type { ClipPictures } from './clip_edits'
import type { MakePicture } from './encode_pictures'

/** Draws each picture anew, upright. */
export function drawnPictures({ size, fit, mark, colours }: ClipPictures): MakePicture {
  const { canvas, context } = canvasOf(size.width, size.height)
  const hasFilter = 'filter' in context
  return (sample) => {
    context.globalAlpha = 1
    if (colours && hasFilter) context.filter = colourFilter(colours)
    sample.drawWithFit(context, { fit: fit ?? 'fill' })
    if (colours && hasFilter) addLight(context, colours)
    else if (colours) recolour(context, colours)
    if (mark) {
      const { x, y, width, height } = watermarkPlace(size, mark.bitmap, mark)
      context.globalAlpha = mark.opacity
      context.drawImage(mark.bitmap, x, y, width, height)
    }
    return new VideoSample(canvas, { timestamp: sample.timestamp, duration: sample.duration })
  }
}

/** For WebKit, whose canvas has no filters. */
function recolour(context: OffscreenCanvasRenderingContext2D, colours: PictureColours): void {
  const picture = context.getImageData(0, 0, context.canvas.width, context.canvas.height)
  const { data } = picture
  const [rr = 0, rg = 0, rb = 0, , light = 0, gr = 0, gg = 0, gb = 0, , , br = 0, bg = 0, bb = 0] =
    colourMatrix(colours)
  const added = 255 * light
  for (let at = 0; at < data.length; at += 4) {
    const [r, g, b] = [data[at] as number, data[at + 1] as number, data[at + 2] as number]
    data[at] = rr * r + rg * g + rb * b + added
    data[at + 1] = gr * r + gg * g + gb * b + added
    data[at + 2] = br * r + bg * g + bb * b + added
  }
  context.putImageData(picture, 0, 0)
}

/** Contrast also takes the colours further apart, which saturation must not do again. */
function colourFilter({ contrast, saturation }: PictureColours): string {
  const least = Math.max(contrast, 0.01)
  return `saturate(${saturation / least}) contrast(${least})`
}

/** What the filter, which keeps the middle between black and white where it is, has left to add or to take. */
function addLight(context: OffscreenCanvasRenderingContext2D, colours: PictureColours): void {
  const light = addedLight(colours) - (1 - colours.contrast) / 2
  const lay = (operation: GlobalCompositeOperation, share: number) => {
    context.globalCompositeOperation = operation
    context.fillStyle = `rgb(${share * 100}% ${share * 100}% ${share * 100}%)`
    context.fillRect(0, 0, context.canvas.width, context.canvas.height)
  }
  context.filter = 'none'
  // Nothing takes light away down to black, but adding it to the negative does.
  if (light < 0) lay('difference', 1)
  lay('lighter', Math.abs(light))
  if (light < 0) lay('difference', 1)
  context.globalCompositeOperation = 'source-over'
}
