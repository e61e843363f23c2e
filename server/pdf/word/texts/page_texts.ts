import type { PageViewport, PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { Util } from '../../libraries/pdf_reader'
import { overPage } from '../drawings/drawn_annotations'
import { shownSigns } from '../fonts/sign_fonts'
import type { Words } from '../words'
import { type ActualText, actualText } from './actual_texts'
import type { Origin, OriginReader } from './origins'
import { plainCharacters } from './plain_characters'
import type { Piece } from './text_colours'

export type TextContent = Awaited<ReturnType<PDFPageProxy['getTextContent']>>

/** A page as its texts are read: a table that was printed on its side turns it. */
export function readableViewport(page: PDFPageProxy, { items, styles }: TextContent): PageViewport {
  const viewport = page.getViewport({ scale: 1 })
  let [all, down, up] = [0, 0, 0]
  for (const item of items) {
    if (!('str' in item)) continue
    const [a = 0, b = 0]: readonly number[] = Util.transform(viewport.transform, item.transform)
    const { length } = item.str.trim()
    all += length
    if (styles[item.fontName]?.vertical || Math.abs(b) <= 10 * Math.abs(a)) continue
    if (b > 0) down += length
    else up += length
  }
  // A few turned words are the labels of a drawing.
  const turn = Math.max(down, up) < Math.max(50, 0.7 * all) ? 0 : down > up ? 270 : 90
  return turn === 0 ? viewport : page.getViewport({ scale: 1, rotation: (viewport.rotation + turn) % 360 })
}

/** A page's words, and apart from these those that lay over it. */
export function wordsOf(
  page: PDFPageProxy,
  { items, styles }: TextContent,
  { transform }: PageViewport,
  inColours: (text: string, x: number) => readonly Piece[],
  originOf: OriginReader,
): { words: Words[]; over: Words[] } {
  const [words, over]: [Words[], Words[]] = [[], []]
  let found = words
  // The open parts that say what they read, the innermost last.
  const parts: (ActualText | undefined)[] = []
  const within: (Origin | undefined)[] = []
  for (const item of items) {
    if ('type' in item) {
      const tag = 'tag' in item ? item.tag : undefined
      if (item.type === 'endMarkedContent') {
        parts.pop()
        within.pop()
      } else {
        parts.push(actualText(String(tag)) ?? parts.at(-1))
        within.push(originOf(String(item.id)) ?? within.at(-1))
      }
      if (tag === overPage) found = over
    }
    if (!('str' in item) || !item.str) continue
    const part = parts.at(-1)
    const [a = 0, b = 0, c = 0, d = 0, x = 0, y = 0]: readonly number[] = Util.transform(transform, item.transform)
    // A damaged font has no sizes.
    if (!Number.isFinite(x + y + c + d + item.width)) continue
    const isSlanted = Math.abs(a * b) > 0.1 * Math.hypot(a, b) ** 2
    const { name = '' } = page.commonObjs.has(item.fontName) ? page.commonObjs.get(item.fontName) : {}
    const { vertical = false, fontFamily = '' } = styles[item.fontName] ?? {}
    const font = fontFamily === 'serif' ? `serif ${name}` : String(name)
    const pieces = inColours(item.str, x)
    if (pieces.every(({ isShadow }) => isShadow)) continue
    // The first piece of such a part gets all of its text, and the room of the others.
    if (part?.first) {
      // The gap before it was read as blanks.
      if (part.isBlank && item.str.trim()) {
        const [{ colour, isBold } = {}] = pieces
        const size = sizeOf(Math.hypot(c, d), item)
        Object.assign(part.first, { x, y, width: 0, size, font, colour, isBold })
      }
      part.isBlank &&= !item.str.trim()
      part.first.width = Math.max(part.first.width, x + item.width - part.first.x)
      continue
    }
    const text = plainCharacters(part?.text ?? shownSigns(item.str, font))
    const next = {
      text,
      x,
      y,
      width: item.width,
      size: sizeOf(Math.hypot(c, d), item),
      font,
      colour: pieces[0]?.colour,
      isBold: pieces[0]?.isBold,
      gaps: pieces[0]?.gaps,
      origin: within.at(-1),
    }
    if (part) {
      part.first = next
      part.isBlank = !item.str.trim()
    }
    if (vertical) found.push({ ...next, down: item.height })
    // A line that is turned by a quarter to the right reaches up from its middle, which is now on its left.
    else if (b > Math.abs(a)) found.push({ ...next, x: x + 0.35 * next.size, down: item.width })
    else if (b < -Math.abs(a)) found.push({ ...next, up: item.width })
    else if (isSlanted) found.push({ ...next, angle: Math.atan2(b, a) })
    else if (part || pieces.length === 1) found.push(next)
    else found.push(...pieces.flatMap((piece) => (piece.isShadow ? [] : [partOf(next, piece)])))
  }
  return { words, over }
}

/** Old programs wrote wrong heights into fonts that they drew themselves: no letters are so narrow. */
function sizeOf(height: number, { str, width }: { readonly str: string; readonly width: number }): number {
  const each = width / str.length
  return each > 0 && height > 8 * each ? 2 * each : height
}

/** Words in several colours, each in its part of their room. */
function partOf(words: Words, { text, colour, isBold, gaps, left = words.x, right = left }: Piece): Words {
  return {
    ...words,
    text: plainCharacters(shownSigns(text, words.font)),
    colour,
    isBold,
    gaps,
    x: left,
    width: right - left,
  }
}
