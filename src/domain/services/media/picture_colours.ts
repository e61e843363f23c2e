/** How a video's pictures are recoloured. */
export interface PictureColours {
  /** 0 changes nothing. */
  readonly brightness: number
  /** 1 changes nothing, as does a saturation of 1. */
  readonly contrast: number
  readonly saturation: number
}

/**
 * What each number in a picture's three planes becomes: one holds its brightness, and two its colour, which is none at
 * 128.
 */
export function planeTables({ brightness, contrast, saturation }: PictureColours): Uint8ClampedArray[] {
  const table = (factor: number, added: number) =>
    Uint8ClampedArray.from({ length: 256 }, (_, value) => factor * (value - 128) + 128 + added)
  const colour = table(saturation, 0)
  return [table(contrast, brightness * 255), colour, colour]
}

/** Videos count brightness from 16 for black to 235 for white. */
const [black, range] = [16, 219]

/** What is added to red, green and blue, from 0 to 1, after their contrast has changed around 0. */
export function addedLight({ brightness, contrast }: PictureColours): number {
  return ((1 - contrast) * (128 - black) + brightness * 255) / range
}

/** How much red, green and blue add to a colour's brightness. */
const weights = [0.2126, 0.7152, 0.0722] as const

/** The same change as a matrix for red, green, blue and opacity, in the form of an SVG filter. */
export function colourMatrix(colours: PictureColours): number[] {
  const { contrast, saturation } = colours
  const row = (colour: number) => [
    ...weights.map((weight, at) => weight * (contrast - saturation) + (at === colour ? saturation : 0)),
    0,
    addedLight(colours),
  ]
  return [...row(0), ...row(1), ...row(2), 0, 0, 0, 1, 0]
}
