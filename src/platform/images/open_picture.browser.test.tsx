import { expect, test, vi } from 'vitest'
import { pngPart } from '@/core/pictures/png_file'
import { canvasOf, rasterOf } from './canvas'
import { openPicture } from './open_picture'
import { clearExif, exifInfo } from './photo_details'
import { makePicture, openCommon, openPreview } from './picture_jobs'
import { typeOf } from './picture_type'
import { typeFor, writePicture } from './write_picture'

/** A photo that is stored lying on its side, as phones do: its left half is red, so its upright top is. */
async function lyingPhoto(type: 'image/jpeg' | 'image/png' | 'image/webp' = 'image/jpeg'): Promise<Blob> {
  const { canvas, context } = canvasOf(320, 160)
  context.fillStyle = 'blue'
  context.fillRect(0, 0, 320, 160)
  context.fillStyle = 'red'
  context.fillRect(0, 0, 160, 160)
  const photo = await canvas.convertToBlob({ type })
  const notes = [0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0]
  if (type === 'image/jpeg') {
    const segment = [Uint8Array.of(0xff, 0xe1, 0, notes.length + 8), 'Exif\0\0', Uint8Array.from(notes)]
    return new Blob([photo.slice(0, 2), ...segment, photo.slice(2)])
  }
  if (type === 'image/png') {
    return new Blob([photo.slice(0, 33), ...pngPart('eXIf', Uint8Array.from(notes)), photo.slice(33)])
  }
  const webp = new Uint8Array(await new Blob([photo, 'EXIF', Uint8Array.of(26, 0, 0, 0, ...notes)]).arrayBuffer())
  new DataView(webp.buffer).setUint32(4, webp.length - 8, true)
  // The browser has written a colour profile, so that there is a place that says what the file holds.
  webp[20] = 0x28
  return new Blob([webp])
}

test.each([
  { way: 'whole', type: 'image/jpeg', maxSide: undefined, size: [160, 320] },
  { way: 'decoded small', type: 'image/jpeg', maxSide: 100, size: [50, 100] },
  { way: 'whole', type: 'image/png', maxSide: undefined, size: [160, 320] },
  { way: 'decoded small', type: 'image/png', maxSide: 100, size: [50, 100] },
  { way: 'whole', type: 'image/webp', maxSide: undefined, size: [160, 320] },
  { way: 'decoded small', type: 'image/webp', maxSide: 100, size: [50, 100] },
] as const)('a photo taken upright opens upright: $type, $way', async ({ type, maxSide, size }) => {
  const { bitmap, full } = await openPicture(await lyingPhoto(type), { maxSide })
  expect([bitmap.width, bitmap.height]).toEqual(size)
  expect(full).toEqual({ width: 160, height: 320 })
  const { data, width, height } = rasterOf(bitmap)
  const red = (row: number) => data[4 * (row * width + Math.floor(width / 2))] ?? 0
  expect(red(5)).toBeGreaterThan(200)
  expect(red(height - 5)).toBeLessThan(50)
})

test.each(['image/png', 'image/jpeg'])('a picture one pixel wide is opened small: %s', async (type) => {
  const { canvas } = canvasOf(1, 4000)
  canvas.getContext('2d')
  const { bitmap, full } = await openPicture(await canvas.convertToBlob({ type }), { maxSide: 1280 })
  expect([bitmap.width, full]).toEqual([1, { width: 1, height: 4000 }])
})

test.each(['image/jpeg', 'image/png'] as const)('a copy without its notes is upright: %s', async (type) => {
  const photo = await lyingPhoto(type)
  const told = Object.fromEntries(await exifInfo(photo))
  expect(told).toMatchObject({ Width: '320', Height: '160', Frames: '1', 'Has EXIF': '是', Orientation: 'right-top' })
  const copy = await clearExif(photo)
  expect(Object.fromEntries(await exifInfo(new Blob([copy.bytes])))).toEqual({
    Width: '160',
    Height: '320',
    Frames: '1',
    'Has EXIF': '否',
  })
  expect(new TextDecoder('latin1').decode(copy.bytes)).not.toMatch(/Exif|ICC_PROFILE/)
  await expect(exifInfo(new Blob(['hello']))).rejects.toThrow('无法读取图片')
})

