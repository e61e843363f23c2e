import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS, Util } from '../../libraries/pdf_reader'
import { type Font, type Glyph, type Sign, signReader } from '../sums/signs'
import { type PlacedCharacters, shadowsIn } from './shadows'

/** What is drawn on a page, one step after the other. */
export type Operators = Awaited<ReturnType<PDFPageProxy['getOperatorList']>>

export interface DrawnTexts extends PlacedCharacters {
  readonly rights: readonly number[]
  /** Before which of them a space was drawn. */
  readonly spaced: ReadonlySet<number>
  /** Which of them were drawn with an outline, or twice, which makes them bold. */
  readonly bold: ReadonlySet<number>
  /** Which of them lie under the same ones. */
  readonly shadows: ReadonlySet<number>
  /** What may be taller than its line. */
  readonly signs: readonly Sign[]
}

type Matrix = readonly number[]

/** How texts are drawn until this changes. */
interface Pen {
  readonly matrix: Matrix
  readonly colour?: string
  /** How much of it is seen, and of the group that it is drawn in: 1 is all. */
  readonly strength: number
  readonly around: number
  readonly font?: Font
  readonly size: number
  /** How wide a glyph of the width 1 is in a font of the size 1. */
  readonly unit: number
  readonly letterSpacing: number
  readonly wordSpacing: number
  readonly stretch: number
  readonly leading: number
  /** As PDF counts the ways to draw texts. */
  readonly mode: number
}

const plain = {
  ...{ size: 0, unit: 0.001, letterSpacing: 0, wordSpacing: 0, stretch: 1, leading: 0, mode: 0 },
  ...{ strength: 1, around: 1 },
}

const filledWithOutline = 2

const noMatrix: Matrix = [1, 0, 0, 1, 0, 0]

/** Reads what is drawn. The matrix leads to the page as it is seen. */
export function drawnTexts(page: PDFPageProxy, matrix: Matrix, { fnArray, argsArray }: Operators): DrawnTexts {
  const [parts, colours]: [string[], (string | undefined)[]] = [[], []]
  const [spaced, bold] = [new Set<number>(), new Set<number>()]
  const [lefts, rights]: [number[], number[]] = [[], []]
  const [bases, sizes]: [number[], number[]] = [[], []]
  const { signs, addSign } = signReader(page)
  const outer: Pen[] = []
  let pen: Pen = { ...plain, matrix }
  // A text has lines, each with its start, on which the glyphs go on.
  let [text, start, line, x] = [noMatrix, 0, 0, 0]
  const begin = (matrix: Matrix = noMatrix) => {
    ;[text, start, line, x] = [matrix, 0, 0, 0]
  }
  const move = (right: number, up: number) => {
    ;[start, line, x] = [start + right, line + up, start + right]
  }
  const enter = (...inner: (Matrix | null)[]) => {
    outer.push(pen)
    for (const next of inner) if (next) pen = { ...pen, matrix: Util.transform(pen.matrix, next) }
  }
  const show = (glyphs: readonly (Glyph | number | null)[]) => {
    const [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0]: Matrix = Util.transform(pen.matrix, text)
    const scale = pen.size * pen.stretch
    const size = Math.abs(pen.size) * Math.hypot(c, d)
    const colour = onWhite(pen.colour, pen.strength * pen.around)
    for (const glyph of glyphs) {
      if (typeof glyph === 'number') x -= (glyph * scale) / 1000
      if (!glyph || typeof glyph === 'number') continue
      const drawn = String(glyph.unicode ?? '')
      // The reader tells ligatures as letters.
      const shown = drawn.replace(/\s/g, '').replace(/[\ufb00-\ufb06]/g, (sign) => sign.normalize('NFKC'))
      const end = x + (glyph.width ?? 0) * pen.unit * scale
      const base = b * x + d * line + f
      let left = a * x + c * line + e
      if (shown.length < drawn.length) spaced.add(colours.length)
      parts.push(shown)
      addSign({ text: shown, glyph, font: pen.font, across: a * scale, up: d * pen.size, x: left, y: base })
      // A ligature is drawn as one.
      for (let letters = 1; letters <= shown.length; letters++) {
        if (pen.mode === filledWithOutline) bold.add(colours.length)
        colours.push(colour)
        lefts.push(left)
        left = a * (x + ((end - x) * letters) / shown.length) + c * line + e
        rights.push(left)
        bases.push(base)
        sizes.push(size)
      }
      x = end + (pen.letterSpacing + (glyph.isSpace ? pen.wordSpacing : 0)) * pen.stretch
    }
  }
  for (const [at, operation] of fnArray.entries()) {
    const given = argsArray[at] ?? []
    const setting = settings.get(operation)
    if (setting) pen = { ...pen, [setting]: given[0] }
    else if (operation === OPS.showText) show(given[0])
    else if (operation === OPS.beginText || operation === OPS.setTextMatrix) begin(given[0])
    else if (operation === OPS.moveText) move(given[0], given[1])
    else if (operation === OPS.nextLine) move(0, -pen.leading)
    else if (operation === OPS.setLeadingMoveText) {
      pen = { ...pen, leading: -given[1] }
      move(given[0], given[1])
    } else if (operation === OPS.setHScale) pen = { ...pen, stretch: given[0] / 100 }
    else if (operation === OPS.setFont) {
      const font = page.commonObjs.has(given[0]) ? page.commonObjs.get(given[0]) : undefined
      pen = { ...pen, font, size: given[1], unit: font?.fontMatrix?.[0] ?? 0.001 }
    } else if (operation === OPS.setFillRGBColor) pen = { ...pen, colour: colourOf(given[0]) }
    else if (operation === OPS.setGState) {
      const strength = (given[0] as [string, unknown][]).find(([name]) => name === 'ca')
      if (strength) pen = { ...pen, strength: Number(strength[1]) }
    } else if (operation === OPS.beginGroup) {
      enter()
      pen = { ...pen, strength: 1, around: pen.strength * pen.around }
    } else if (operation === OPS.save) enter()
    else if (operation === OPS.transform) pen = { ...pen, matrix: Util.transform(pen.matrix, given) }
    else if (operation === OPS.paintFormXObjectBegin) enter(given[0])
    else if (operation === OPS.beginAnnotation) enter(given[2], given[3])
    else if (ends.has(operation)) pen = outer.pop() ?? pen
  }
  const drawn = { characters: parts.join(''), colours, lefts, rights, bases, sizes }
  const twice = shadowsIn(drawn)
  return { ...drawn, spaced, bold: new Set([...bold, ...twice.bold]), shadows: twice.shadows, signs }
}

function colourOf(given: unknown): string | undefined {
  return given === '#000000' ? undefined : String(given).slice(1)
}

/** How a colour looks through which the paper is seen. Stronger ones, such as those of seals, stay as they are. */
function onWhite(colour: string | undefined, strength: number): string | undefined {
  if (strength > 0.5) return colour
  const parts = [0, 2, 4].map((at) => Number.parseInt((colour ?? '000000').slice(at, at + 2), 16))
  return parts
    .map((part) =>
      Math.round(255 - strength * (255 - part))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')
}

const settings = new Map<number, keyof Pen>([
  [OPS.setCharSpacing, 'letterSpacing'],
  [OPS.setWordSpacing, 'wordSpacing'],
  [OPS.setLeading, 'leading'],
  [OPS.setTextRenderingMode, 'mode'],
])
const ends = new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation, OPS.endGroup])
