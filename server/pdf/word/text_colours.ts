import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS } from '../libraries/pdf_reader'

/** What is drawn on a page, one step after the other. */
export type Operators = Awaited<ReturnType<PDFPageProxy['getOperatorList']>>

export interface Piece {
  readonly text: string
  readonly colour?: string
  /** Where the reader put a blank between texts that were drawn apart. */
  readonly gaps: readonly number[]
}

/** Texts may begin this far behind the last one: the reader leaves out some characters. */
const farthest = 200

/**
 * The reader tells a page's texts without their colours. What is drawn comes in the same order, so that each text, when
 * all are asked for one after the other, is found there and cut where its colour changes.
 */
export function colourReader(operators: Operators): (text: string) => readonly Piece[] {
  const { characters, colours, spaced } = drawnText(operators)
  let from = 0
  return (text) => {
    const wanted = text.replace(/\s/g, '')
    const behind = wanted ? characters.slice(from, from + farthest + wanted.length).indexOf(wanted) : -1
    if (behind < 0) return [{ text, gaps: [] }]
    const at = from + behind
    from = at + wanted.length
    const pieces: { text: string; readonly colour?: string; readonly gaps: number[] }[] = []
    let next = at
    for (const character of text) {
      const last = pieces.at(-1)
      const colour = character.trim() ? colours[next] : last?.colour
      if (character.trim()) next += character.length
      else if (last && !spaced.has(next)) last.gaps.push(last.text.length)
      if (last && last.colour === colour) last.text += character
      else pieces.push({ text: character, colour, gaps: [] })
    }
    return pieces
  }
}

/** All characters but spaces, the colour of each, and before which of them a space was drawn. */
function drawnText({ fnArray, argsArray }: Operators) {
  const [parts, colours, outer]: [string[], (string | undefined)[], (string | undefined)[]] = [[], [], []]
  const spaced = new Set<number>()
  let colour: string | undefined
  for (const [at, operation] of fnArray.entries()) {
    if (begins.has(operation)) outer.push(colour)
    else if (ends.has(operation)) colour = outer.pop()
    else if (operation === OPS.setFillRGBColor) colour = colourOf(argsArray[at][0])
    else if (operation === OPS.showText) {
      for (const glyph of argsArray[at][0]) {
        const drawn = String(glyph?.unicode ?? '')
        const text = drawn.replace(/\s/g, '')
        if (text.length < drawn.length) spaced.add(colours.length)
        parts.push(text)
        for (let unit = 0; unit < text.length; unit++) colours.push(colour)
      }
    }
  }
  return { characters: parts.join(''), colours, spaced }
}

function colourOf(given: unknown): string | undefined {
  return given === '#000000' ? undefined : String(given).slice(1)
}

const begins = new Set([OPS.save, OPS.paintFormXObjectBegin, OPS.beginAnnotation])
const ends = new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation])
