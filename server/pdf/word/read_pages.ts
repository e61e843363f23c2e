import type { PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { openForReading } from '../libraries/pdf_reader'
import type { Photo } from '../photos'
import { withBackdrop } from './backdrops/backdrop'
import { cardsOf } from './columns/cards'
import { withMargins } from './columns/margins'
import { dividersOf } from './dividers'
import { partedMarks, thickDots, withMarks } from './drawn_marks'
import { drawnParts } from './drawn_parts'
import { drawnTexts } from './drawn_texts'
import { areaPainter } from './figures/area_painter'
import { type Parts, withFigures } from './figures/with_figures'
import { withFractions } from './fractions'
import { withOwnLines } from './own_lines'
import type { SeenPage } from './page_content'
import { squarePageFrames, withPageFrame } from './page_frame'
import { readableViewport, wordsOf } from './page_texts'
import { withGrounds } from './panels/panels'
import { type PictureReader, pictureReader } from './picture_reader'
import { withPinyin } from './pinyin'
import { withoutPoints } from './plotted_points'
import { recognisedWords } from './recognised_words'
import { levelled } from './slanted_words'
import { withLateWords } from './sums/late_words'
import { withFormulas } from './sums/with_formulas'
import { withTables } from './tables/tables'
import { withTiles } from './tables/tiles'
import { colourReader } from './text_colours'
import { squaresOf, withTickBoxes } from './tick_boxes'
import { typedWords, withBlanks, withTyped } from './typed_words'
import { withUnderlines } from './underlines'
import { withLevelColumns } from './vertical_words'

/** Reads what stands on each page. Photos come from the map, by the names of their objects. */
export async function readPages(pdf: Uint8Array, photos: ReadonlyMap<string, Photo>): Promise<SeenPage[]> {
  const document = await openForReading(pdf)
  const pictureOf = pictureReader(photos)
  const pages: SeenPage[] = []
  for (let number = 1; number <= document.numPages; number++) {
    const next = await readPage(document, number, photos, pictureOf).catch((error): SeenPage => {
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
  pictureOf: PictureReader,
): Promise<SeenPage> {
  const page = await document.getPage(number)
  const [operators, content] = [await page.getOperatorList(), await page.getTextContent({ includeMarkedContent: true })]
  const viewport = readableViewport(page, content)
  const { width, height, transform } = viewport
  const { isScan, shades, ...parts } = await drawnParts(page, transform, operators, pictureOf)
  const texts = drawnTexts(page, transform, operators)
  const all = wordsOf(page, content, viewport, colourReader(texts))
  const seen: Parts = {
    ...parts,
    ...all,
    drawn: withTiles(squarePageFrames(parts.drawn, viewport), all.words),
    words: withoutPoints(isScan ? recognisedWords(all.words) : all.words),
  }
  const paint = areaPainter(page, viewport, photos)
  const { backdrop, ...before } = isScan
    ? { ...seen, backdrop: undefined }
    : await withBackdrop(seen, shades, viewport, paint)
  const { pictures, marks, over, hasDrawing, ...plain } = isScan ? seen : await withFigures(before, viewport, paint)
  const formulas = await withFormulas(
    withPinyin(withLateWords(plain.words), plain.drawn.rules),
    plain.drawn.rules,
    texts.signs,
    paint,
  )
  const { words: level, rules: others } = withFractions(formulas.words, formulas.rules)
  const { words, rules: unused } = withOwnLines(level, others)
  const { frame, rules } = withPageFrame(unused, viewport)
  const drawn = { ...plain.drawn, rules: [...rules] }
  const { bullets, boxes } = partedMarks(marks)
  const { typed, blanks } = await typedWords(page, viewport)
  const marked = withTyped(withMarks(words, [...bullets, ...thickDots(rules)]), [...over, ...typed])
  const { words: placed, tables } = withTables(marked, drawn)
  const aside = await withMargins({ words: placed, pictures }, tables, viewport, paint)
  const ticked = withTickBoxes(withBlanks(aside.words, blanks, tables), [...boxes, ...squaresOf(drawn.rules)])
  const { words: onGrounds, rules: free } = withGrounds(ticked, drawn, backdrop?.colourAt)
  const underlined = withUnderlines(onGrounds, free, width)
  page.cleanup()
  return {
    width,
    height,
    pictures: aside.pictures,
    backdrop,
    tables,
    frame,
    cards: cardsOf({ ...drawn, grounds: [...(backdrop?.grounds ?? []), ...drawn.grounds] }, tables, width, height),
    dividers: dividersOf(underlined, tables, { ...drawn, rules: [...free] }, width),
    isScan,
    hasDrawing,
    words: withLevelColumns(underlined, width, height),
  }
}
