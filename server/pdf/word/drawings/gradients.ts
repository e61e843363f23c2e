import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS } from '../../libraries/pdf_reader'
import type { Operators } from '../texts/drawn_texts'
import type { ReadPixels } from './document_picture'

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

/** Browsers fill boxes with a picture of their gradient. */
export function colourOfPattern({ objs }: PDFPageProxy, { fnArray, argsArray }: Operators): string | undefined {
  const name: unknown = argsArray[fnArray.indexOf(OPS.paintImageXObject)]?.[0]
  if (typeof name !== 'string' || !objs.has(name)) return undefined
  const { width, height, kind = 1, data }: ReadPixels = objs.get(name)
  const middle = (Math.floor(height / 2) * width + Math.floor(width / 2)) * (kind + 1)
  const colour = kind > 1 && data ? [...data.subarray(middle, middle + 3)] : []
  return colour.length === 3 ? `#${colour.map((part) => part.toString(16).padStart(2, '0')).join('')}` : undefined
}
