import type { CSSProperties } from 'react'
import { inkOn, type RgbColor, relativeLuminance } from '@/core/color_tools'

/** Above it white letters have less contrast than small text needs. */
const lightestForWhite = 0.183

/** How a text on a colour is written. White letters get an edge where the colour is too light for them alone. */
export function lettersOn(color: RgbColor, threshold?: number): CSSProperties {
  const ink = inkOn(color, threshold)
  const isFaint = ink === 'white' && relativeLuminance(color) > lightestForWhite
  return { color: ink, textShadow: isFaint ? '0 0 1px rgb(0 0 0 / 0.7), 0 0 4px rgb(0 0 0 / 0.7)' : undefined }
}
