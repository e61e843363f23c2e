import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS } from '../libraries/pdf_reader'

/** What is drawn on a page, one step after the other. */
export type Operators = Awaited<ReturnType<PDFPageProxy['getOperatorList']>>

export interface Piece {
  readonly text: string
  readonly colour?: string
}

/** Texts may begin this far behind the last one: the reader leaves out some characters. */
const farthest = 200

/**
 * The reader tells a page's texts without their colours. What is drawn comes in the same order, so that each text, when
 * all are asked for one after the other, is found there and cut where its colour changes.
 */
export function colourReader(operators: Operators): (text: string) => readonly Piece[] {
  const { characters, colours } = drawnText(operators)
  let from = 0
  return (text) => {
    const wanted = text.replace(/\s/g, '')
    const behind = wanted ? characters.slice(from, from + farthest + wanted.length).indexOf(wanted) : -1
    if (behind < 0) return [{ text }]
    const at = from + behind
    from = at + wanted.length
    const pieces: { text: string; readonly colour?: string }[] = []
    let next = at
    for (const character of text) {
      const last = pieces.at(-1)
      const colour = character.trim() ? colours[next] : last?.colour
      if (character.trim()) next += character.length
      if (last && last.colour === colour) last.text += character
      else pieces.push({ text: character, colour })
    }
    return pieces
  }
}

/** All characters but spaces, and the colour of each. */
function drawnText({ fnArray, argsArray }: Operators) {
  const [parts, colours, outer]: [string[], (string | undefined)[], (string | undefined)[]] = [[], [], []]
  let colour: string | undefined
  for (const [at, operation] of fnArray.entries()) {
    if (begins.has(operation)) outer.push(colour)
    else if (ends.has(operation)) colour = outer.pop()
    else if (operation === OPS.setFillRGBColor) colour = readable(argsArray[at][0])
    else if (operation === OPS.showText) {
      for (const glyph of argsArray[at][0]) {
        const text = String(glyph?.unicode ?? '').replace(/\s/g, '')
        parts.push(text)
        for (let unit = 0; unit < text.length; unit++) colours.push(colour)
      }
    }
  }
  return { characters: parts.join(''), colours }
}

const begins = new Set([OPS.save, OPS.paintFormXObjectBegin, OPS.beginAnnotation])
const ends = new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation])

/** Pale texts stood on a dark ground, which Word doesn't get: they are black there, as all that has no colour. */
function readable(colour: string): string | undefined {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(
    (at) => (Number.parseInt(colour.slice(at, at + 2), 16) / 255) ** 2.2,
  )
  const light = 0.21 * red + 0.72 * green + 0.07 * blue
  return light > 0.3 || light < 0.001 ? undefined : colour.slice(1)
}
