/** The material all pictures are made of: rounded, softly lit shapes with a darker edge below. */

const tones = {
  orange: ['#FF9C62', '#FF6A2A', '#CF4A12'],
  yellow: ['#FFE28C', '#FFC23A', '#DB9413'],
  green: ['#8DE3A3', '#54C878', '#34995A'],
  blue: ['#8FC6FF', '#4E9CF7', '#2C70C4'],
  purple: ['#B9A6FC', '#8A6BF2', '#6344C6'],
  pink: ['#FFBCC4', '#FF8496', '#D65B70'],
  cream: ['#FFF4E4', '#FFE1C2', '#E5B98F'],
  white: ['#FFFFFF', '#FFF6EC', '#E9CDB5'],
  ink: ['#8E6857', '#62443A', '#452D22'],
  grey: ['#E9E4E0', '#C9C0B9', '#9E938B'],
} as const

export type Tone = keyof typeof tones

export interface Picture {
  readonly width: number
  readonly height: number
  /** Width of the rendered file in pixels. */
  readonly pixels: number
  readonly body: string
}

/** Pictures by file name below `public/assets/`. */
export type Pictures = Readonly<Record<string, Picture>>

export const picture = (width: number, height: number, pixels: number, ...body: string[]): Picture => ({
  width,
  height,
  pixels,
  body: body.join(''),
})

export const light = (tone: Tone) => tones[tone][0]
export const base = (tone: Tone) => tones[tone][1]
export const deep = (tone: Tone) => tones[tone][2]

const definitions = [
  ...Object.entries(tones).map(
    ([tone, [top, bottom]]) =>
      `<linearGradient id="${tone}" x1="0.1" y1="0" x2="0.4" y2="1"><stop stop-color="${top}"/><stop offset="0.85" stop-color="${bottom}"/></linearGradient>`,
  ),
  '<radialGradient id="ground"><stop stop-color="#5A2E14" stop-opacity="0.34"/><stop offset="1" stop-color="#5A2E14" stop-opacity="0"/></radialGradient>',
  '<filter id="lift" x="-40%" y="-60%" width="180%" height="240%"><feDropShadow dx="0" dy="4" stdDeviation="4" flood-color="#5A2E14" flood-opacity="0.24"/></filter>',
]

export function svgOf({ width, height, pixels, body }: Picture) {
  const used = definitions.filter((definition) => body.includes(`url(#${definition.split('"')[1]})`))
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" viewBox="0 0 ${width} ${height}"><defs>${used.join('')}</defs>${body}</svg>`
}

/** Places parts drawn around 0, 0. */
export const at = (x: number, y: number, part: string, turn = 0, scale = 1) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${part}</g>`

/** The same, floating over what lies behind. */
export const lift = (x: number, y: number, part: string, turn = 0, scale = 1) =>
  `<g filter="url(#lift)">${at(x, y, part, turn, scale)}</g>`

export const ground = (x: number, y: number, width: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${width / 13}" fill="url(#ground)"/>`

