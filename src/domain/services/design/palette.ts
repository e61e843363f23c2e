import * as ColorTools from '@/core/color_tools'
import { FormatError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'
import { averaged } from '@/core/pictures/resample'

export interface PaletteColor {
  readonly rgb: ColorTools.RgbColor
  /** How many of the sampled pixels are like it. */
  readonly population: number
}

/** Colours closer than this look like one. */
const apart = 42

const sampledSide = 160

/** A picture's main colours, the most frequent first, each clearly different from the others. */
export function extractPalette(picture: Raster, count: number): PaletteColor[] {
  if (count < 2 || count > 12) throw new FormatError('颜色数量必须在 2 到 12 之间')
  const { data } = sampled(picture)
  const groups = new Map<number, Map<number, number>>()
  for (let at = 0; at < data.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(at, at + 4)
    if (alpha < 32) continue
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const group = groups.get(key) ?? new Map<number, number>()
    const colour = (red << 16) | (green << 8) | blue
    groups.set(key, group.set(colour, (group.get(colour) ?? 0) + 1))
  }
  let left: readonly PaletteColor[] = Array.from(groups.values(), shadeOf).sort(byPopulation)
  const chosen: PaletteColor[] = []
  while (left.length > 0 && chosen.length < count) {
    const { rgb } = mostCommon(left)
    const isLike = (other: PaletteColor) => distance(other.rgb, rgb) < apart
    chosen.push({ rgb, population: left.filter(isLike).reduce((sum, { population }) => sum + population, 0) })
    left = left.filter((other) => !isLike(other))
  }
  if (chosen.length === 0) throw new FormatError('图片中没有可提取的不透明颜色')
  return chosen.sort(byPopulation)
}

/** The mean of colours that are nearly the same. A plain ground keeps its own among the soft edges of what stands on it. */
function shadeOf(colours: ReadonlyMap<number, number>): PaletteColor {
  const rgbOf = (colour: number) => [colour >> 16, (colour >> 8) & 255, colour & 255] as const
  const sums = [0, 0, 0]
  let population = 0
  let main = { colour: 0, count: 0 }
  for (const [colour, count] of colours) {
    for (const [channel, value] of rgbOf(colour).entries()) sums[channel] = (sums[channel] ?? 0) + value * count
    population += count
    if (count > main.count) main = { colour, count }
  }
  const [red = 0, green = 0, blue = 0] = sums.map((sum) => Math.round(sum / population))
  return { rgb: main.count > population / 3 ? rgbOf(main.colour) : [red, green, blue], population }
}

function byPopulation(one: PaletteColor, other: PaletteColor): number {
  return other.population - one.population
}

/** Of the most frequent shades: noise has thousands. */
const mostTried = 300

/** A sky or a face has hundreds of shades, each of them rare: those nearby count too, the less the farther off they are. */
function mostCommon(colors: readonly PaletteColor[]): PaletteColor {
  let best = { color: colors[0] as PaletteColor, weight: 0 }
  for (const color of colors.slice(0, mostTried)) {
    let weight = 0
    for (const other of colors) weight += other.population * Math.max(0, 1 - distance(color.rgb, other.rgb) / apart)
    if (weight > best.weight) best = { color, weight }
  }
  return best.color
}

function sampled(picture: Raster): Raster {
  const scale = sampledSide / Math.max(picture.width, picture.height)
  const side = (length: number) => Math.max(1, Math.round(length * scale))
  return scale < 1 ? averaged(picture, side(picture.width), side(picture.height)) : picture
}

function distance(one: ColorTools.RgbColor, other: ColorTools.RgbColor): number {
  const [red, green, blue] = [one[0] - other[0], one[1] - other[1], one[2] - other[2]]
  return Math.sqrt(red * red + green * green + blue * blue)
}

export function paletteJson(source: string, colors: readonly PaletteColor[]): string {
  const listed = colors.map(({ rgb, population }) => ({ hex: ColorTools.hex(rgb), rgb, population }))
  return JSON.stringify({ source, colors: listed }, undefined, 2)
}
