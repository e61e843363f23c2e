import { area, ground, light, type Picture, picture, type Tone } from '../clay'

/** One tool's picture: its things on a soft patch of colour that carries them on light and dark pages alike. */
export const scene = (tone: Tone, ...things: string[]): Picture =>
  picture(
    240,
    240,
    440,
    `<g opacity="0.3">${area(light(tone), 'M124 14C176 8 226 46 230 104C234 162 196 222 130 226C68 230 12 190 12 128C12 70 66 20 124 14Z')}</g>`,
    ground(120, 212, 180),
    ...things,
  )
