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
  const [dark, light] = [luminance(first), luminance(second)].sort((a, b) => a - b) as [number, number]
  return (light + 0.05) / (dark + 0.05)
}

/** The colour nearest to `color` that can be read on all grounds: darker on light grounds, lighter on dark ones. */
export function readable(color: string, grounds: readonly string[], ratio: number): string {
  const end = grounds.every((ground) => luminance(ground) > 0.18) ? '#000000' : '#ffffff'
  for (let share = 0; share < 1; share += 0.02) {
    const candidate = blend(end, share, color)
    if (grounds.every((ground) => contrast(candidate, ground) >= ratio)) return candidate
  }
  return end
}

function luminance(color: string): number {
  const linear = rgbOf(color).map((part) => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  })
  return [0.2126, 0.7152, 0.0722].reduce((sum, weight, index) => sum + weight * (linear[index] ?? 0), 0)
}

function rgbOf(hex: string): Rgb {
  return [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16))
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