export const rect = (fill: string, x: number, y: number, width: number, height: number, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`

export const dot = (fill: string, x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`

export const area = (fill: string, path: string) => `<path d="${path}" fill="${fill}"/>`

export const line = (colour: string, width: number, path: string) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** A rounded block around 0, 0. */
export function block(tone: Tone, width: number, height: number, radius = 14, depth = 5) {
  const [x, y] = [-width / 2, -height / 2]
  return (
    rect(deep(tone), x, y, width, height + depth, radius) +
    rect(`url(#${tone})`, x, y, width, height, radius) +
    `<rect x="${x + 1.5}" y="${y + 1.5}" width="${width - 3}" height="${height - 3}" rx="${Math.max(0, radius - 1.5)}" fill="none" stroke="#FFF" stroke-opacity="0.35" stroke-width="1.5"/>`
  )
}

export const ball = (tone: Tone, radius: number, depth = 5) => block(tone, radius * 2, radius * 2, radius, depth)

/** Any closed path with the same edge below. */
export const solid = (tone: Tone, path: string, depth = 5) =>
  at(0, depth, area(deep(tone), path)) +
  at(0, depth / 2, area(deep(tone), path)) +
  `<path d="${path}" fill="url(#${tone})" stroke="${light(tone)}" stroke-opacity="0.6" stroke-width="1.2" stroke-linejoin="round"/>`

/** A thick round stroke with the same edge below. */
export const cord = (tone: Tone, width: number, path: string, depth = 4) =>
  at(0, depth, line(deep(tone), width, path)) + line(base(tone), width, path)

/** Content cut to a rounded frame around 0, 0. */
export function framed(width: number, height: number, radius: number, content: string) {
  const id = `frame-${width}-${height}-${radius}`.replaceAll('.', '_')
  return `<clipPath id="${id}">${rect('#000', -width / 2, -height / 2, width, height, radius)}</clipPath><g clip-path="url(#${id})">${content}</g>`
}

/** Strokes of the letters, 10 high on the base line 10, with their widths. */
const letters: Readonly<Record<string, readonly [number, string]>> = {
  A: [8, 'M0 10L4 0L8 10M1.5 6.6H6.5'],
  B: [6.4, 'M0 0V10H3.8A2.6 2.6 0 0 0 3.8 4.8H0M0 0H3.4A2.4 2.4 0 0 1 3.4 4.8'],
  C: [7.6, 'M7.6 2A4.7 5 0 1 0 7.6 8'],
  D: [7.6, 'M0 0V10H2.8A5 5 0 0 0 2.8 0Z'],
  E: [5.6, 'M5.6 0H0V10H5.6M0 5H4.8'],
  F: [5.6, 'M5.6 0H0V10M0 5H4.8'],
  G: [8, 'M7.4 1.8A4.7 5 0 1 0 8 5.6H4.8'],
  H: [7, 'M0 0V10M7 0V10M0 5H7'],
  I: [0, 'M0 0V10'],
  J: [5, 'M5 0V7A2.6 2.8 0 0 1 0 7.6'],
  L: [5.2, 'M0 0V10H5.2'],
  M: [9, 'M0 10V0L4.5 6.4L9 0V10'],
  N: [7, 'M0 10V0L7 10V0'],
  O: [9, 'M4.5 0A4.5 5 0 1 0 4.51 0Z'],
  P: [6.6, 'M0 10V0H3.8A2.9 2.9 0 0 1 3.8 5.8H0'],
  R: [6.8, 'M0 10V0H3.8A2.8 2.8 0 0 1 3.8 5.6H0M3.6 5.6L6.8 10'],
  S: [6.6, 'M6.2 1.8C5.4.6 4.4 0 3.2 0C1.4 0 .3 1 .3 2.5C.3 5.8 6.6 4.2 6.6 7.4C6.6 9 5.2 10 3.4 10C1.9 10 .7 9.3 0 8'],
  T: [7.4, 'M0 0H7.4M3.7 0V10'],
  U: [7, 'M0 0V6.4A3.5 3.6 0 0 0 7 6.4V0'],
  V: [8, 'M0 0L4 10L8 0'],
  W: [11, 'M0 0L2.7 10L5.5 2L8.3 10L11 0'],
  X: [7, 'M0 0L7 10M7 0L0 10'],
  a: [5.6, 'M5.6 4V10M5.6 7A2.8 3 0 1 0 5.6 7.01'],
  b: [5.8, 'M0 0V10M0 7A2.9 3 0 1 1 0 7.01'],
  0: [6.4, 'M3.2 0C1 0 0 2 0 5S1 10 3.2 10S6.4 8 6.4 5S5.4 0 3.2 0Z'],
  1: [2.6, 'M0 2L2.6 0V10'],
  2: [6, 'M.2 2.4C.6.9 1.7 0 3.1 0C4.8 0 5.9 1.1 5.9 2.7C5.9 5 2.4 7 0 10H6'],
  3: [
    6,
    'M.3 1.6C1 .6 1.9 0 3.1 0C4.7 0 5.7 1 5.7 2.4C5.7 3.9 4.6 4.8 2.6 4.8C4.8 4.8 6 5.8 6 7.4C6 9 4.7 10 3 10C1.7 10 .6 9.4 0 8.2',
  ],
  4: [7, 'M5.2 10V0L0 7H7'],
  6: [6, 'M5 .4C2 1.6 0 4 0 7A3 3 0 1 0 0 6.9'],
  '{': [2.6, 'M2.6-1C1.2-1 1.2 0 1.2 1.6V3.4C1.2 4.4.8 5 0 5C.8 5 1.2 5.6 1.2 6.6V8.4C1.2 10 1.2 11 2.6 11'],
  '}': [2.6, 'M0-1C1.4-1 1.4 0 1.4 1.6V3.4C1.4 4.4 1.8 5 2.6 5C1.8 5 1.4 5.6 1.4 6.6V8.4C1.4 10 1.4 11 0 11'],
  '<': [4.4, 'M4.4 1L0 5L4.4 9'],
  '>': [4.4, 'M0 1L4.4 5L0 9'],
  '/': [4, 'M0 11L4-1'],
  '#': [8, 'M2.6 0L1.4 10M6.6 0L5.4 10M.4 3.2H8M0 6.8H7.6'],
  '.': [0, 'M0 9.9V10'],
  ':': [0, 'M0 3V3.1M0 8V8.1'],
  '*': [5.2, 'M2.6 0V6M0 1.5L5.2 4.5M5.2 1.5L0 4.5'],
  $: [
    6.6,
    'M6.2 2.4C5.4 1.3 4.4.8 3.2.8C1.4.8.3 1.6.3 2.9C.3 5.6 6.6 4.4 6.6 7.2C6.6 8.5 5.2 9.3 3.4 9.3C1.9 9.3.7 8.7 0 7.6M3.3-1V11',
  ],
  '¥': [7, 'M0 0L3.5 5L7 0M3.5 5V10M.6 5.4H6.4M.6 7.7H6.4'],
  '+': [6, 'M3 2V8M0 5H6'],
  '=': [6, 'M0 3.4H6M0 6.8H6'],
  '?': [5.4, 'M0 2.4C.3.9 1.3 0 2.7 0C4.3 0 5.4 1 5.4 2.5C5.4 4.6 2.7 4.6 2.7 7M2.7 9.9V10'],
  '@': [9, 'M6.4 3V6A1.3 1.3 0 0 0 9 6V5A4.5 5 0 1 0 7 9.2M6.4 5A2 2.1 0 1 0 6.4 5.01'],
}

/** Round lettering centred on 0, 0, `height` high. */
export function lettering(text: string, height: number, colour = '#FFF', weight = 1.9) {
  const gap = weight + 1.3
  let x = 0
  const strokes: string[] = []
  for (const character of text) {
    const letter = letters[character]
    if (letter === undefined) throw new Error(`No strokes for the letter ${character}`)
    strokes.push(`<g transform="translate(${x} 0)">${line(colour, weight, letter[1])}</g>`)
    x += letter[0] + gap
  }
  const scale = height / 10
  return `<g transform="scale(${scale}) translate(${-(x - gap) / 2} -5)">${strokes.join('')}</g>`
}
