import {
  beginMarkedContent,
  concatTransformationMatrix,
  drawObject,
  endMarkedContent,
  PDFArray,
  PDFDict,
  type PDFDocument,
  PDFName,
  PDFNumber,
  type PDFObject,
  type PDFPage,
  PDFRawStream,
  PDFRef,
  popGraphicsState,
  pushGraphicsState,
} from '@cantoo/pdf-lib'
import { entry } from '../../entry'
import { boxOfPoints, heightOf, widthOf } from '../boxes'

/** Marks what lay over a page. */
export const overPage = 'OverPage'

/**
 * Stamps, visible signatures and the captions of buttons lie over their pages, where the reader finds no text.
 * Here they become part of these, behind a mark.
 */
export function drawAnnotations(document: PDFDocument): void {
  for (const page of document.getPages()) {
    try {
      drawOn(page, document)
    } catch {
      // A damaged one stays where it is.
    }
  }
}

function drawOn(page: PDFPage, document: PDFDocument): void {
  const annotations = page.node.Annots()
  let isMarked = false
  for (let at = 0; at < (annotations?.size() ?? 0); at++) {
    const annotation = annotations?.lookup(at)
    const look = annotation instanceof PDFDict && isForReader(annotation) ? lookOf(annotation) : undefined
    const matrix = look && matrixOf(annotation as PDFDict, page.doc.context.lookup(look) as PDFRawStream)
    if (!look || !matrix) continue
    if (!isMarked) page.pushOperators(beginMarkedContent(overPage))
    isMarked = true
    lendFonts(document, page.doc.context.lookup(look) as PDFRawStream)
    const name = page.node.newXObject('Annotation', look)
    page.pushOperators(pushGraphicsState(), concatTransformationMatrix(...matrix), drawObject(name), popGraphicsState())
    annotations?.remove(at--)
  }
  if (isMarked) page.pushOperators(endMarkedContent())
}

/** Fields may leave it to the form to name their fonts. */
function lendFonts({ catalog, context }: PDFDocument, { dict }: PDFRawStream): void {
  const form = entry(catalog, 'AcroForm')
  const shared = form instanceof PDFDict ? entry(form, 'DR') : undefined
  const fonts = shared instanceof PDFDict ? shared.get(PDFName.of('Font')) : undefined
  if (!fonts) return
  const own = entry(dict, 'Resources')
  const resources = own instanceof PDFDict ? own : context.obj({})
  if (!resources.has(PDFName.of('Font'))) resources.set(PDFName.of('Font'), fonts)
  if (resources !== own) dict.set(PDFName.of('Resources'), resources)
}

const [isHidden, isNeverSeen, isPushButton] = [1 << 1, 1 << 5, 1 << 16]

/** What was typed or chosen, and ticks, are read from their fields. */
function isForReader(annotation: PDFDict): boolean {
  const kind = String(entry(annotation, 'Subtype'))
  if (numberOf(entry(annotation, 'F')) & (isHidden | isNeverSeen)) return false
  if (kind !== '/Widget') return !/^\/(Popup|Link|FreeText|Highlight|Underline|StrikeOut|Squiggly)$/.test(kind)
  const field = String(inherited(annotation, 'FT'))
  return field === '/Sig' || (field === '/Btn' && (numberOf(inherited(annotation, 'Ff')) & isPushButton) > 0)
}

function inherited(field: PDFDict, name: string, depth = 0): PDFObject | undefined {
  const parent = entry(field, 'Parent')
  return entry(field, name) ?? (parent instanceof PDFDict && depth < 9 ? inherited(parent, name, depth + 1) : undefined)
}

function lookOf(annotation: PDFDict): PDFRef | undefined {
  const looks = entry(annotation, 'AP')
  if (!(looks instanceof PDFDict)) return undefined
  const usual = looks.get(PDFName.of('N'))
  const states = looks.lookup(PDFName.of('N'))
  const state = entry(annotation, 'AS')
  const look = states instanceof PDFDict && state instanceof PDFName ? states.get(state) : usual
  return look instanceof PDFRef && looks.context.lookup(look) instanceof PDFRawStream ? look : undefined
}

/** Puts the frame of a drawing, turned as it asks for, into the annotation's place. */
function matrixOf(annotation: PDFDict, { dict }: PDFRawStream) {
  const [left, bottom, right, top] = edgesOf(numbersOf(entry(annotation, 'Rect')))
  const [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0] = numbersOf(entry(dict, 'Matrix'))
  const [x1, y1, x2, y2] = edgesOf(numbersOf(entry(dict, 'BBox')))
  const corners = [x1, x2].flatMap((x) => [y1, y2].map((y) => [a * x + c * y + e, b * x + d * y + f] as const))
  const frame = boxOfPoints(corners)
  const [across, up] = [(right - left) / widthOf(frame), (top - bottom) / heightOf(frame)]
  if (!(across > 0 && up > 0 && Number.isFinite(across + up))) return undefined
  return [across, 0, 0, up, left - across * frame.left, bottom - up * frame.top] as const
}

function edgesOf([x1 = 0, y1 = 0, x2 = 0, y2 = 0]: readonly number[]) {
  return [Math.min(x1, x2), Math.min(y1, y2), Math.max(x1, x2), Math.max(y1, y2)] as const
}

function numbersOf(list: PDFObject | undefined): number[] {
  return list instanceof PDFArray ? list.asArray().map((_, at) => numberOf(list.lookup(at))) : []
}

function numberOf(object: PDFObject | undefined): number {
  return object instanceof PDFNumber ? object.asNumber() : 0
}
