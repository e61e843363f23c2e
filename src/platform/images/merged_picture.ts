import type { ImageSize } from '@/core/pictures/image_size'
import { lineUp } from '@/domain/services/images/tiles'
import { canvasOf } from './canvas'
import { openPicture, pixelLimit } from './open_picture'
import { type MadeFile, writePicture } from './write_picture'

export interface MergeLook {
  readonly direction: 'down' | 'across'
  readonly gap: number
  readonly ground: string
}

/** An empty sheet for pictures in a line, and where each of them stands on it. It is reduced to fit both bounds. */
function sheetFor(sizes: readonly ImageSize[], look: MergeLook, mostPixels: number, longestSide: number) {
  const line = lineUp(sizes, look.direction, look.gap)
  const scale = Math.min(
    1,
    Math.sqrt(mostPixels / (line.width * line.height)),
    longestSide / Math.max(line.width, line.height),
  )
  const sheet = canvasOf(Math.max(1, Math.floor(line.width * scale)), Math.max(1, Math.floor(line.height * scale)))
  sheet.context.fillStyle = look.ground
  sheet.context.fillRect(0, 0, sheet.canvas.width, sheet.canvas.height)
  sheet.context.imageSmoothingQuality = 'high'
  const places = line.places.map(({ left, top, width, height }) => {
    const [x, y] = [Math.round(left * scale), Math.round(top * scale)]
    return [x, y, Math.round((left + width) * scale) - x, Math.round((top + height) * scale) - y] as const
  })
  return { ...sheet, places, isReduced: scale < 1 }
}

/** Several pictures as one, all as wide or as high as the largest. One after the other is decoded at its size. */
export async function mergePictures(
  files: readonly File[],
  sizes: readonly ImageSize[],
  { type, ...look }: MergeLook & { readonly type: 'image/jpeg' | 'image/png' },
  report?: (done: number) => void,
): Promise<MadeFile> {
  const longestSide = type === 'image/jpeg' ? 65_500 : Number.POSITIVE_INFINITY
  const { canvas, context, places, isReduced } = sheetFor(sizes, look, pixelLimit(), longestSide)
  for (const [index, place] of places.entries()) {
    const file = files[index]
    if (!file) continue
    const { bitmap } = await openPicture(file, { maxSide: Math.max(place[2], place[3]) })
    context.drawImage(bitmap, ...place)
    bitmap.close()
    report?.((index + 1) / files.length)
  }
  const notice = isReduced ? `拼接后的图片较大，已缩小到 ${canvas.width} × ${canvas.height}` : undefined
  return { ...(await writePicture(canvas, type)), notice }
}

/** The same from small pictures that are there already. */
export function previewMerged(
  pictures: readonly { readonly thumbnail: ImageBitmap; readonly full: ImageSize }[],
  look: MergeLook,
): ImageBitmap {
  const sizes = pictures.map(({ full }) => full)
  const { canvas, context, places } = sheetFor(sizes, look, 1_000_000, 2000)
  for (const [index, place] of places.entries()) {
    const thumbnail = pictures[index]?.thumbnail
    if (thumbnail) context.drawImage(thumbnail, ...place)
  }
  return canvas.transferToImageBitmap()
}
