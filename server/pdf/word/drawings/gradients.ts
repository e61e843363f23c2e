import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'

type Stop = readonly [place: number, colour: string]

/** The colour in the middle of a gradient, as "#rrggbb": Word has one for a paragraph. */
export function colourOfGradient({ objs }: PDFPageProxy, name: unknown): string | undefined {
  const found: unknown = typeof name === 'string' && objs.has(name) ? objs.get(name) : undefined
  const stops = (Array.isArray(found) && found[0] === 'RadialAxial' ? (found[3] as Stop[]) : []).filter(([, colour]) =>
    /^#[\da-f]{6}$/.test(colour),
  )
  const [first, last] = [stops[0]?.[1], stops.at(-1)?.[1]]
  if (!first || !last) return undefined
  const middle = [1, 3, 5].map((at) => {
    const [one = 0, other = 0] = [first, last].map((colour) => Number.parseInt(colour.slice(at, at + 2), 16))
    return Math.round((one + other) / 2)
      .toString(16)
      .padStart(2, '0')
  })
  return `#${middle.join('')}`
}
