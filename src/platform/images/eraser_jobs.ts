import { FormatError } from '@/core/errors'
import { fillMarks } from '@/core/pictures/fill_marks'
import { distanceFromEdge } from '@/core/pictures/marked_picture'
import { type Box, hasTransparency, newRaster, type Raster } from '@/core/pictures/raster'
import { canvasOf, contextOf, drawnRaster, rasterOf } from './canvas'
import { openPicture, reduction, workedSize } from './open_picture'
import { typeOf } from './picture_type'
import { drawStrokes, type Stroke } from './strokes'
import { type ImageTransformResult, typeFor, writePicture } from './write_picture'

/** What an eraser has changed: pixels of the full picture, transparent where nothing was marked. */
export interface Patch {
  readonly left: number
  readonly top: number
  readonly pixels: Raster
  /** What was marked, where changed pixels can be transparent themselves. */
  readonly marks?: Raster | undefined
}

/** Puts a patch in the place of what was there. */
function lay(context: OffscreenCanvasRenderingContext2D, { left, top, pixels, marks }: Patch, scale = 1): void {
  const place = [left * scale, top * scale, pixels.width * scale, pixels.height * scale] as const
  if (marks) {
    context.globalCompositeOperation = 'destination-out'
    context.drawImage(drawnRaster(marks), ...place)
    context.globalCompositeOperation = 'lighter'
  }
  context.drawImage(drawnRaster(pixels), ...place)
  context.globalCompositeOperation = 'source-over'
}

/** Marks drawn on a smaller picture of the given size. */
export interface Marks {
  readonly width: number
  readonly height: number
  readonly strokes: readonly Stroke[]
}

interface MarkedPart {
  readonly box: Box
  readonly picture: Raster
  /** 1 where something is to be taken away. */
  readonly marked: Uint8Array
}

/** Marks reach a little further: what is to go rarely ends where the finger did. */
const grownBy = 3

/** The marked part of the full picture with enough around it to fill it from. */
async function markedPart(file: Blob, patches: readonly Patch[], marks: Marks): Promise<MarkedPart> {
  const { bitmap } = await openPicture(file)
  const { width, height } = bitmap
  const scale = width / marks.width
  const found = boundsOf(marks, scale, bitmap)
  if (!found) throw new FormatError('请先涂抹要去除的水印')
  const box = grown(found, Math.max(100, Math.min(found.width, found.height)), bitmap)
  const mask = canvasOf(box.width, box.height)
  mask.context.translate(-box.left, -box.top)
  mask.context.scale(scale, scale)
  const wider = (2 * grownBy) / scale
  drawStrokes(
    mask.context,
    marks.strokes.map((stroke) => ({ ...stroke, width: stroke.width + wider })),
  )
  const drawn = rasterOf(mask.canvas).data
  const marked = Uint8Array.from({ length: box.width * box.height }, (_, at) => (drawn[4 * at + 3] ? 1 : 0))
  const count = marked.reduce((sum, mark) => sum + mark, 0)
  if (count > (width * height) / 2 || count === marked.length) {
    throw new FormatError('涂抹范围过大，请保留周围画面作为参考')
  }
  const part = canvasOf(box.width, box.height)
  part.context.translate(-box.left, -box.top)
  part.context.drawImage(bitmap, 0, 0)
  bitmap.close()
  for (const patch of patches) lay(part.context, patch)
  return { box, picture: rasterOf(part.canvas), marked }
}

/** The part of the full picture that the strokes reach. */
function boundsOf({ strokes }: Marks, scale: number, full: { width: number; height: number }): Box | undefined {
  const reached = strokes.flatMap(({ width, points }) =>
    points.map(({ x, y }) => ({ x: x * scale, y: y * scale, reach: (width * scale) / 2 + grownBy })),
  )
  if (reached.length === 0) return undefined
  const within = (at: number, length: number) => Math.min(length, Math.max(0, at))
  const left = within(Math.floor(Math.min(...reached.map(({ x, reach }) => x - reach))), full.width - 1)
  const top = within(Math.floor(Math.min(...reached.map(({ y, reach }) => y - reach))), full.height - 1)
  const right = within(Math.ceil(Math.max(...reached.map(({ x, reach }) => x + reach))), full.width)
  const bottom = within(Math.ceil(Math.max(...reached.map(({ y, reach }) => y + reach))), full.height)
  return { left, top, width: Math.max(1, right - left), height: Math.max(1, bottom - top) }
}

function grown({ left, top, width, height }: Box, by: number, full: { width: number; height: number }): Box {
  const [from, to] = [Math.max(0, left - by), Math.min(full.width, left + width + by)]
  const [upper, lower] = [Math.max(0, top - by), Math.min(full.height, top + height + by)]
  return { left: from, top: upper, width: to - from, height: lower - upper }
}

