import { type Box, crop, type Raster } from '@/core/pictures/raster'
import { resample } from '@/core/pictures/resample'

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
  readonly start?: (preview: Raster) => Partial<Options>
  /** May write into its input. Without it the picture is only written anew. */
  readonly apply?: (picture: Raster, options: Options) => Raster
  /** The picked file's type unless given. */
  readonly output?: Encoding | ((options: Options) => Encoding)
}

const operation = <Options>(one: ImageOperation<Options>) => one

export const imageOperations = {
  compress: operation({
    output: ({ way, quality, kilobytes, type }: CompressOptions) => ({
      type,
      fewColours: true,
      onlySmaller: true,
      ...(way === 'size' ? { maxBytes: kilobytes * 1024 } : { quality: quality / 100 }),
    }),
  }),
  crop: operation({ apply: (picture, { box }: { box: Box }) => crop(picture, pixelsOf(box, picture)) }),
  resize: operation({
    apply: (picture, { width, height }: { width: number; height: number }) => resample(picture, width, height),
  }),
}

export type ImageTransformMode = keyof typeof imageOperations
export type OptionsOf<Mode extends ImageTransformMode> =
  (typeof imageOperations)[Mode] extends ImageOperation<infer Options> ? Options : never

interface CompressOptions {
  readonly way: 'quality' | 'size'
  readonly quality: number
  readonly kilobytes: number
  readonly type: 'same' | PictureType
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
