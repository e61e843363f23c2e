import type { PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { openForReading } from '../libraries/pdf_reader'
import type { Photo } from '../photos'
import { withBackdrop } from './backdrops/backdrop'
import type { Box } from './boxes'
import { cardsOf, withPainted } from './columns/cards'
import { withMargins } from './columns/margins'
import { dividersOf } from './drawings/dividers'
import type { PlacedPicture } from './drawings/document_picture'
import { partedMarks, thickDots, withMarks } from './drawings/drawn_marks'
import { drawnParts } from './drawings/drawn_parts'
import { squarePageFrames, withPageFrame } from './drawings/page_frame'
import { type PictureReader, pictureReader } from './drawings/picture_reader'
import { withoutPoints } from './drawings/plotted_points'
import { remainsOf } from './drawings/remains'
import { squaresOf, withTickBoxes } from './drawings/tick_boxes'
import { areaPainter } from './figures/area_painter'
import { type Parts, withFigures } from './figures/with_figures'
import type { SeenPage } from './page_content'
import { withGrounds } from './panels/panels'
import { withLateWords } from './sums/late_words'
import { withFormulas } from './sums/with_formulas'
import { withTables } from './tables/tables'
import { withTiles } from './tables/tiles'
import { drawnTexts } from './texts/drawn_texts'
import { withEmphasis } from './texts/emphasis'
import { withInitials } from './texts/initials'
import { withLeaders } from './texts/leaders'
import { levelWatermarksIn } from './texts/level_watermarks'
import { withNumbersOnBalls } from './texts/numbers_on_balls'
import type { OriginReader } from './texts/origins'
import { withOwnLines } from './texts/own_lines'
import { readableViewport, wordsOf } from './texts/page_texts'
import { withPinyin } from './texts/pinyin'
import { recognisedWords } from './texts/recognised_words'
import { levelled } from './texts/slanted_words'
import { withSpreadLabels } from './texts/spread_labels'
import { colourReader } from './texts/text_colours'
import { typedWords, withBlanks, withTyped } from './texts/typed_words'
import { withUnderlines } from './texts/underlines'
import { withLevelColumns } from './texts/vertical_words'
import type { Words } from './words'

/** Reads what stands on each page. Photos come from the map, by the names of their objects. */
export async function readPages(
  pdf: Uint8Array,
  photos: ReadonlyMap<string, Photo>,
  originOf: OriginReader = () => undefined,
): Promise<SeenPage[]> {
  const document = await openForReading(pdf)
  const pictureOf = pictureReader(photos)
  const pages: SeenPage[] = []
  for (let number = 1; number <= document.numPages; number++) {
    const next = await readPage(document, number, photos, pictureOf, originOf).catch((error): SeenPage => {
      if (error instanceof RangeError) throw error
      return { width: 595, height: 842, ...pages.at(-1), words: [], pictures: [], isDamaged: true }
    })
    pages.push(next)
  }
  return levelled(pages)
}

/** What was drawn in parts, or apart from its line. */
function wholeWords(words: readonly Words[], grounds: readonly Box[]): readonly Words[] {
  return withNumbersOnBalls(withInitials(withSpreadLabels(words)), grounds)
}

async function readPage(
  document: PDFDocumentProxy,
  number: number,
  photos: ReadonlyMap<string, Photo>,
  pictureOf: PictureReader,
  originOf: OriginReader,
): Promise<SeenPage> {
  const page = await document.getPage(number)
  const [operators, content] = [await page.getOperatorList(), await page.getTextContent({ includeMarkedContent: true })]
  const viewport = readableViewport(page, content)
  const { width, height, transform } = viewport
  const { isScan, shades, ...parts } = await drawnParts(page, transform, operators, pictureOf)
  const texts = drawnTexts(page, transform, operators)
  const all = wordsOf(page, content, viewport, colourReader(texts), originOf)
  const watermarks = isScan ? [] : levelWatermarksIn(all.words)
  const written = watermarks.length > 0 ? all.words.filter((part) => !watermarks.includes(part)) : all.words
  const read = withLeaders({
    ...parts,
    ...all,
    drawn: withTiles(squarePageFrames(parts.drawn, viewport), written),
    words: withoutPoints(isScan ? recognisedWords(written) : wholeWords(written, parts.drawn.grounds)),
  })
  const seen: Parts = withEmphasis(read)
  const paint = areaPainter(page, viewport, photos)
  const { backdrop, ...before } = isScan
    ? { ...seen, backdrop: undefined }
    : await withBackdrop(seen, shades, viewport, paint)
  const { pictures, marks, over, hasDrawing, ...plain } = isScan
    ? seen
    : await withFigures(before, viewport, paint, backdrop?.colourAt)
  const formulas = await withFormulas(
    withPinyin(withLateWords(plain.words), plain.drawn.rules),
    plain.drawn.rules,
    texts.signs,
    paint,
  )
  const { words, rules: unused } = withOwnLines(formulas.words, formulas.rules)
  const { frame, rules, several } = withPageFrame(unused, viewport)
  const drawn = { ...plain.drawn, rules: [...rules] }
  const { bullets, boxes } = partedMarks(marks)
  const { typed, blanks } = await typedWords(page, viewport)
  const marked = withTyped(withMarks(words, [...bullets, ...thickDots(rules)]), [...over, ...typed])
  const { words: placed, tables } = withTables(marked, drawn)
  const aside = await withMargins({ words: placed, pictures }, tables, viewport, paint)
  const ticked = withTickBoxes(withBlanks(aside.words, blanks, tables), [...boxes, ...squaresOf(drawn)])
  const { words: onGrounds, rules: free } = withGrounds(ticked, drawn, backdrop?.colourAt)
  const underlined = withUnderlines(onGrounds, free, width)
  const rest = { ...drawn, rules: [...free, ...several] }
  const dividers = dividersOf(underlined, tables, rest, width)
  const around = { words: underlined, pictures: aside.pictures, tables, dividers, shapes: plain.shapes }
  const remains = isScan ? [] : await remainsOf(rest, around, paint).catch(() => undefined)
  page.cleanup()
  const grounds = [...(backdrop?.grounds ?? []), ...drawn.grounds]
  const cards = cardsOf({ ...drawn, grounds }, tables, width, height)
  return {
    width,
    height,
    pictures: inOrder(aside.pictures, remains?.length),
    backdrop,
    tables,
    frame,
    cards: backdrop ? withPainted(cards, backdrop) : cards,
    dividers,
    remains: remains && inOrder(remains),
    watermarks,
    isScan,
    hasDrawing: hasDrawing || before.hasDrawing || !remains,
    words: withLevelColumns(underlined, width, height),
  }
}

/** What was drawn later lies over the others. On the first level are backdrops. */
function inOrder<Picture extends PlacedPicture>(pictures: readonly Picture[], before = 0): Picture[] {
  return pictures.map((picture, at) => ({ ...picture, level: before + at + 2 }))
}
