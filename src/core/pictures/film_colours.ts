import { finderIn, sortByGreen } from './nearest_colour'
import { trainedPalette } from './quantize'
import type { Raster } from './raster'

/** A picture's pixels in the colours of its animation. */
export type FilmColours = (picture: Raster) => Uint32Array<ArrayBuffer>

/**
 * The colours that suit the opaque pixels of some pictures best; a GIF has room for 255 and one that is transparent. Every
 * pixel gets the closest: spread errors would flicker.
 */
export function filmColours(samples: readonly Raster[], count = 255): FilmColours {
  const sorted = sortByGreen(trainedPalette(opaque(samples), count))
  const placeOf = finderIn(sorted)
  const colours = new Uint32Array(sorted.colours.buffer)
  return ({ data }) => {
    const pixels = new Uint32Array(data.slice().buffer)
    for (let at = 0; at < pixels.length; at++) if (pixels[at]) pixels[at] = colours[placeOf(data, 4 * at)] as number
    return pixels
  }
}

function opaque(samples: readonly Raster[]): Raster {
  const all = samples.map(({ data }) => new Uint32Array(data.buffer, data.byteOffset, data.length / 4))
  const kept = new Uint32Array(
    Math.max(
      1,
      all.reduce((sum, { length }) => sum + length, 0),
    ),
  )
  let width = 0
  for (const pixels of all) for (const pixel of pixels) if (pixel >>> 24) kept[width++] = pixel
  return { width, height: 1, data: new Uint8ClampedArray(kept.buffer, 0, 4 * Math.max(1, width)) }
}
