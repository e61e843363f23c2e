import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS, openForReading, Util } from '../libraries/pdf_reader'
import type { Photo } from '../photos'
import { type ActualText, actualText } from './actual_texts'
import { type DocumentPicture, pictureOfPhoto, pictureOfPixels, type ReadPixels, turned } from './document_picture'
import { overPage } from './drawn_annotations'
import { addPath, type Drawn } from './drawn_lines'
import { type Mark, markOf, withMarks } from './drawn_marks'
import { shownSigns } from './fonts/sign_fonts'
import type { PlacedPicture, SeenPage } from './page_content'
import { plainCharacters } from './plain_characters'
import { withoutPoints } from './plotted_points'
import { levelled } from './slanted_words'
import { withTables } from './tables'
import { colourReader, type Operators, type Piece } from './text_colours'
import { typedWords, withTyped } from './typed_words'
import { withLevelColumns } from './vertical_words'
import type { Words } from './words'

/** Reads what stands on each page. Photos come from the map, by the names of their objects. */
export async function readPages(pdf: Uint8Array, photos: ReadonlyMap<string, Photo>): Promise<SeenPage[]> {
  const document = await openForReading(pdf)
  const pages: SeenPage[] = []
  for (let number = 1; number <= document.numPages; number++) {
    const next = await readPage(document, number, photos).catch((error): SeenPage => {
      if (error instanceof RangeError) throw error
      return { width: 595, height: 842, ...pages.at(-1), words: [], pictures: [], isDamaged: true }
    })
    pages.push(next)
  }
  return levelled(pages)
}

async function readPage(
  document: PDFDocumentProxy,
  number: number,
  photos: ReadonlyMap<string, Photo>,
): Promise<SeenPage> {
  const page = await document.getPage(number)
  const { width, height } = page.getViewport({ scale: 1 })
  const operators = await page.getOperatorList()
  const { pictures, marks, drawn, isScan, hasDrawing } = await picturesOf(page, operators, photos)
  const { words: all, over } = await wordsOf(page, colourReader(operators))
  const words = withoutPoints(all)
  const typed = withTyped(withMarks(words, marks), [...over, ...(await typedWords(page))])
  const { words: placed, tables } = withTables(typed, drawn)
  page.cleanup()
  return {
    width,
    height,
    pictures,
    tables,
    isScan,
    hasDrawing: hasDrawing || words.length < all.length,
    words: withLevelColumns(placed, width, height),
  }
}

type Matrix = readonly number[]

/** A page's words, and apart from these those that lay over it. */
async function wordsOf(
  page: PDFPageProxy,
  inColours: (text: string) => readonly Piece[],
): Promise<{ words: Words[]; over: Words[] }> {
  const { items, styles } = await page.getTextContent({ includeMarkedContent: true })
  const { transform } = page.getViewport({ scale: 1 })
  const [words, over]: [Words[], Words[]] = [[], []]
  let found = words
  // The open parts that say what they read, the innermost last.
  const parts: (ActualText | undefined)[] = []
  for (const item of items) {
    if ('type' in item) {
      const tag = 'tag' in item ? item.tag : undefined
      if (item.type === 'endMarkedContent') parts.pop()
      else parts.push(actualText(String(tag)) ?? parts.at(-1))
      if (tag === overPage) found = over
    }
    if (!('str' in item) || !item.str) continue
    const part = parts.at(-1)
    const [a = 0, b = 0, c = 0, d = 0, x = 0, y = 0]: Matrix = Util.transform(transform, item.transform)
    // A damaged font has no sizes.
    if (!Number.isFinite(x + y + c + d + item.width)) continue
    const isSlanted = Math.abs(a * b) > 0.1 * Math.hypot(a, b) ** 2
    const { name = '' } = page.commonObjs.has(item.fontName) ? page.commonObjs.get(item.fontName) : {}
    const { vertical = false, fontFamily = '' } = styles[item.fontName] ?? {}
    const font = fontFamily === 'serif' ? `serif ${name}` : String(name)
    // The first piece of such a part gets all of its text, and the room of the others.
    if (part?.first) {
      // The gap before it was read as blanks.
      if (part.isBlank && item.str.trim()) Object.assign(part.first, { x, y, width: 0 })
      part.isBlank &&= !item.str.trim()
      part.first.width = Math.max(part.first.width, x + item.width - part.first.x)
      continue
    }
    const pieces = inColours(item.str)
    const text = plainCharacters(part?.text ?? shownSigns(item.str, font))
    const next = {
      text,
      x,
      y,
      width: item.width,
      size: sizeOf(Math.hypot(c, d), item),
      font,
      colour: pieces[0]?.colour,
    }
    if (part) {
      part.first = next
      part.isBlank = !item.str.trim()
    }
    if (vertical) found.push({ ...next, down: item.height })
    // A line that is turned by a quarter to the right reaches up from its middle, which is now on its left.
    else if (b > Math.abs(a)) found.push({ ...next, x: x + 0.35 * next.size, down: item.width })
    else if (isSlanted) found.push({ ...next, angle: Math.atan2(b, a) })
    else if (part || pieces.length === 1) found.push(next)
    else found.push(...cut(next, item.str, pieces))
  }
  return { words: withoutShadows(words), over }
}

/** Old programs wrote wrong heights into fonts that they drew themselves: no letters are so narrow. */
function sizeOf(height: number, { str, width }: { readonly str: string; readonly width: number }): number {
  const each = width / str.length
  return each > 0 && height > 8 * each ? 2 * each : height
}

