/** A picture's pixels: red, green, blue and alpha of each, from the top left; upright, sRGB, alpha not multiplied in. */
export interface Raster {
  readonly width: number
  readonly height: number
  readonly data: Uint8ClampedArray<ArrayBuffer>
}

export function newRaster(width: number, height: number): Raster {
  return { width, height, data: new Uint8ClampedArray(4 * width * height) }
}

/** How bright a colour looks, 0 to 255. */
export function luma(red: number, green: number, blue: number): number {
  return 0.299 * red + 0.587 * green + 0.114 * blue
}

export function hasTransparency({ data }: Raster): boolean {
  for (let at = 3; at < data.length; at += 4) if (data[at] !== 255) return true
  return false
}

export interface Box {
  readonly left: number
  readonly top: number
  readonly width: number
  readonly height: number
}

export function crop(picture: Raster, { left, top, width, height }: Box): Raster {
  const part = newRaster(width, height)
  for (let row = 0; row < height; row++) {
    const from = 4 * ((top + row) * picture.width + left)
    part.data.set(picture.data.subarray(from, from + 4 * width), 4 * row * width)
  }
  return part
}
