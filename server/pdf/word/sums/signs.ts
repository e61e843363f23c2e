import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS } from '../../libraries/pdf_reader'
import type { Box } from '../boxes'
import { stepLengths } from '../drawings/paths'

/** A sign of a formula, or a piece of one, with the room that its ink takes on the page. */
export interface Sign extends Box {
  readonly text: string
  /** Where it was drawn: fonts for formulas let it hang down from there, or stand on it. */
  readonly x: number
  readonly y: number
}

/** Large signs over a range, such as sums. */
export const operators = /^[∏∐∑∫-∳⋀-⋃⨀-⨜]$/
/** What grows with a formula. Old fonts name the pieces of large brackets in the area for private use. */
export const growing = /^[()[\]{}|‖∣∥⟨⟩⌈⌉⌊⌋√∏∐∑∫-∳⋀-⋃⨀-⨜⎛-⎳⌠⌡\uf8e5-\uf8fe]$/
export const closing = /^[)\]}⟩⌉⌋⎞-⎠⎤-⎦⎫-⎭\uf8f6-\uf8fe]$/
/** Which begin and end alike. */
export const bars = /^[|‖∣∥\uf8e6]$/

/** Without what tells which of its looks is meant. */
export function signOf(text: string): string {
  return text.trim().replace(/[\ufe00-\ufe0f]/g, '')
}

export function areSigns(text: string): boolean {
  const signs = [...signOf(text)]
  return signs.length > 0 && signs.every((sign) => growing.test(sign))
}

export interface Glyph {
  readonly unicode?: string
  readonly width?: number
  readonly isSpace?: boolean
  /** Its name in the font. */
  readonly fontChar?: string
  /** Where the font keeps what draws it. */
  readonly operatorListId?: string
}

export interface Font {
  readonly loadedName?: string
  readonly fontMatrix?: readonly number[]
  readonly charProcOperatorList?: Readonly<Record<string, Awaited<ReturnType<PDFPageProxy['getOperatorList']>>>>
}

/** A character as it is drawn. */
interface Drawn {
  readonly text: string
  readonly glyph: Glyph
  readonly font?: Font
  readonly x: number
  readonly y: number
  /** The size of the font on the page, to the right and up. */
  readonly across: number
  readonly up: number
}

/** By document: once drawn, a glyph's outline is gone. */
const known = new WeakMap<object, Map<string, Ink | undefined>>()

/** Takes the characters of a page one after the other, and keeps the signs among them. */
export function signReader({ commonObjs }: PDFPageProxy) {
  const signs: Sign[] = []
  const inks = known.get(commonObjs) ?? new Map<string, Ink | undefined>()
  known.set(commonObjs, inks)
  const inkOf = ({ font, glyph: { fontChar, operatorListId } }: Drawn) => {
    const name = `${font?.loadedName}_path_${fontChar}`
    const key = `${name} ${operatorListId}`
    const read = () =>
      commonObjs.has(name) ? inkOfPath(commonObjs.get(name)?.path ?? []) : inkOfDrawing(font, operatorListId)
    if (!inks.has(key)) inks.set(key, read())
    return inks.get(key)
  }
  const add = (drawn: Drawn) => {
    const { text, x, y, across, up } = drawn
    const [x1, y1, x2, y2] = inkOf(drawn) ?? []
    if (x1 === undefined || y1 === undefined || x2 === undefined || y2 === undefined) return
    const [top, bottom] = [y + up * y2, y + up * y1]
    const [upper, lower] = [Math.min(top, bottom), Math.max(top, bottom)]
    signs.push({ text: signOf(text), x, y, left: x + across * x1, right: x + across * x2, top: upper, bottom: lower })
  }
  const grows = new Map<string, boolean>()
  const isGrowing = (text: string) => {
    const known = grows.get(text) ?? growing.test(signOf(text))
    grows.set(text, known)
    return known
  }
  let last: Drawn | undefined
  let isLastAdded = false
  const addSign = (drawn: Drawn) => {
    const { text, x, y, up } = drawn
    // Pieces of a large bracket stand above each other, whatever the font calls them.
    const step = last && Math.abs(last.x - x) < 0.1 && last.font === drawn.font ? Math.abs(last.y - y) : 0
    const isPiece = step > 0.1 && step < 2 * Math.abs(up)
    if (last && isPiece && !isLastAdded) add(last)
    isLastAdded = isPiece || isGrowing(text)
    if (isLastAdded) add(drawn)
    last = drawn
  }
  return { signs, addSign }
}

/** How far the ink of a glyph reaches from its place to the left, down, to the right and up, in a font of the size 1. */
type Ink = readonly [left: number, bottom: number, right: number, top: number]

function inkOfPath(path: ArrayLike<number>): Ink | undefined {
  const [xs, ys]: [number[], number[]] = [[], []]
  for (let at = 0; at < path.length; ) {
    const end = at + 1 + (stepLengths[path[at] ?? 4] ?? 0)
    for (at++; at < end; at += 2) {
      xs.push(path[at] ?? 0)
      ys.push(path[at + 1] ?? 0)
    }
  }
  return xs.length > 0 ? [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] : undefined
}

/** Browsers write some fonts as drawings, which tell their room first. */
function inkOfDrawing({ fontMatrix, charProcOperatorList }: Font = {}, id = ''): Ink | undefined {
  const { fnArray = [], argsArray = [] } = charProcOperatorList?.[id] ?? {}
  const [, , ...room] = argsArray[fnArray.indexOf(OPS.setCharWidthAndBounds)] ?? []
  const [across = 0.001, , , up = across] = fontMatrix ?? []
  const [left = 0, bottom = 0, right = 0, top = 0] = room.map(Number)
  return right > left && top > bottom ? [across * left, up * bottom, across * right, up * top] : undefined
}