/** Words in several colours, each in its part of their room. */
function cut(words: Words, drawn: string, pieces: readonly Piece[]): Words[] {
  let before = 0
  return pieces.map(({ text, colour }) => {
    const [x, width] = [words.x + (words.width * before) / drawn.length, (words.width * text.length) / drawn.length]
    before += text.length
    return { ...words, text: plainCharacters(shownSigns(text, words.font)), colour, x, width }
  })
}

/** Programs write a text twice, a little apart, to make it bold or to give it a shadow, which comes first. */
function withoutShadows(all: readonly Words[]): Words[] {
  // By text and line: plots have the same sign at thousands of places.
  const seen = new Map<string, Words[]>()
  const isLast = (words: Words) => {
    const { text, x, y, size } = words
    if (!text.trim()) return true
    const line = Math.round(y / size)
    const near = [line - 1, line, line + 1].flatMap((at) => seen.get(`${at} ${text}`) ?? [])
    if (near.some((other) => Math.hypot(other.x - x, other.y - y) < 0.15 * size)) return false
    const same = seen.get(`${line} ${text}`)
    if (same) same.push(words)
    else seen.set(`${line} ${text}`, [words])
    return true
  }
  return all.toReversed().filter(isLast).toReversed()
}

/** Smaller ones are lines and dots that programs draw as pictures. */
const smallestSide = 8

async function picturesOf(page: PDFPageProxy, { fnArray, argsArray }: Operators, photos: ReadonlyMap<string, Photo>) {
  const pictures: PlacedPicture[] = []
  const marks: Mark[] = []
  const drawn: Drawn = { rules: [], grounds: [], others: [] }
  const outer: (readonly [Matrix, boolean, string])[] = []
  let matrix: Matrix = page.getViewport({ scale: 1 }).transform
  let isUnseen = false
  let colour = '#000000'
  // Characters that are seen, less those that aren't.
  let seen = 0
  let hasDrawing = false
  const enter = (...inner: (Matrix | null)[]) => {
    outer.push([matrix, isUnseen, colour])
    for (const next of inner) if (next) matrix = Util.transform(matrix, next)
  }
  for (const [at, operation] of fnArray.entries()) {
    const given = argsArray[at] ?? []
    if (operation === OPS.save) enter()
    else if (operation === OPS.transform) matrix = Util.transform(matrix, given)
    else if (operation === OPS.paintFormXObjectBegin) enter(given[0])
    else if (operation === OPS.beginAnnotation) enter(given[2], given[3])
    else if (ends.has(operation)) [matrix, isUnseen, colour] = outer.pop() ?? [matrix, isUnseen, colour]
    else if (operation === OPS.setTextRenderingMode) isUnseen = given[0] === 3
    else if (operation === OPS.showText) seen += isUnseen ? -given[0].length : given[0].length
    else if (operation === OPS.setFillRGBColor) colour = String(given[0])
    else if (operation === OPS.constructPath) {
      addPath(drawn, given, matrix, colour)
      hasDrawing ||= isDrawing(given)
      const mark = markOf(given, (x, y) => Util.transform(matrix, [1, 0, 0, 1, x, y]).slice(4))
      if (mark) marks.push(mark)
    } else if (paints.has(operation)) {
      const [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0] = matrix
      const place = {
        x: e + Math.min(0, a) + Math.min(0, c),
        y: f + Math.min(0, b) + Math.min(0, d),
        width: Math.abs(a) + Math.abs(c),
        height: Math.abs(b) + Math.abs(d),
      }
      if (Math.min(place.width, place.height) < smallestSide) continue
      const quarters = Math.round(Math.atan2(b, a) / (Math.PI / 2))
      // One that can't be read is left out: the text is worth more than no document.
      const found = await picture(page, given[0], operation === OPS.paintImageMaskXObject, photos)
        .then((upright) => turned(upright, 90 * quarters))
        .catch(() => undefined)
      if (found) pictures.push({ ...place, ...found })
    }
  }
  // A number that was stamped on a scan isn't its text.
  const isScan = seen < -50
  return { pictures: isScan ? [] : pictures, marks, drawn, isScan, hasDrawing }
}

/** Lines and frames of tables have few points; what only cuts others isn't seen. */
function isDrawing([use, [points]]: [number, [Float32Array | null]]): boolean {
  return use !== OPS.endPath && (points?.length ?? 0) > 150
}

const ends = new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation])
const paints = new Set([OPS.paintImageXObject, OPS.paintInlineImageXObject, OPS.paintImageMaskXObject])

/** A picture stands within its page's instructions, or these name it. */
async function picture(
  page: PDFPageProxy,
  given: string | (ReadPixels & { readonly data: string }),
  isMask: boolean,
  photos: ReadonlyMap<string, Photo>,
): Promise<DocumentPicture> {
  const name = typeof given === 'string' ? given : given.data
  const pixels =
    typeof name === 'string'
      ? await new Promise<ReadPixels & { ref?: string }>((resolve) => {
          const objects = name.startsWith('g_') ? page.commonObjs : page.objs
          objects.get(name, resolve)
        })
      : (given as ReadPixels & { ref?: string })
  const photo = photos.get(pixels.ref ?? '')
  return photo ? pictureOfPhoto(photo) : pictureOfPixels(pixels, isMask)
}
