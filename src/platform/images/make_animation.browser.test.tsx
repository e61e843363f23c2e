import { expect, test } from 'vitest'
import { startGif } from '@/core/pictures/gif_writer'
import { newRaster, type Raster } from '@/core/pictures/raster'
import { pixelParts, writeWebpAnimation } from '@/core/pictures/webp_animation'
import { openAnimation } from './open_animation'
import { makePicture, openPreview } from './picture_jobs'
import { writeWebP } from './write_webp'

const red = [255, 0, 0, 255]
const nothing = [0, 0, 0, 0]

/** A red square of 20 pixels that jumps to the right over nothing. */
function still(left: number): Raster {
  const picture = newRaster(60, 20)
  for (let at = 0; at < 1200; at++) {
    const x = at % 60
    picture.data.set(x >= left && x < left + 20 ? red : nothing, 4 * at)
  }
  return picture
}

const places = [0, 20, 40]

function gif(): Uint8Array<ArrayBuffer> {
  const file = startGif({ width: 60, height: 20 }, { loop: 2 })
  for (const left of places) file.add(still(left), 7)
  return file.end()
}

async function webp(): Promise<Uint8Array<ArrayBuffer>> {
  const pictures = places.map(async (left) => {
    const { data } = still(left)
    const bytes = new Uint8Array(await (await writeWebP(new ImageData(data, 60, 20), 1)).arrayBuffer())
    const place = { left: 0, top: 0, width: 60, height: 20 }
    return { ...place, milliseconds: 70, blends: false, parts: pixelParts(bytes) }
  })
  return writeWebpAnimation({ width: 60, height: 20, plays: 3, pictures: await Promise.all(pictures) })
}

/** What the browser shows of each picture at the middle of the square's three places. */
async function seen(bytes: Uint8Array<ArrayBuffer>, type: string, points: readonly (readonly [number, number])[]) {
  const decoder = new ImageDecoder({ type, data: bytes })
  await decoder.tracks.ready
  const pictures: unknown[] = []
  for (let frameIndex = 0; frameIndex < (decoder.tracks.selectedTrack?.frameCount ?? 0); frameIndex++) {
    const { image } = await decoder.decode({ frameIndex })
    const context = new OffscreenCanvas(image.displayWidth, image.displayHeight).getContext('2d')
    context?.drawImage(image, 0, 0)
    const reds = points.map(([x, y]) => (context?.getImageData(x, y, 1, 1).data[3] ? 'red' : ''))
    pictures.push([image.duration, ...reds])
  }
  return pictures
}

test.each([
  { kind: 'GIF', type: 'image/gif', make: gif },
  { kind: 'WebP', type: 'image/webp', make: webp },
])('a $kind that moves still does when it is turned, resized and compressed', async ({ type, make }) => {
  const file = new File([await make()], 'a')
  expect(await openPreview(file, 'crop')).toMatchObject({ frames: 3, notice: undefined })
  const moving = [
    [70_000, 'red', '', ''],
    [70_000, '', 'red', ''],
    [70_000, '', '', 'red'],
  ]
  const turned = await makePicture(file, 'rotateFlip', { seen: { mirrored: false, turns: 1 } })
  const below = [10, 30, 50].map((y) => [10, y] as const)
  expect([turned.width, turned.height, await seen(turned.bytes, type, below)]).toEqual([20, 60, moving])
  expect(await openAnimation(new Blob([turned.bytes]))).toMatchObject({ plays: 3, count: 3 })

  const small = await makePicture(file, 'resize', { width: 30, height: 10 })
  const halved = [5, 15, 25].map((x) => [x, 5] as const)
  expect([small.width, small.height, await seen(small.bytes, type, halved)]).toEqual([30, 10, moving])

  const beside = [10, 30, 50].map((x) => [x, 10] as const)
  const compress = (type: string) => makePicture(file, 'compress', { way: 'quality', quality: 50, type })
  expect(await seen((await compress('same')).bytes, type, beside)).toEqual(moving)
  expect(await compress('image/jpeg')).toMatchObject({ extension: 'jpg', notice: 'JPG 不能动，只保留了第一帧' })
})
