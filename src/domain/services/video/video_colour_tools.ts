export interface VideoColours {
  /** 0 changes nothing. */
  readonly brightness: number
  /** 1 changes nothing, as does a saturation of 1. */
  readonly contrast: number
  readonly saturation: number
}

/** How much red, green and blue add to a colour's brightness. */
const weights = [0.2126, 0.7152, 0.0722] as const

/**
 * The colour change of a video as a matrix for red, green, blue and opacity, in the form of an SVG filter. Videos count
 * brightness from 16 for black to 235 for white, and the change is made in these numbers.
 */
export function colourMatrix({ brightness, contrast, saturation }: VideoColours): number[] {
  const added = ((1 - contrast) * (127.5 - 16) + brightness * 255) / 219
  const row = (colour: number) => [
    ...weights.map((weight, at) => weight * (contrast - saturation) + (at === colour ? saturation : 0)),
    0,
    added,
  ]
  return [...row(0), ...row(1), ...row(2), 0, 0, 0, 1, 0]
}
