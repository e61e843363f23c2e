import * as ColorTools from '@/core/color_tools'

/** Red, green and blue, 0 to 255 each. */
type Rgb = readonly number[]

export function withOpacity(color: string, opacity: number): string {
  return `rgb(${rgbOf(color).join(' ')} / ${round(opacity)})`
}

/** What one sees when `color` lies on `ground` at the given opacity. */
export function blend(color: string, opacity: number, ground: string): string {
  return hexOf(mix(rgbOf(ground), rgbOf(color), opacity))
}

/** WCAG contrast of two opaque colours, 1 to 21. */
export function contrast(first: string, second: string): number {
  return ColorTools.contrast(rgbOf(first), rgbOf(second))
}

/** The colour nearest to `color` that can be read on all grounds: darker on light grounds, lighter on dark ones. */
export function readable(color: string, grounds: readonly string[], ratio: number): string {
  const end = grounds.every((ground) => ColorTools.relativeLuminance(rgbOf(ground)) > 0.18) ? '#000000' : '#ffffff'
  for (let share = 0; share < 1; share += 0.02) {
    const candidate = blend(end, share, color)
    if (grounds.every((ground) => contrast(candidate, ground) >= ratio)) return candidate
  }
  return end
}

function rgbOf(hex: string): ColorTools.RgbColor {
  const value = Number.parseInt(hex.slice(1, 7), 16)
  return [value >> 16, (value >> 8) & 255, value & 255]
}

function hexOf(rgb: Rgb): string {
  return `#${rgb.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`
}

function mix(from: Rgb, to: Rgb, share: number): Rgb {
  return from.map((part, index) => part + ((to[index] ?? part) - part) * share)
}

function round(value: number): number {
  return Math.round(value * 10000) / 10000
}