const fileOf = async (base64: string) => (await fetch(`data:;base64,${base64}`)).blob()
const avif = await fileOf(
  'AAAAHGZ0eXBhdmlmAAAAAGF2aWZtaWYxbWlhZgAAAOptZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAAA5waXRtAAAAAAABAAAAImlsb2MAAAAAREAAAQABAAAAAAEOAAEAAAAAAAAAHAAAACNpaW5mAAAAAAABAAAAFWluZmUCAAAAAAEAAGF2MDEAAAAAamlwcnAAAABLaXBjbwAAABNjb2xybmNseAACAAIABoAAAAAMYXYxQ4EADAAAAAAUaXNwZQAAAAAAAAAQAAAACAAAABBwaXhpAAAAAAMICAgAAAAXaXBtYQAAAAAAAAABAAEEgYIDhAAAACRtZGF0EgAKBRgMv7AhMhEYAAooooQAAMNe0zHQ7J++gQ==',
)
/** Blue above, red below. */
const heic = await fileOf(
  'AAAAHGZ0eXBoZWljAAAAAG1pZjFoZWljbWlhZgAAAaxtZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAAA5waXRtAAAAAAACAAAAEGlkYXQAAAAAAEAAMAAAADhpbG9jAQAAAERAAAIAAQAAAAAAAAHQAAEAAAAAAAAALAACAAEAAAAAAAAAAQAAAAAAAAAIAAAAOGlpbmYAAAAAAAIAAAAVaW5mZQIAAAEAAQAAaHZjMQAAAAAVaW5mZQIAAAAAAgAAZ3JpZAAAAADXaXBycAAAALVpcGNvAAAAdWh2Y0MBBAgAAAAAAAAAAAAe8AD8/fr6AAAPAyAAAQAXQAEMAf//BAgAAAMAnbgAAAMAAB66AkAhAAEAKkIBAQQIAAADAJ24AAADAAAeoCCBBNlurkprm4EBAwIAAAMAAgAAAwACECIAAQAGRAHBc8CJAAAAFGlzcGUAAAAAAAAAQAAAAEAAAAAUaXNwZQAAAAAAAABAAAAAMAAAABBwaXhpAAAAAAMKCgoAAAAaaXBtYQAAAAAAAAACAAECgQIAAgIDhAAAABppcmVmAAAAAAAAAA5kaW1nAAIAAQABAAAANG1kYXQAAAAoKAGvBBj4zCCgkm5Wzfcws8PvwbeENMUY8rDenY0XxfsUfF36RWz7wA==',
)
const animated = await fileOf(
  'UklGRoQAAABXRUJQVlA4WAoAAAACAAAAAwAAAwAAQU5JTQYAAAD/////AABBTk1GKAAAAAAAAAAAAAMAAAMAAGQAAAJWUDhMDwAAAC8DwAAABxD9j/4HIqL/AQBBTk1GKAAAAAAAAAAAAAMAAAMAAGQAAABWUDhMDwAAAC8DwAAABxDR//4HIqL/AQBSSUZGHAAAAFdFQlBWUDhMDwAAAC8DwAAABxD9j/4HIqL/AQA=',
)

test('an AVIF is opened and written as WebP; of an animation only the first picture is taken, and the user reads so', async () => {
  expect(await openPreview(avif)).toMatchObject({
    full: { width: 16, height: 8 },
    type: 'image/webp',
    notice: undefined,
  })
  expect(await openPreview(animated)).toMatchObject({ notice: '动图只处理第一帧' })
})

test('a HEIC photo is opened where the browser reads none, and once: then it is a JPEG', async () => {
  const { bitmap, full, readable } = await openPicture(heic)
  expect(await typeOf(heic)).toBe('image/jpeg')
  expect(await createImageBitmap(readable ?? heic)).toMatchObject({ width: 64, height: 48 })
  expect(full).toEqual({ width: 64, height: 48 })
  const { data } = rasterOf(bitmap)
  expect([...data.subarray(0, 3)].map((value) => Math.round(value / 64))).toEqual([4, 0, 0])
  expect([...data.subarray(-4, -1)].map((value) => Math.round(value / 64))).toEqual([0, 0, 4])
})

test('services get a format that they know; a BMP has no notes to tell', async () => {
  // 2 by 1 pixels: red, white.
  const bitmap = await fileOf('Qk0+AAAAAAAAADYAAAAoAAAAAgAAAAEAAAABABgAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAD//////wAA')
  const sent = async (file: Blob, name: string) => (await openCommon(new File([file], name))).name
  expect([await sent(heic, 'IMG_1.heic'), await sent(bitmap, 'a.bmp')]).toEqual(['IMG_1.jpg', 'a.png'])
  expect(Object.fromEntries(await exifInfo(bitmap))).toMatchObject({ Width: '2', 'Has EXIF': '否' })
})

test('a PNG whose further pictures are described wrongly shows its first', async () => {
  const png = await canvasOf(4, 3).canvas.convertToBlob()
  // It speaks of two pictures and describes none.
  const animation = Uint8Array.of(0, 0, 0, 8, 97, 99, 84, 76, 0, 0, 0, 2, 0, 0, 0, 0, 0xf3, 0x8d, 0x93, 0x70)
  const { full } = await openPicture(new Blob([png.slice(0, 33), animation, png.slice(33)]))
  expect(full).toEqual({ width: 4, height: 3 })
})

