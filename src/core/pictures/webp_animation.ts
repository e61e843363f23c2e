import { joinBytes } from '../bytes'
import { findPicturePart, picturePartsOf } from './picture_parts'
import type { Box } from './raster'

/** One picture of an animated WebP, which covers a part of the whole. */
export interface WebpPicture extends Box {
  readonly milliseconds: number
  /** Lies over what is there; else it takes its place, transparent parts too. */
  readonly blends: boolean
  /** Its place is emptied before the next one. */
  readonly clears?: boolean
  /** The parts that a WebP of this picture alone would hold. */
  readonly parts: Uint8Array
}

export interface WebpAnimation {
  readonly width: number
  readonly height: number
  /** 0 for ever. */
  readonly plays: number
  readonly pictures: readonly WebpPicture[]
  /** What its colours mean, as stored. */
  readonly profile?: Uint8Array | undefined
}

const flags = { animation: 2, alpha: 16, profile: 32 }
const three = (value: number) => [value & 255, (value >> 8) & 255, value >> 16]

function readThree(view: DataView, at: number): number {
  return view.getUint16(at, true) | (view.getUint8(at + 2) << 16)
}

/** Nothing for a WebP that doesn't move, and for other files. */
export function readWebpAnimation(bytes: Uint8Array): WebpAnimation | undefined {
  const head = findPicturePart(bytes, 'VP8X')
  const repeats = findPicturePart(bytes, 'ANIM')
  if (!head || !repeats) return undefined
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const pictures: WebpPicture[] = []
  for (const { name, at, size } of picturePartsOf(bytes)) {
    // The last one may never have arrived whole.
    if (name !== 'ANMF' || at + 8 + size > bytes.length) continue
    const [left = 0, top = 0, width = 0, height = 0, milliseconds = 0] = [8, 11, 14, 17, 20].map((place) =>
      readThree(view, at + place),
    )
    const how = view.getUint8(at + 23)
    pictures.push({
      left: 2 * left,
      top: 2 * top,
      width: width + 1,
      height: height + 1,
      milliseconds,
      blends: (how & 2) === 0,
      clears: (how & 1) === 1,
      parts: bytes.subarray(at + 24, at + 8 + size),
    })
  }
  const profile = findPicturePart(bytes, 'ICCP')
  return {
    width: readThree(view, head.at + 12) + 1,
    height: readThree(view, head.at + 15) + 1,
    plays: view.getUint16(repeats.at + 12, true),
    pictures,
    profile: profile && bytes.subarray(profile.at, profile.end),
  }
}

function part(name: string, content: Uint8Array): Uint8Array {
  const head = new Uint8Array(8)
  head.set(Array.from(name, (letter) => letter.charCodeAt(0)))
  new DataView(head.buffer).setUint32(4, content.length, true)
  return joinBytes([head, content, new Uint8Array(content.length % 2)])
}

function webp(parts: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const name = Uint8Array.from('WEBP', (letter) => letter.charCodeAt(0))
  return joinBytes([part('RIFF', joinBytes([name, ...parts]))])
}

function header(has: number, width: number, height: number): Uint8Array {
  return part('VP8X', Uint8Array.of(has, 0, 0, 0, ...three(width - 1), ...three(height - 1)))
}

/** One of its pictures as a file of its own. */
export function webpOf({ width, height, parts }: WebpPicture, profile?: Uint8Array): Uint8Array<ArrayBuffer> {
  const has = flags.alpha | (profile ? flags.profile : 0)
  return webp([header(has, width, height), ...(profile ? [profile] : []), parts])
}

/** What a WebP of a single picture says of its pixels. */
export function pixelParts(bytes: Uint8Array): Uint8Array<ArrayBuffer> {
  const needed = [...picturePartsOf(bytes)].filter(({ name }) => ['ALPH', 'VP8 ', 'VP8L'].includes(name))
  return joinBytes(needed.map(({ at, end }) => bytes.subarray(at, end)))
}

export function writeWebpAnimation({ width, height, plays, pictures }: WebpAnimation): Uint8Array<ArrayBuffer> {
  const frames = pictures.map((picture) => {
    const { left, top, milliseconds, blends, clears } = picture
    const place = [left / 2, top / 2, picture.width - 1, picture.height - 1, milliseconds].flatMap(three)
    return part('ANMF', joinBytes([Uint8Array.of(...place, (blends ? 0 : 2) | (clears ? 1 : 0)), picture.parts]))
  })
  const repeats = part('ANIM', Uint8Array.of(0, 0, 0, 0, plays & 255, plays >> 8))
  return webp([header(flags.animation | flags.alpha, width, height), repeats, ...frames])
}
