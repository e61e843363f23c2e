import sharp from 'sharp'
import { openPhoto, type Photo } from '../../photos'
import type { Box } from '../boxes'

/** A picture as documents hold it. */
export interface DocumentPicture {
  readonly type: 'jpg' | 'png'
  readonly data: Buffer
}

/** Where it stands on its page. */
export interface PlacedPicture extends DocumentPicture {
  readonly x: number
  readonly y: number
  readonly width: number
  readonly height: number
  /** It was made of a part of the page. */
  readonly isDrawn?: true
  /** Those of higher levels lie over others. By itself the library puts the taller ones there. */
  readonly level?: number
}

export function boxOfPicture({ x, y, width, height }: PlacedPicture): Box {
  return { left: x, top: y, right: x + width, bottom: y + height }
}

/** Pixels as the PDF reader gives them. */
export interface ReadPixels {
  readonly width: number
  readonly height: number
  /** 1 for black and white with eight pixels in a byte, 2 for colours, 3 for colours that may be transparent. */
  readonly kind?: number
  readonly data: Uint8Array
}

export async function pictureOfPhoto(photo: Photo): Promise<DocumentPicture> {
  if (photo.isJpeg) {
    const data = Buffer.from(photo.stream.contents)
    // Fails for what no program could show.
    await sharp(data).metadata()
    return { type: 'jpg', data }
  }
  return { type: 'png', data: await openPhoto(photo).png().toBuffer() }
}

export async function pictureOfPixels(
  { width, height, kind = 1, data }: ReadPixels,
  isMask: boolean,
): Promise<DocumentPicture> {
  const channels = ([isMask ? 2 : 1, 3, 4] as const)[kind - 1] ?? 4
  const pixels = kind === 1 ? unpacked(data, width, height, isMask) : data
  return { type: 'png', data: await sharp(pixels, { raw: { width, height, channels } }).png().toBuffer() }
}

/** Red, green and blue of each pixel, and how opaque it is. */
export interface ColourPixels {
  readonly width: number
  readonly height: number
  readonly data: Uint8Array | Uint8ClampedArray
}

/** Most drawings have few colours, or none: they are stored as such, which is smaller and quicker. */
export async function pictureOfColours(
  { width, height, data }: ColourPixels,
  isClear = false,
): Promise<DocumentPicture> {
  if (isClear)
    return {
      type: 'png',
      data: await sharp(data, { raw: { width, height, channels: 4 } })
        .png()
        .toBuffer(),
    }
  const colours = new Set<number>()
  let isGrey = true
  for (let at = 0; at < data.length && (isGrey || colours.size <= mostColours); at += 4) {
    const [red = 0, green = 0, blue = 0] = [data[at], data[at + 1], data[at + 2]]
    isGrey &&= red === green && green === blue
    if (colours.size <= mostColours) colours.add((red << 16) + (green << 8) + blue)
  }
  const channels = isGrey ? 1 : 3
  const kept = new Uint8Array(width * height * channels)
  for (let from = 0, to = 0; from < data.length; from += 4) {
    for (let channel = 0; channel < channels; channel++) kept[to++] = data[from + channel] ?? 0
  }
  const picture = sharp(kept, { raw: { width, height, channels } }).toColourspace(isGrey ? 'b-w' : 'srgb')
  const hasPalette = !isGrey && colours.size <= mostColours
  return {
    type: 'png',
    data: await picture.png(hasPalette ? { palette: true, effort: 1, dither: 0 } : {}).toBuffer(),
  }
}

/** Of a PNG with a palette. */
const mostColours = 256

/** Turned clockwise by so many degrees. */
export async function turned({ type, data }: DocumentPicture, degrees: number): Promise<DocumentPicture> {
  return { type, data: degrees === 0 ? data : await sharp(data).rotate(degrees).toBuffer() }
}

/** The part of a picture that is seen, where it and the whole one stand on the page. */
export async function cutOut({ type, data }: DocumentPicture, whole: Box, seen: Box): Promise<DocumentPicture> {
  const { width, height } = await sharp(data).metadata()
  const [across, down] = [width / (whole.right - whole.left), height / (whole.bottom - whole.top)]
  const part = {
    left: Math.floor(across * (seen.left - whole.left)),
    top: Math.floor(down * (seen.top - whole.top)),
    width: Math.max(1, Math.floor(across * (seen.right - seen.left))),
    height: Math.max(1, Math.floor(down * (seen.bottom - seen.top))),
  }
  const cut = sharp(data).extract(part)
  return { type, data: await (type === 'jpg' ? cut.jpeg({ quality: 90 }) : cut.png()).toBuffer() }
}

/** Black and white, or black where a mask lets colour through. */
function unpacked(data: Uint8Array, width: number, height: number, isMask: boolean): Uint8Array {
  const channels = isMask ? 2 : 1
  const pixels = new Uint8Array(width * height * channels)
  const rowLength = Math.ceil(width / 8)
  for (let at = 0; at < width * height; at++) {
    const x = at % width
    const bit = ((data[Math.floor(at / width) * rowLength + (x >> 3)] ?? 0) >> (7 - (x & 7))) & 1
    pixels[at * channels + channels - 1] = bit === Number(isMask) ? 0 : 255
  }
  return pixels
}

/** A page's colour, as "rrggbb": Word has one for whole documents only. */
export async function pictureOfGround(colour: string, { width, height }: { width: number; height: number }) {
  const pixel = { width: 1, height: 1, channels: 3, background: `#${colour}` } as const
  return { type: 'png', data: await sharp({ create: pixel }).png().toBuffer(), x: 0, y: 0, width, height } as const
}
