import * as ColorTools from '@/core/color_tools'
import { FormatError } from '@/core/errors'
import { Exact, fixed } from '@/core/exact'
import { numberText, roundHalfAway } from '@/core/number_text'

/** With so many decimals, rounded from the exact value; a half goes away from zero. */
function decimals(value: number, places: number): string {
  // Every double is a whole number over a power of two.
  let [over, under] = [value, 1n]
  while (!Number.isInteger(over)) {
    over *= 2
    under *= 2n
  }
  return fixed(Exact.fraction(BigInt(over), under), places)
}

/** As a file of its own: declarations count only in a rule, and names for the whole page at its root. */
export function styleSheet(css: string): string {
  const start = css.startsWith('@') ? css.indexOf('\n\n') + 2 : 0
  const declarations = css.slice(start).replaceAll('\n', '\n  ')
  return `${css.slice(0, start)}${declarations.startsWith('--') ? ':root' : '.element'} {\n  ${declarations}\n}\n`
}

export interface FilterSettings {
  readonly blur: number
  readonly brightness: number
  readonly contrast: number
  readonly grayscale: number
  readonly hue: number
  readonly saturation: number
  readonly sepia: number
}

export function cssFilter(given: FilterSettings): string {
  const { brightness, contrast, saturation, grayscale, sepia, hue, blur } = given
  const parts = Object.entries({ brightness, contrast, saturate: saturation, grayscale, sepia })
  const percents = parts.map(([name, value]) => `${name}(${roundHalfAway(value)}%)`)
  return `filter: ${percents.join(' ')} hue-rotate(${roundHalfAway(hue)}deg) blur(${decimals(blur, 1)}px);`
}

export function borderRadiusCss(corners: readonly number[]): string {
  if (corners.length !== 4 || corners.some((corner) => corner < 0 || corner > 9999)) {
    throw new FormatError('四个圆角值必须在 0 到 9999 之间')
  }
  return `border-radius: ${corners.map((corner) => `${corner}px`).join(' ')};`
}

export interface ShadowSettings {
  readonly x: number
  readonly y: number
  readonly blur: number
  readonly spread: number
  readonly color: string
  readonly inset: boolean
  readonly opacity: number
}

export function boxShadowCss({ x, y, blur, spread, color, inset, opacity }: ShadowSettings): string {
  const channels = ColorTools.parseHex(color).join(', ')
  const alpha = decimals(Math.min(1, Math.max(0, opacity)), 2)
  const lengths = [x, y, blur, spread].map((length) => `${roundHalfAway(length)}px`).join(' ')
  return `box-shadow: ${inset ? 'inset ' : ''}${lengths} rgba(${channels}, ${alpha});`
}

export function linearGradientCss(start: string, end: string, angle: number): string {
  const [from, to] = [start, end].map((color) => ColorTools.hex(ColorTools.parseHex(color)))
  return `linear-gradient(${roundHalfAway(angle)}deg, ${from} 0%, ${to} 100%)`
}

interface TextShadowSettings {
  readonly color: string
  readonly layers: number
  readonly blur: number
  readonly x: number
  readonly y: number
}

export function textShadow({ color, layers, blur, x, y }: TextShadowSettings): string {
  const lengths = (layer: number) => [x * (layer + 1), y * (layer + 1), blur + 2 * layer]
  return Array.from({ length: layers }, (_, layer) => {
    return `${lengths(layer)
      .map((length) => `${decimals(length, 1)}px`)
      .join(' ')} ${color}`
  }).join(',\n  ')
}

interface TransformSettings {
  readonly rotation: number
  readonly scale: number
  readonly x: number
  readonly y: number
}

export function transform({ rotation, scale, x, y }: TransformSettings): string {
  const factor = decimals(scale, 2)
  const shift = [x, y].map((length) => `${decimals(length, 1)}px`).join(', ')
  return `translate(${shift}) rotate(${decimals(rotation, 1)}deg) scale(${factor}, ${factor}) skew(0.0deg, 0.0deg)`
}

/** In percent of the element's box. */
export function clipPath(points: readonly (readonly [x: number, y: number])[]): string {
  if (points.length < 3) throw new FormatError('多边形至少需要 3 个节点')
  if (points.flat().some((share) => share < 0 || share > 100)) throw new FormatError('节点百分比必须在 0 到 100 之间')
  return `polygon(${points.map((point) => point.map((share) => `${decimals(share, 1)}%`).join(' ')).join(', ')})`
}

export function animationCss(from: string, to: string, seconds: number): string {
  if (!(seconds > 0)) throw new FormatError('动画参数无效')
  const name = 'tessel-motion'
  return [
    `@keyframes ${name} {`,
    `  from { transform: ${from}; }`,
    `  to { transform: ${to}; }`,
    '}',
    '',
    `animation: ${name} ${decimals(seconds, 2)}s ease-in-out 1;`,
  ].join('\n')
}

/** The first step of an animation moves and grows, the last one only moves. */
export function animationSteps(start: number, end: number, scale: number): readonly [from: string, to: string] {
  return [
    `translateY(${numberText(start)}px) scale(${decimals(scale, 2)})`,
    `translateY(${numberText(end)}px) scale(1)`,
  ]
}

/** Two sizes below the base, six above it. */
export function typeScale(base: number, ratio: number): number[] {
  if (base <= 0 || ratio <= 1) throw new FormatError('基准字号需大于 0，比例需大于 1')
  return Array.from({ length: 9 }, (_, step) => base * ratio ** (step - 2))
}

export function typeScaleCss(sizes: readonly number[]): string {
  return sizes.map((size, step) => `--font-size-${step}: ${decimals(size, 2)}px;`).join('\n')
}

export function spacingScale(base: number, steps: number, ratio: number): number[] {
  if (base <= 0 || steps < 2 || steps > 20 || ratio <= 1) throw new FormatError('间距参数无效')
  return Array.from({ length: steps }, (_, step) => base * ratio ** step)
}

export function spacingCss(sizes: readonly number[]): string {
  return sizes.map((size, step) => `--space-${step}: ${decimals(size, 1)}px;`).join('\n')
}
