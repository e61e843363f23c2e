import { boundsOf } from '@/core/pictures/bounds'
import { filmColours } from '@/core/pictures/film_colours'
import { startGif } from '@/core/pictures/gif_writer'
import type { ImageSize } from '@/core/pictures/image_size'
import { crop, type Raster } from '@/core/pictures/raster'
import { pixelParts, type WebpPicture, writeWebpAnimation } from '@/core/pictures/webp_animation'
import { drawnRaster } from './canvas'
import type { MovingPicture } from './open_animation'
import { writePicture } from './write_picture'
import { writeWebP } from './write_webp'

type Report = (done: number) => void

export interface AnimationLook extends ImageSize {
  readonly type: MovingPicture['type']
  /** 0 to 1, which loses nothing. */
  readonly quality: number
  /** What each still becomes, in that size. */
  readonly change: (still: Raster) => Raster
  /** All colours of the result are in the source's stills. */
  readonly keepsColours: boolean
}

/** Writes each still as soon as it is changed: only the finished file grows in memory. */
export async function writeAnimation(
  source: MovingPicture,
  look: AnimationLook,
  report?: Report,
): Promise<Uint8Array<ArrayBuffer>> {
  const file = look.type === 'image/gif' ? await gifFile(source, look) : webpFile(source, look)
  let done = 0
  for await (const { picture, milliseconds } of source.stills()) {
    await file.add(look.change(picture), milliseconds)
    report?.(++done / source.count)
  }
  return file.end()
}

/** How much worse than wanted a channel gets at quality 0. */
const mostLoss = 64
const samples = 10

async function gifFile(source: MovingPicture, { width, height, quality, change, keepsColours }: AnimationLook) {
  const loop = source.plays === 1 ? undefined : source.plays && source.plays - 1
  const colours = keepsColours ? undefined : filmColours(await someOf(source, change))
  const gif = startGif({ width, height }, { loop, colours, loss: Math.round(mostLoss * (1 - quality)) })
  return {
    add: (still: Raster, milliseconds: number) => gif.add(still, Math.round(milliseconds / 10)),
    end: gif.end,
  }
}

async function someOf(source: MovingPicture, change: AnimationLook['change']): Promise<Raster[]> {
  const found: Raster[] = []
  const step = Math.ceil(source.count / samples)
  let at = 0
  for await (const { picture } of source.stills()) {
    if (at++ % step === 0) found.push(change(picture))
  }
  return found
}

function webpFile({ plays }: MovingPicture, { width, height, quality }: AnimationLook) {
  const pictures: WebpPicture[] = []
  let shown = new Uint32Array(width * height)
  return {
    async add(still: Raster, milliseconds: number): Promise<void> {
      const pixels = new Uint32Array(still.data.slice().buffer)
      const news = boundsOf(width, height, (at) => pixels[at] !== shown[at]) ?? { left: 0, top: 0, width: 1, height: 1 }
      // The format knows only even places.
      const [left, top] = [news.left & ~1, news.top & ~1]
      const box = { left, top, width: news.left + news.width - left, height: news.top + news.height - top }
      const part = crop(still, box)
      const before = crop({ width, height, data: new Uint8ClampedArray(shown.buffer) }, box)
      const blends = quality === 1 && leaveOut(part, before)
      const { data } = part
      const bytes =
        quality === 1
          ? new Uint8Array(await (await writeWebP(new ImageData(data, box.width, box.height), 1)).arrayBuffer())
          : (await writePicture(drawnRaster(part), 'image/webp', { quality })).bytes
      pictures.push({ ...box, milliseconds, blends, parts: pixelParts(bytes) })
      shown = pixels
    },
    end: () => writeWebpAnimation({ width, height, plays, pictures }),
  }
}

/** What is there already need not be stored again, unless something lets the ground shine through. */
function leaveOut({ data }: Raster, before: Raster): boolean {
  const [now, earlier] = [data, before.data].map(({ buffer }) => new Uint32Array(buffer)) as [Uint32Array, Uint32Array]
  if (now.some((pixel, at) => pixel !== earlier[at] && pixel >>> 24 !== 255)) return false
  for (let at = 0; at < now.length; at++) if (now[at] === earlier[at]) now[at] = 0
  return true
}
