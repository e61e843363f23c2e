import { fromHsv, type HsvColor, type RgbColor, toHsv } from '@/core/color_tools'

export interface Round {
  /** Cells in a row, and rows. */
  readonly size: number
  readonly base: RgbColor
  readonly odd: RgbColor
  /** Which cell has the odd colour, row by row. */
  readonly oddCell: number
}

const palette: readonly HsvColor[] = [
  { hue: 4, saturation: 0.62, value: 0.82 },
  { hue: 28, saturation: 0.78, value: 0.94 },
  { hue: 51, saturation: 0.72, value: 0.9 },
  { hue: 145, saturation: 0.56, value: 0.72 },
  { hue: 220, saturation: 0.58, value: 0.74 },
  { hue: 274, saturation: 0.62, value: 0.72 },
  { hue: 334, saturation: 0.58, value: 0.9 },
]

function gridSize(score: number): number {
  return Math.min(12, 3 + Math.floor(score / 3))
}

/** The higher the score, the more cells and the less the odd one differs. `random` gives numbers from 0 to below 1. */
export function newRound(score: number, random: () => number = Math.random): Round {
  const oneOf = (count: number) => Math.floor(random() * count)
  const chosen = palette[oneOf(palette.length)] as HsvColor
  const base = fromHsv({ ...chosen, hue: chosen.hue + 12 * random() - 6 })
  const difference = Math.max(0.025, 0.105 - 0.0025 * score)
  const shown = toHsv(base)
  const value = shown.value + (random() < 0.5 ? difference : -difference)
  const odd = fromHsv({ ...shown, value: Math.min(0.98, Math.max(0.18, value)) })
  const size = gridSize(score)
  return { size, base, odd, oddCell: oneOf(size * size) }
}