test('a logo whose file describes the usual colours by numbers keeps its own', async () => {
  const logo =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAABGdBTUEAALGPC/xhBQAAACBjSFJNAAB6JgAAgIQAAPoAAACA6AAAdTAAAOpgAAA6mAAAF3CculE8AAAABmJLR0QA/wD/AP+gvaeTAAAADElEQVQI12O4pqEBAAL+ASdMWEcwAAAAAElFTkSuQmCC'
  const { bitmap } = await openPicture(await (await fetch(`data:image/png;base64,${logo}`)).blob())
  expect([...rasterOf(bitmap).data]).toEqual([0xd6, 0x28, 0x28, 255])
})

test('a screenshot longer than the pictures of a film is reduced', async () => {
  const { canvas } = canvasOf(20, 40_000)
  canvas.getContext('2d')
  const { bitmap } = await openPicture(await canvas.convertToBlob({ type: 'image/jpeg' }), { maxSide: 36_000 })
  expect([bitmap.width, bitmap.height]).toEqual([18, 36_000])
})

test('a photo whose end never arrived is opened, and the user reads so', async () => {
  const photo = await lyingPhoto()
  expect(await openPreview(photo.slice(0, -2))).toMatchObject({
    full: { width: 160, height: 320 },
    notice: '图片文件不完整，画面可能有缺失',
  })
})

test('of files that stopped arriving WebKit shows nothing, which is not taken for the picture', async () => {
  const photo = await lyingPhoto()
  const decode = vi.spyOn(globalThis, 'createImageBitmap')
  const showNothing = () => decode.mockResolvedValueOnce(canvasOf(320, 160).canvas.transferToImageBitmap())
  showNothing()
  expect(rasterOf((await openPicture(photo.slice(0, -2))).bitmap).data[3]).toBe(255)
  for (const type of ['image/png', 'image/webp']) {
    showNothing()
    const picture = await canvasOf(320, 160).canvas.convertToBlob({ type })
    await expect(openPicture(picture.slice(0, -2))).rejects.toThrow('图片读不出来')
  }
})

test('what is no picture gets its sentence', async () => {
  await expect(openPicture(new Blob(['hello']))).rejects.toThrow(
    '无法识别该图片格式，请选择 JPG、PNG、WebP、GIF 或 BMP 图片',
  )
  // A browser that reads no AVIF says the same, not that the file is damaged.
  vi.spyOn(globalThis, 'createImageBitmap').mockRejectedValueOnce(new Error('not read'))
  await expect(openPicture(avif)).rejects.toThrow('无法识别该图片格式')
  const cut = (await lyingPhoto()).slice(0, 700)
  await expect(openPicture(cut)).rejects.toThrow(/读不出来|无法识别/)
})

test('a file fits its limit, and transparent parts are kept or laid on white', async () => {
  const { canvas, context } = canvasOf(600, 400)
  for (let x = 0; x < 600; x += 3) {
    context.fillStyle = `hsl(${x * 7} 80% 50%)`
    context.fillRect(x, 0, 2, 300)
  }
  expect(typeFor('image/jpeg', canvas, true)).toBe('image/png')
  const fitted = await writePicture(canvas, 'image/jpeg', { maxBytes: 20_000 })
  expect(fitted.bytes.length).toBeLessThanOrEqual(20_000)
  const tiny = await writePicture(canvas, 'image/jpeg', { maxBytes: 2000 })
  expect(tiny.notice).toBe(`尺寸已缩小到 ${tiny.width} × ${tiny.height}`)
  const read = async (bytes: Uint8Array<ArrayBuffer>) => rasterOf(await createImageBitmap(new Blob([bytes]))).data
  expect((await read(fitted.bytes)).at(-4)).toBeGreaterThan(250)
  await expect(writePicture(canvas, 'image/png', { fewColours: true, maxBytes: 200 })).rejects.toThrow(
    /^这张 PNG 最小只能压到/,
  )
  const palette = await writePicture(canvas, 'image/png', { fewColours: true })
  expect((await read(palette.bytes)).at(-1)).toBe(0)
  // Nothing is lost for a limit that the picked file keeps.
  const kept = await makePicture(new File([fitted.bytes], ''), 'compress', { way: 'size', kilobytes: 20, type: 'same' })
  expect(kept).toMatchObject({ bytes: fitted.bytes, notice: '原图已经足够小，未再压缩' })
})

test('a picture with soft transparency and many colours fits into a palette', async () => {
  const { canvas, context } = canvasOf(64, 48)
  for (let x = 0; x < 64; x++) {
    for (let y = 0; y < 48; y++) {
      context.fillStyle = `rgb(${4 * x} ${5 * y} 99 / ${x / 64})`
      context.fillRect(x, y, 1, 1)
    }
  }
  const { width, height, bytes } = await writePicture(canvas, 'image/png', { fewColours: true })
  expect([width, height]).toEqual([64, 48])
  const alphas = rasterOf(await createImageBitmap(new Blob([bytes]))).data.filter((_, at) => at % 4 === 3)
  expect([alphas[0], Math.abs((alphas[63] ?? 0) - 251) < 16]).toEqual([0, true])
})

