import { hex, parseHex } from '@/core/color_tools'
import { type Box, crop, type Raster } from '@/core/pictures/raster'
import { resample } from '@/core/pictures/resample'
import { blur, sharpen, sketch } from './blur'
import { adjustColours, bestThreshold, type ColourAdjustment, invert, toBlackAndWhite, toGrey } from './colour'
import { coverFaces } from './faces'
import { groundColour, type MattingOptions, removeGround } from './matting'
import { type moireStrengths, removeMoire } from './moire'
import { layOn, type Orientation, orient, pixelate, roundCorners } from './shapes'
import { filling } from './tiles'

export type PictureType = 'image/jpeg' | 'image/png' | 'image/webp' | 'image/gif'

/** How a result is written. */
export interface Encoding {
  /** "same" keeps the picked file's type where the browser can write it. */
  readonly type: 'same' | PictureType
  /** 0 to 1, for JPEG and WebP. */
  readonly quality?: number
  /** Where the file has to fit in: quality falls first, then the size. */
  readonly maxBytes?: number
  /** Shows through transparent parts of a type that has none. */
  readonly ground?: string
  /** A PNG of at most 256 colours: a quarter of the size. */
  readonly fewColours?: boolean
  /** A result that isn't smaller than the picked file gives way to it. */
  readonly onlySmaller?: boolean
}

/** What a tool does with a picture. Lengths are shares of its long side, so that a small preview looks like the result. */
export interface ImageOperation<Options> {
  /** First values that are measured from the picture. */
  readonly start?: (preview: Raster) => Readonly<Record<string, unknown>>
  /** May write into its input. Without it the picture is only written anew. */
  readonly apply?: (picture: Raster, options: Options) => Raster
  /** An animation stays one: each of its stills is worked on alone, and has as many colours as before or new ones. */
  readonly moving?: 'sameColours' | 'newColours'
  /** Of the result, where the settings say it: a small one doesn't need the whole picture. */
  readonly size?: (options: Options) => { readonly width: number; readonly height: number }
  /**
   * For long work whose pixels depend only on those up to `margin` rows away: bands of a multiple of `step` rows can be
   * worked on at the same time.
   */
  readonly bands?: { readonly step: number; readonly margin: number }
  /** The picked file's type unless given. */
  readonly output?: Encoding | ((options: Options) => Encoding)
}

const operation = <Options>(one: ImageOperation<Options>) => one
const png: Encoding = { type: 'image/png' }

export const imageOperations = {
  compress: operation({
    moving: 'sameColours',
    output: ({ way, quality = 0, kilobytes = 0, type }: CompressOptions) => ({
      type,
      fewColours: true,
      onlySmaller: true,
      ...(way === 'size' ? { maxBytes: kilobytes * 1024 } : { quality: quality / 100 }),
    }),
  }),
  resize: operation<{ width: number; height: number }>({
    size: ({ width, height }) => ({ width, height }),
    apply: (picture, { width, height }) => resample(picture, width, height),
    moving: 'newColours',
  }),
  crop: operation({
    apply: (picture, { box }: { box: Box }) => crop(picture, pixelsOf(box, picture)),
    moving: 'sameColours',
  }),
  convert: operation({
    moving: 'sameColours',
    output: ({ type, quality = 92, ground }: { type: PictureType; quality?: number; ground?: string }) => ({
      type,
      quality: quality / 100,
      ground,
    }),
  }),
  rotateFlip: operation({
    apply: (picture, { seen }: { seen: Orientation }) => orient(picture, seen),
    moving: 'sameColours',
  }),
  colorAdjust: operation<ColourAdjustment>({ apply: adjustColours, moving: 'sameColours' }),
  grayscale: operation({
    start: (preview) => ({ threshold: Math.min(254, Math.max(1, bestThreshold(preview))) }),
    apply: (picture, { threshold }: { threshold?: number }) =>
      threshold === undefined ? toGrey(picture) : toBlackAndWhite(picture, threshold),
    moving: 'sameColours',
  }),
  invert: operation({ apply: invert, moving: 'sameColours' }),
  pixelate: operation({
    apply: (picture, { size }: { size: number }) => pixelate(picture, blockOf(size, picture)),
    moving: 'newColours',
  }),
  background: operation({
    apply: (picture, { ground }: { ground: string }) => layOn(picture, parseHex(ground)),
    moving: 'sameColours',
  }),
  round: operation({
    apply: (picture, { radius }: { radius: number }) =>
      roundCorners(picture, (Math.min(picture.width, picture.height) * radius) / 100),
    output: png,
  }),
  icon: operation({
    apply: (picture, { radius }: { radius: number }) => {
      const square = crop(picture, filling(picture, { width: 1, height: 1 }))
      return roundCorners(square, (square.width * radius) / 100)
    },
  }),
  sketch: operation({
    apply: (picture, { width, depth }: { width: number; depth: number }) =>
      sketch(picture, share(width, picture), depth),
    moving: 'newColours',
  }),
  blur: operation({
    apply: (picture, { sigma }: { sigma: number }) => blur(picture, share(sigma, picture)),
    moving: 'newColours',
  }),
  sharpen: operation({
    apply: (picture, { strength, radius }: { strength: number; radius: number }) =>
      sharpen(picture, strength / 100, radius),
    moving: 'newColours',
  }),
  monochromeMatting: operation({
    start: (preview) => ({ ground: hex(groundColour(preview)) }),
    apply: (picture, { ground, ...options }: Omit<MattingOptions, 'ground'> & { ground: string }) =>
      removeGround(picture, { ground: parseHex(ground), ...options }),
    output: png,
  }),
  faceMosaic: operation({ apply: coverFaces }),
  moireRemoval: operation({
    apply: (picture, { strength }: { strength: keyof typeof moireStrengths }) => removeMoire(picture, strength),
    bands: { step: 128, margin: 256 },
  }),
}

export type ImageTransformMode = keyof typeof imageOperations

interface CompressOptions {
  readonly way: 'quality' | 'size'
  readonly quality?: number
  readonly kilobytes?: number
  readonly type: 'same' | PictureType
}

/** Percent of the picture's long side, in pixels. */
function share(percent: number, { width, height }: { width: number; height: number }): number {
  return (percent / 100) * Math.max(width, height)
}

export function blockOf(percent: number, picture: { width: number; height: number }): number {
  return Math.max(2, Math.round(share(percent, picture)))
}

/** A box given in shares of the picture's sides, in whole pixels within it. */
export function pixelsOf(box: Box, { width, height }: { width: number; height: number }): Box {
  const left = Math.min(Math.round(box.left * width), width - 1)
  const top = Math.min(Math.round(box.top * height), height - 1)
  return {
    left,
    top,
    width: Math.max(1, Math.min(Math.round(box.width * width), width - left)),
    height: Math.max(1, Math.min(Math.round(box.height * height), height - top)),
  }
}
