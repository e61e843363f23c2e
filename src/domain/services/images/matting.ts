import type { RgbColor } from '@/core/color_tools'
import type { Raster } from '@/core/pictures/raster'

/** The most frequent colour that is seen along the picture's edge; white where nothing is. */
export function groundColour({ data, width, height }: Raster): RgbColor {
  const groups = new Map<number, { count: number; sums: [number, number, number] }>()
  const look = (x: number, y: number) => {
    const at = 4 * (y * width + x)
    if ((data[at + 3] as number) < 128) return
    const [red, green, blue] = [data[at] as number, data[at + 1] as number, data[at + 2] as number]
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const group = groups.get(key) ?? { count: 0, sums: [0, 0, 0] }
    group.count++
    group.sums = [group.sums[0] + red, group.sums[1] + green, group.sums[2] + blue]
    groups.set(key, group)
  }
  for (let x = 0; x < width; x++) {
    look(x, 0)
    look(x, height - 1)
  }
  for (let y = 1; y < height - 1; y++) {
    look(0, y)
    look(width - 1, y)
  }
  const [most] = [...groups.values()].sort((one, other) => other.count - one.count)
  if (!most) return [255, 255, 255]
  const mean = (sum: number) => Math.round(sum / most.count)
  return [mean(most.sums[0]), mean(most.sums[1]), mean(most.sums[2])]
}

export interface MattingOptions {
  readonly ground: RgbColor
  /** How far a colour may lie from the ground and still count as it. */
  readonly tolerance: number
  /** From there on, over how much it becomes solid. */
  readonly softness: number
  /** Takes away only what is reached from the picture's edge. */
  readonly connected: boolean
}

/** Makes the ground transparent and takes its shine off what is half in front of it. */
export function removeGround(picture: Raster, { ground, tolerance, softness, connected }: MattingOptions): Raster {
  const { data, width, height } = picture
  const distance = distanceFrom(ground)
  // In quarters of a step: fine enough, and a byte or two a pixel instead of eight.
  const far = new Uint16Array(width * height)
  for (let pixel = 0, at = 0; pixel < far.length; pixel++, at += 4) {
    far[pixel] = 4 * distance(data[at] as number, data[at + 1] as number, data[at + 2] as number)
  }
  const reached = connected ? reachedFromEdge(far, width, height, 4 * tolerance) : undefined
  for (let pixel = 0, at = 0; pixel < far.length; pixel++, at += 4) {
    if (reached && !reached[pixel]) continue
    const colour = [data[at] as number, data[at + 1] as number, data[at + 2] as number]
    const away = distance(colour[0] as number, colour[1] as number, colour[2] as number)
    const share = Math.min(1, Math.max(0, (away - tolerance) / softness))
    if (share === 1) continue
    for (let channel = 0; channel < 3; channel++) {
      const behind = ground[channel] as number
      data[at + channel] = share === 0 ? behind : behind + ((colour[channel] as number) - behind) / share
    }
    data[at + 3] = (data[at + 3] as number) * share
  }
  return picture
}

/** Brightness counts half for a coloured ground, which the light never meets evenly. */
function distanceFrom([red, green, blue]: RgbColor) {
  const parts = (r: number, g: number, b: number) => {
    const bright = 0.299 * r + 0.587 * g + 0.114 * b
    return [bright, 0.564 * (b - bright), 0.713 * (r - bright)] as const
  }
  const [brightness, blueness, redness] = parts(red, green, blue)
  const weight = Math.hypot(blueness, redness) <= 25 ? 1 : 0.5
  return (r: number, g: number, b: number) => {
    const [y, cb, cr] = parts(r, g, b)
    return Math.hypot(weight * (y - brightness), cb - blueness, cr - redness)
  }
}

/** Pixels of the ground that hang together with the edge, and the soft ones beside them. */
function reachedFromEdge(far: Uint16Array, width: number, height: number, limit: number): Uint8Array {
  const reached = new Uint8Array(far.length)
  const waiting: number[] = []
  const visit = (pixel: number) => {
    if (reached[pixel]) return
    reached[pixel] = 1
    if ((far[pixel] as number) < limit) waiting.push(pixel)
  }
  for (let x = 0; x < width; x++) {
    visit(x)
    visit((height - 1) * width + x)
  }
  for (let y = 0; y < height; y++) {
    visit(y * width)
    visit(y * width + width - 1)
  }
  for (let pixel = waiting.pop(); pixel !== undefined; pixel = waiting.pop()) {
    const x = pixel % width
    if (x > 0) visit(pixel - 1)
    if (x < width - 1) visit(pixel + 1)
    if (pixel >= width) visit(pixel - width)
    if (pixel < far.length - width) visit(pixel + width)
  }
  return reached
}