test('a browser that writes no WebP still saves one, with its transparent parts', async () => {
  const { canvas, context } = canvasOf(64, 48)
  context.fillStyle = 'rgb(200 40 40)'
  context.fillRect(0, 0, 64, 24)
  vi.spyOn(OffscreenCanvas.prototype, 'convertToBlob').mockResolvedValue(new Blob([], { type: 'image/png' }))
  const { bytes } = await writePicture(canvas, 'image/webp')
  vi.restoreAllMocks()
  expect(new TextDecoder('latin1').decode(bytes.subarray(0, 12))).toMatch(/^RIFF.{4}WEBP$/s)
  const { data } = rasterOf(await createImageBitmap(new Blob([bytes])))
  expect([data[3], data.at(-1)]).toEqual([255, 0])
  expect(Math.abs((data[0] ?? 0) - 200)).toBeLessThan(8)
})

test('a size that is too much for the phone is reduced, and the user reads so', async () => {
  vi.spyOn(navigator as Navigator & { deviceMemory: number }, 'deviceMemory', 'get').mockReturnValue(4)
  const picture = new File([await canvasOf(40, 30).canvas.convertToBlob({ type: 'image/jpeg' })], 'a.jpg')
  const made = await makePicture(picture, 'resize', { width: 6000, height: 4000 })
  expect(made).toMatchObject({ width: 4899, height: 3266, notice: '尺寸 6000 × 4000 较大，已按 4899 × 3266 处理' })
})

test('a photo tells its place as maps want it, and its comment', async () => {
  const photo = await fileOf(
    '/9j/4AAQSkZJRgABAQAAAQABAAD/4QESRXhpZgAATU0AKgAAAAgABgEaAAUAAAABAAAAVgEbAAUAAAABAAAAXgEoAAMAAAABAAEAAAITAAMAAAABAAEAAIdpAAQAAAABAAAAZoglAAQAAAABAAAAtAAAAAAAAAABAAAAAQAAAAEAAAABAAWQAAAHAAAABDAyMzKRAQAHAAAABAECAwCShgAHAAAADAAAAKigAAAHAAAABDAxMDCgAQADAAAAAf//AAAAAAAAVU5JQ09ERQBgiVw8AAQAAAABAAAABAIDAAAAAQACAAAAAlMAAAAAAgAFAAAAAwAAAOoABgAFAAAAAQAAAQIAAAAAAAAAIQAAAAEAAAAeAAAAAQAAAAAAAAABAAAAAAAAAAD/2wBDAP//////////////////////////////////////////////////////////////////////////////////////wAALCAABAAEBAREA/8QAFAABAAAAAAAAAAAAAAAAAAAAA//EABQQAQAAAAAAAAAAAAAAAAAAAAD/2gAIAQEAAD8AR//Z',
  )
  const told = Object.fromEntries(await exifInfo(photo))
  expect(told).toMatchObject({ GPSLatitude: '-33.5', UserComment: '悉尼' })
  expect(told).not.toHaveProperty('GPSAltitude')
  expect(told).not.toHaveProperty('GPS Info IFD Pointer')
})

test('the notes that a program has packed into a PNG are told', async () => {
  const png = await fileOf(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAAXnpUWHRSYXcgcHJvZmlsZSB0eXBlIGV4aWYAAHja40qtyEzjUgADYwsuE1NzCzNLMzMDIDBJMUkxMDBKNIAACyA2BMI0IG0EFTODUIYwNQamBmYWZmlmqVxmpgYGXACPsBMv3K+fDAAAAApJREFUeNpjYAAAAAIAAeUn3vwAAAAASUVORK5CYII=',
  )
  expect(Object.fromEntries(await exifInfo(png))).toMatchObject({ 'Has EXIF': '是', Make: 'Phone' })
})

test('a long description is told whole', async () => {
  const photo = await canvasOf(8, 8).canvas.convertToBlob({ type: 'image/jpeg' })
  const description = 'a'.repeat(600)
  const notes = [0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1, 1, 0x0e, 0, 2, 0, 0, 2, 0x58, 0, 0, 0, 26, 0, 0, 0, 0]
  const segment = [Uint8Array.of(0xff, 0xe1, 2, 0x7a), 'Exif\0\0', Uint8Array.from(notes), description]
  const told = await exifInfo(new Blob([photo.slice(0, 2), ...segment, photo.slice(2)]))
  expect(Object.fromEntries(told)).toMatchObject({ ImageDescription: description })
})
