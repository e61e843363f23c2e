import * as ColorTools from '@/core/color_tools'
import { type JsonValue, writeJson } from '@/core/json'

export interface ContrastResult {
  /** 1 to 21. */
  readonly ratio: number
  readonly normalAA: boolean
  readonly normalAAA: boolean
  readonly largeAA: boolean
  readonly largeAAA: boolean
}

/** How well a text can be read on its ground, whichever of the two colours is which. */
export function contrast(foreground: string, background: string): ContrastResult {
  const ratio = ColorTools.contrast(ColorTools.parseHex(foreground), ColorTools.parseHex(background))
  return { ratio, normalAA: ratio >= 4.5, normalAAA: ratio >= 7, largeAA: ratio >= 3, largeAAA: ratio >= 4.5 }
}

/** Rounded down: 4.4986 must not stand as 4.50 beside a verdict that asks for 4.5. */
export function ratioText(ratio: number): string {
  return `${(Math.floor(ratio * 100) / 100).toFixed(2)}:1`
}

const verdict = (passes: boolean) => (passes ? '通过' : '未通过')

export function contrastText(foreground: string, background: string): string {
  const { ratio, normalAA, normalAAA, largeAA, largeAAA } = contrast(foreground, background)
  return [
    `${foreground.toUpperCase()} / ${background.toUpperCase()}`,
    `对比度 ${ratioText(ratio)}`,
    `普通文本 AA ${verdict(normalAA)}，AAA ${verdict(normalAAA)}`,
    `大号文本 AA ${verdict(largeAA)}，AAA ${verdict(largeAAA)}`,
  ].join('\n')
}

export function contrastJson(foreground: string, background: string): string {
  const { ratio, normalAA, normalAAA, largeAA, largeAAA } = contrast(foreground, background)
  const levels = (AA: boolean, AAA: boolean) => new Map(Object.entries({ AA, AAA }))
  const report = {
    foreground: foreground.toUpperCase(),
    background: background.toUpperCase(),
    ratio,
    normalText: levels(normalAA, normalAAA),
    largeText: levels(largeAA, largeAAA),
  }
  return writeJson(new Map<string, JsonValue>(Object.entries(report)), 2)
}