/** The marked pixels of what a part has become. They fade in over `soft` pixels where they don't fit exactly. */
function patchOf({ box, picture, marked }: MarkedPart, { data }: Raster, soft = 0): Patch {
  const pixels = newRaster(box.width, box.height)
  const marks = hasTransparency(picture) ? newRaster(box.width, box.height) : undefined
  const distances = soft ? distanceFromEdge({ ...box, marked }) : undefined
  for (let at = 0; at < marked.length; at++) {
    if (!marked[at]) continue
    const share = distances ? Math.min(1, (distances[at] as number) / (soft + 1)) : 1
    pixels.data.set(data.subarray(4 * at, 4 * at + 3), 4 * at)
    pixels.data[4 * at + 3] = (data[4 * at + 3] as number) * share
    if (marks) marks.data[4 * at + 3] = 255 * share
  }
  return { left: box.left, top: box.top, pixels, marks }
}

/** Fills what is marked from the picture itself. */
export async function eraseMarks(file: Blob, patches: readonly Patch[], marks: Marks): Promise<Patch> {
  const part = await markedPart(file, patches, marks)
  return patchOf(part, fillMarks(part.picture, part.marked))
}

export interface PackedPart {
  readonly part: MarkedPart
  /** The part as a JPEG, and a PNG of the same size that is white where something is marked. */
  readonly image: Blob
  readonly mask: Blob
}

const longestSent = 2048

/** What a service gets to see that fills the marks: the marked part alone. */
export async function packMarks(file: Blob, patches: readonly Patch[], marks: Marks): Promise<PackedPart> {
  const part = await markedPart(file, patches, marks)
  const { width, height } = part.box
  const scale = Math.min(1, longestSent / Math.max(width, height))
  const size = [Math.max(1, Math.round(width * scale)), Math.max(1, Math.round(height * scale))] as const
  const small = canvasOf(...size)
  small.context.imageSmoothingQuality = 'high'
  small.context.drawImage(drawnRaster(part.picture), 0, 0, ...size)

  const white = newRaster(width, height)
  for (let at = 0; at < part.marked.length; at++) if (part.marked[at]) white.data.fill(255, 4 * at, 4 * at + 4)
  const mask = canvasOf(...size)
  mask.context.drawImage(drawnRaster(white), 0, 0, ...size)
  const drawn = mask.context.getImageData(0, 0, ...size)
  // What is marked in part is marked.
  for (let at = 0; at < drawn.data.length; at += 4) {
    const light = drawn.data[at + 3] ? 255 : 0
    drawn.data.set([light, light, light, 255], at)
  }
  mask.context.putImageData(drawn, 0, 0)
  return {
    part,
    image: await small.canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 }),
    mask: await mask.canvas.convertToBlob({ type: 'image/png' }),
  }
}

/** Takes the marked pixels of a service's answer, which may be smaller than the part of the picture. */
export async function unpackMarks({ part, mask }: PackedPart, answer: Blob): Promise<Patch> {
  const [filled, sent] = await Promise.all([createImageBitmap(answer).catch(() => undefined), createImageBitmap(mask)])
  if (filled?.width !== sent.width || filled.height !== sent.height) {
    throw new FormatError('去水印服务返回的图片无效，请稍后重试')
  }
  const { canvas, context } = canvasOf(part.box.width, part.box.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(filled, 0, 0, canvas.width, canvas.height)
  return patchOf(part, withAlpha(rasterOf(canvas), part), grownBy)
}

/** A service sees transparent places as black and gives back no alpha: that is filled in here. */
function withAlpha({ data, ...size }: Raster, { picture, marked }: MarkedPart): Raster {
  if (hasTransparency(picture)) {
    const filled = fillMarks(picture, marked)
    for (let at = 0; at < data.length; at += 4) {
      const alpha = filled.data[at + 3] as number
      for (let channel = at; channel < at + 3; channel++) {
        data[channel] = ((data[channel] as number) * 255) / Math.max(1, alpha)
      }
      data[at + 3] = alpha
    }
  }
  return { data, ...size }
}

/** The picture as it looks now, at the size of its preview. */
export function showPatches(preview: Raster, full: { width: number; height: number }, patches: readonly Patch[]) {
  const canvas = drawnRaster(preview)
  // Very large pictures are worked on with fewer pixels than they have.
  const scale = preview.width / workedSize(full).width
  for (const patch of patches) lay(contextOf(canvas), patch, scale)
  return canvas.transferToImageBitmap()
}

export async function saveErased(file: Blob, patches: readonly Patch[]): Promise<ImageTransformResult> {
  const { bitmap, full } = await openPicture(file)
  const { canvas, context } = canvasOf(bitmap.width, bitmap.height)
  context.drawImage(bitmap, 0, 0)
  bitmap.close()
  for (const patch of patches) lay(context, patch)
  const sourceType = await typeOf(file)
  const written = await writePicture(canvas, typeFor(sourceType, canvas, sourceType !== 'image/jpeg'))
  return { ...written, notice: reduction(full, canvas) }
}
