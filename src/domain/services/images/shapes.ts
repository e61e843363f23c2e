import { newRaster, type Raster } from '@/core/pictures/raster'

/** A picture after its buttons: mirrored first, if at all, then turned right by quarters. */
export interface Orientation {
  readonly mirrored: boolean
  readonly turns: number
}

export const turning = {
  left: ({ mirrored, turns }: Orientation): Orientation => ({ mirrored, turns: (turns + 3) % 4 }),
  right: ({ mirrored, turns }: Orientation): Orientation => ({ mirrored, turns: (turns + 1) % 4 }),
  // What is seen is mirrored, so the turns before it go the other way round.
  sideways: ({ mirrored, turns }: Orientation): Orientation => ({ mirrored: !mirrored, turns: (4 - turns) % 4 }),
  upsideDown: ({ mirrored, turns }: Orientation): Orientation => ({ mirrored: !mirrored, turns: (6 - turns) % 4 }),
}

export function orient(picture: Raster, { mirrored, turns }: Orientation): Raster {
  const { width, height } = picture
  const lies = turns % 2 === 1
  const result = newRaster(lies ? height : width, lies ? width : height)
  const source = new Uint32Array(picture.data.buffer, picture.data.byteOffset, width * height)
  const target = new Uint32Array(result.data.buffer)
  // Where the pixel of the first column and row goes, and how far one step to the right or down moves it.
  const place = (x: number, y: number) => {
    const at = mirrored ? width - 1 - x : x
    const [column, row] = [
      [at, y],
      [height - 1 - y, at],
      [width - 1 - at, height - 1 - y],
      [y, width - 1 - at],
    ][turns] as [number, number]
    return row * result.width + column
  }
  const start = place(0, 0)
  const right = width > 1 ? place(1, 0) - start : 0
  const down = height > 1 ? place(0, 1) - start : 0
  for (let y = 0, from = 0; y < height; y++) {
    for (let x = 0, to = start + y * down; x < width; x++, to += right) target[to] = source[from++] as number
  }
  return result
}

/** Every block of `size` pixels gets its mean colour; transparent pixels lend it nothing. */
export function pixelate(picture: Raster, size: number): Raster {
  const { width, height, data } = picture
  for (let top = 0; top < height; top += size) {
    for (let left = 0; left < width; left += size) {
      const right = Math.min(left + size, width)
      const bottom = Math.min(top + size, height)
      const mean = meanColour(picture, left, top, right, bottom)
      for (let y = top; y < bottom; y++) for (let x = left; x < right; x++) data.set(mean, 4 * (y * width + x))
    }
  }
  return picture
}

function meanColour({ data, width }: Raster, left: number, top: number, right: number, bottom: number): number[] {
  let [red, green, blue, alpha] = [0, 0, 0, 0]
  for (let y = top; y < bottom; y++) {
    for (let x = left; x < right; x++) {
      const at = 4 * (y * width + x)
      const weight = data[at + 3] as number
      red += weight * (data[at] as number)
      green += weight * (data[at + 1] as number)
      blue += weight * (data[at + 2] as number)
      alpha += weight
    }
  }
  const pixels = (right - left) * (bottom - top)
  return alpha === 0 ? [0, 0, 0, 0] : [red / alpha, green / alpha, blue / alpha, alpha / pixels]
}

/** Lays the picture on a ground of one colour. */
export function layOn(picture: Raster, [red, green, blue]: readonly [number, number, number]): Raster {
  const { data } = picture
  for (let at = 0; at < data.length; at += 4) {
    const share = (data[at + 3] as number) / 255
    data[at] = red + ((data[at] as number) - red) * share
    data[at + 1] = green + ((data[at + 1] as number) - green) * share
    data[at + 2] = blue + ((data[at + 2] as number) - blue) * share
    data[at + 3] = 255
  }
  return picture
}

export function roundCorners(picture: Raster, radius: number): Raster {
  const { width, height, data } = picture
  const reach = Math.ceil(radius)
  for (let y = 0; y < Math.min(reach, height); y++) {
    for (let x = 0; x < Math.min(reach, width); x++) {
      const distance = Math.hypot(radius - x - 0.5, radius - y - 0.5)
      const share = Math.min(1, Math.max(0, radius + 0.5 - distance))
      if (share === 1) continue
      const corners = new Set([
        y * width + x,
        y * width + width - 1 - x,
        (height - 1 - y) * width + x,
        (height - 1 - y) * width + width - 1 - x,
      ])
      for (const corner of corners) data[4 * corner + 3] = (data[4 * corner + 3] as number) * share
    }
  }
  return picture
}
