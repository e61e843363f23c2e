import { fromHsv, type HsvColor, hex, parseHex, type RgbColor, toHsv } from '@/core/color_tools'

/**
 * A glowing colour and what its sliders say. It remembers its hue when it is grey and its saturation when it is black,
 * so that both come back with the sliders.
 */
export interface Light extends HsvColor {
  readonly color: RgbColor
}

export const presets = [
  { name: '磨皮感', color: '#8A2BE2' },
  { name: '冷白皮', color: '#A5F1F9' },
  { name: '少女感', color: '#FFB6C1' },
  { name: '百搭光', color: '#FFFFFF' },
] as const

export function lightOf(text: string): Light {
  const color = parseHex(text)
  return { color, ...toHsv(color) }
}

/** The sliders of a new page begin at a soft, bright light, which shows with the first move. */
export function firstLight(text: string): Light {
  return { ...lightOf(text), saturation: 0.5, value: 1 }
}

export function adjusted(light: Light, change: Partial<Pick<HsvColor, 'saturation' | 'value'>>): Light {
  const next = { ...light, ...change }
  return { ...next, color: fromHsv(next) }
}

export function cssOf({ color }: Light): string {
  return hex(color)
}
