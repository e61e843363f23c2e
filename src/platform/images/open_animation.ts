import { openGifFile } from '@/core/pictures/gif_file'
import type { ImageSize } from '@/core/pictures/image_size'
import type { Raster } from '@/core/pictures/raster'
import { readWebpAnimation, type WebpAnimation, webpOf } from '@/core/pictures/webp_animation'
import { canvasOf, toBeRead } from './canvas'
import { typeOf } from './picture_type'

/** A picture that moves, read one still after the other: all at once would fill a phone's memory. */
export interface MovingPicture extends ImageSize {
  readonly type: 'image/gif' | 'image/webp'
  readonly count: number
  /** 0 for ever. */
  readonly plays: number
  /** Its pixels are stored without loss. */
  readonly isExact: boolean
  /** Each as it is seen. The next one is drawn over it. */
  readonly stills: () => Iterable<Still> | AsyncIterable<Still>
}

interface Still {
  readonly picture: Raster
  readonly milliseconds: number
}

/** Nothing for pictures that don't move, and for files that are too damaged to tell. */
export async function openAnimation(file: Blob): Promise<MovingPicture | undefined> {
  const type = await typeOf(file)
  if (type !== 'image/gif' && type !== 'image/webp') return undefined
  const bytes = new Uint8Array(await file.arrayBuffer())
  const moving = type === 'image/gif' ? openGif(bytes) : openWebp(bytes)
  return moving && moving.count > 1 ? moving : undefined
}

function openGif(bytes: Uint8Array): MovingPicture | undefined {
  try {
    const { width, height, count, loop, pictures } = openGifFile(bytes)
    const plays = loop === undefined ? 1 : loop && loop + 1
    return { type: 'image/gif', width, height, count, plays, isExact: true, stills: () => stillsOf(pictures()) }
  } catch {
    // The browser shows its first picture all the same.
    return undefined
  }
}

function* stillsOf(pictures: ReturnType<ReturnType<typeof openGifFile>['pictures']>): Generator<Still> {
  for (const { picture, delay } of pictures) yield { picture, milliseconds: 10 * delay }
}

function openWebp(bytes: Uint8Array): MovingPicture | undefined {
  const animation = readWebpAnimation(bytes)
  if (!animation) return undefined
  const { width, height, plays, pictures } = animation
  const isExact = String.fromCharCode(...(pictures[0]?.parts.subarray(0, 4) ?? [])) === 'VP8L'
  return { type: 'image/webp', width, height, count: pictures.length, plays, isExact, stills: () => drawn(animation) }
}

/** Browsers that read single WebPs read these, also where they have no decoder for animations. */
async function* drawn({ width, height, pictures, profile }: WebpAnimation): AsyncGenerator<Still> {
  const { context } = canvasOf(width, height, toBeRead)
  for (const picture of pictures) {
    const { left, top, blends, clears, milliseconds } = picture
    const bitmap = await createImageBitmap(new Blob([webpOf(picture, profile)]))
    if (!blends) context.clearRect(left, top, picture.width, picture.height)
    context.drawImage(bitmap, left, top)
    bitmap.close()
    yield { picture: context.getImageData(0, 0, width, height) as Raster, milliseconds }
    if (clears) context.clearRect(left, top, picture.width, picture.height)
  }
}
