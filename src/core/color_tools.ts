import { FormatError } from './errors'
import { narrow, roundHalfAway } from './number_text'

/** Whole numbers from 0 to 255. */
export type RgbColor = readonly [red: number, green: number, blue: number]

/** In degrees and percent, not rounded. */
export interface HslColor {
  readonly hue: number
  readonly saturation: number
  readonly lightness: number
}

/** Design programs write "rgba(…, 1)" for a colour that hides all behind it, browsers "hsl(16.04deg 100% 60.4%)". */
const functionCall =
  /^(rgb|hsl)a?\((\d+(?:\.\d+)?)(?:°|deg)?[, ] *(\d+(?:\.\d+)?)%?[, ] *(\d+(?:\.\d+)?)%?(?: *[,/] *(?:1|100%))?\)$/i

/**
 * "#abc", "AABBCC" and the like, with one "#" at most, and what is copied beside them: "rgb(255, 107, 53)" and
 * "hsl(16, 100%, 60%)". Three numbers alone, "255,107,53", are red, green and blue.
 */
export function parseHex(typed: string): RgbColor {
  const text = narrow(typed)
    .trim()
    .replace(/^\d+(?:, *\d+){2}$/, 'rgb($&)')
  const [, form, ...numbers] = functionCall.exec(text) ?? []
  const [first = 0, second = 0, third = 0] = numbers.map(Number)
  if (/hsl/i.test(form ?? '')) return fromHsl({ hue: first, saturation: second, lightness: third })
  if (form && Math.max(first, second, third) <= 255) {
    return [roundHalfAway(first), roundHalfAway(second), roundHalfAway(third)]
  }
  const digits = text.replace('#', '')
  const six = digits.length === 3 ? digits.replace(/./gs, '$&$&') : digits
  if (!/^[\da-f]{6}$/i.test(six)) throw new FormatError('请输入 3 位或 6 位 HEX 颜色值')
  const value = Number.parseInt(six, 16)
  return [value >> 16, (value >> 8) & 255, value & 255]
}

/** For previews, which wait until a colour is one. */
export function readableHex(text: string, otherwise: string): string {
  try {
    return hex(parseHex(text))
  } catch {
    return otherwise
  }
}

/** "#FF6B35" */
export function hex([red, green, blue]: RgbColor): string {
  return `#${((red << 16) | (green << 8) | blue).toString(16).padStart(6, '0').toUpperCase()}`
}

/** "rgb(255, 107, 53)" */
export function rgb(color: RgbColor): string {
  return `rgb(${color.join(', ')})`
}

/** "hsl(16, 100%, 60%)" */
export function hsl(color: RgbColor): string {
  const { hue, saturation, lightness } = toHsl(color)
  return `hsl(${roundHalfAway(hue)}, ${roundHalfAway(saturation)}%, ${roundHalfAway(lightness)}%)`
}

/** 0 for black, 1 for white, as eyes see it. */
export function relativeLuminance(color: RgbColor): number {
  const [red = 0, green = 0, blue = 0] = color.map((channel) => {
    const share = channel / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** How far two colours are apart in lightness, from 1 to 21. */
export function contrast(one: RgbColor, other: RgbColor): number {
  const [first, second] = [relativeLuminance(one) + 0.05, relativeLuminance(other) + 0.05]
  return Math.max(first, second) / Math.min(first, second)
}

/** What can be read on a colour: black from the given luminance on, else white. */
export function inkOn(color: RgbColor, threshold = 0.45): 'black' | 'white' {
  return relativeLuminance(color) > threshold ? 'black' : 'white'
}

export function toHsl(color: RgbColor): HslColor {
  const [red, green, blue] = color.map((channel) => channel / 255) as [number, number, number]
  const most = Math.max(red, green, blue)
  const least = Math.min(red, green, blue)
  const sum = most + least
  const spread = most - least
  const lightness = 50 * sum
  if (spread === 0) return { hue: 0, saturation: 0, lightness }
  const saturation = (100 * spread) / (lightness > 50 ? 2 - sum : sum)
  const sixth =
    most === red
      ? (green - blue) / spread + (green < blue ? 6 : 0)
      : most === green
        ? (blue - red) / spread + 2
        : (red - green) / spread + 4
  return { hue: 60 * sixth, saturation, lightness }
}

export function fromHsl({ hue, saturation, lightness }: HslColor): RgbColor {
  const turn = (((hue % 360) + 360) % 360) / 360
  const s = within(saturation, 0, 100) / 100
  const l = within(lightness, 0, 100) / 100
  const upper = l < 0.5 ? l * (1 + s) : l + s - l * s
  const lower = 2 * l - upper
  const channel = (shift: number) => {
    const at = (turn + shift + 1) % 1
    const value =
      at < 1 / 6
        ? lower + (upper - lower) * 6 * at
        : at < 1 / 2
          ? upper
          : at < 2 / 3
            ? lower + (upper - lower) * (2 / 3 - at) * 6
            : lower
    return roundHalfAway(255 * value)
  }
  return [channel(1 / 3), channel(0), channel(-1 / 3)]
}

/** Hue in degrees; saturation and value from 0 to 1. */
export interface HsvColor {
  readonly hue: number
  readonly saturation: number
  readonly value: number
}

export function toHsv(color: RgbColor): HsvColor {
  const most = Math.max(...color)
  const least = Math.min(...color)
  return { hue: toHsl(color).hue, saturation: most === 0 ? 0 : (most - least) / most, value: most / 255 }
}

export function fromHsv({ hue, saturation, value }: HsvColor): RgbColor {
  const channel = (shift: number) => {
    const at = (((shift + hue / 60) % 6) + 6) % 6
    return roundHalfAway(255 * value * (1 - saturation * within(Math.min(at, 4 - at), 0, 1)))
  }
  return [channel(5), channel(3), channel(1)]
}

export type ColorHarmony = 'analogous' | 'complementary' | 'triadic' | 'monochromatic'

/** Five colours that go together. */
export function palette(base: RgbColor, harmony: ColorHarmony): RgbColor[] {
  const color = toHsl(base)
  const { hue, saturation, lightness } = color
  const hues = (...turns: number[]) => turns.map((turn) => ({ ...color, hue: hue + turn }))
  const light = (change: number) => within(lightness + change, 12, 88)
  const strong = (change: number) => within(saturation + change, 10, 100)
  const harmonies: Readonly<Record<ColorHarmony, () => readonly HslColor[]>> = {
    analogous: () => hues(-60, -30, 0, 30, 60),
    complementary: () => [
      { ...color, lightness: light(-18) },
      color,
      { hue, saturation: strong(-28), lightness: light(18) },
      { ...color, hue: hue + 180 },
      { hue: hue + 180, saturation: strong(-18), lightness: light(16) },
    ],
    triadic: () => hues(-120, -60, 0, 60, 120),
    monochromatic: () => [20, 35, 50, 65, 80].map((lightness) => ({ ...color, lightness })),
  }
  return harmonies[harmony]().map(fromHsl)
}

function within(value: number, least: number, most: number): number {
  return Math.min(most, Math.max(least, value))
}
