import { greysOf, histogramOf, otsu } from '@/core/pictures/grey'
import { luma, type Raster } from '@/core/pictures/raster'

/** Changes red, green and blue of every pixel in place; alpha stays. */
function changeColours(
  picture: Raster,
  change: (red: number, green: number, blue: number, into: Float32Array) => void,
) {
  const { data } = picture
  const changed = new Float32Array(3)
  for (let at = 0; at < data.length; at += 4) {
    change(data[at] as number, data[at + 1] as number, data[at + 2] as number, changed)
    // Written as real numbers: the pixels round them, once.
    data[at] = changed[0] as number
    data[at + 1] = changed[1] as number
    data[at + 2] = changed[2] as number
  }
  return picture
}

export interface ColourAdjustment {
  /** Each from -100 to 100; 0 changes nothing. */
  readonly brightness: number
  readonly contrast: number
  readonly saturation: number
  readonly warmth: number
}

export function adjustColours(picture: Raster, { brightness, contrast, saturation, warmth }: ColourAdjustment): Raster {
  const strength = (value: number) => (value < 0 ? 1 + value / 100 : 1 + value / 50)
  const spread = strength(contrast)
  const own = spread * strength(saturation)
  // What a colour loses of itself it gets of the pixel's grey.
  const [red, green, blue] = [0.299, 0.587, 0.114].map((share) => share * (spread - own)) as [number, number, number]
  const shift = 128 + (1.28 * brightness - 128) * spread
  return changeColours(picture, (r, g, b, into) => {
    const grey = red * r + green * g + blue * b + shift
    into[0] = grey + own * r + 0.4 * warmth
    into[1] = grey + own * g
    into[2] = grey + own * b - 0.4 * warmth
  })
}

export function toGrey(picture: Raster): Raster {
  return changeColours(picture, (red, green, blue, into) => into.fill(luma(red, green, blue)))
}

export function toBlackAndWhite(picture: Raster, threshold: number): Raster {
  return changeColours(picture, (red, green, blue, into) => into.fill(luma(red, green, blue) < threshold ? 0 : 255))
}

/** From which grey on a pixel is white, so that dark and light part best. Transparent ones don't count as dark. */
export function bestThreshold(picture: Raster): number {
  const seen = greysOf(picture).filter((_, pixel) => (picture.data[4 * pixel + 3] as number) > 127)
  return otsu(histogramOf(seen)) + 1
}

export function invert(picture: Raster): Raster {
  return changeColours(picture, (red, green, blue, into) => into.set([255 - red, 255 - green, 255 - blue]))
}
