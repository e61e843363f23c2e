import { ColumnBreak, Tab, TabStopType, TextRun, Paragraph as WordParagraph } from 'docx'
import { grouped } from '@/core/grouped'
import { type Box, boxAround, isIn, isNear } from '../boxes'
import { type SideTable, sideTableOf } from '../columns/cells'
import { framedColumnsOf } from '../columns/framed'
import { type Columns, type Part, partsOf, type Texts } from '../columns/parts'
import { asOneColumn, isBetween, placesOfColumns } from '../columns/running_text'
import { wordColumns } from '../columns/write_columns'
import { dividerOptions, placeOfDivider } from '../drawings/dividers'
import { boxOfPicture, type PlacedPicture } from '../drawings/document_picture'
import { isShownBy } from '../drawings/remains'
import { roomAround } from '../panels/panel_options'
import { columnStarts } from '../paragraphs/column_starts'
import { isTable } from '../paragraphs/flow'
import type { Paragraph } from '../paragraphs/paragraphs'
import { roomOfPictures } from '../sums/room'
import { picturesInCells } from '../tables/cell_pictures'
import type { Table } from '../tables/table'
import { wordTable } from '../tables/write_table'
import { boxOfWords, type Words } from '../words'
import { aboveLine, twips } from './measures'
import { type DrawnPicture, narrow, type Piece, RunningColumns, unseen } from './piece'
import { paragraphUnder, pictureRun, placeOfPicture, rowsOf, wrapAround } from './placed_pictures'
import { placedPieces } from './placed_pieces'
import { textOptions } from './text_options'
import { withTitles } from './titles'

export interface PageSize {
  readonly width: number
  readonly height: number
  /** Only a cell or a column of it is written, whose pictures go with the texts. */
  readonly isPart?: true
}

/** The pieces of a page or of a cell from above, and the pictures that have their own places on the page. */
export function piecesOf(parts: readonly Part[], area: Box, page: PageSize) {
  const found = parts.map((part) =>
    'region' in part
      ? {
          pieces: [part.isRunning && !page.isPart ? runningPiece(part, page) : pieceOfColumns(part, area, page)],
          floating: [],
        }
      : piecesOfTexts(part, area, page),
  )
  return { pieces: found.flatMap(({ pieces }) => pieces), floating: found.flatMap(({ floating }) => floating) }
}

function piecesOfTexts({ content, flow }: Texts, area: Box, page: PageSize) {
  const framed = new Map(
    flow.filter(isTable).flatMap((table) => {
      const columns = framedColumnsOf(table, content)
      return columns ? [[table, columns] as const] : []
    }),
  )
  const isFramed = (box: Box) => [...framed.keys()].some((table) => isIn(box, table))
  const { words } = content
  const free = content.pictures.filter((picture) => !isFramed(boxOfPicture(picture)))
  const inCells = new Map(flow.filter(isTable).flatMap((table) => [...picturesInCells(table, free, words)]))
  const pictures = free.filter((picture) => !inCells.has(picture))
  const dividers = (content.dividers ?? []).filter(({ from, to, at }) => {
    return !isFramed({ left: from, right: to, top: at, bottom: at })
  })
  const over = grouped(page.isPart ? pictures : [], (picture) => paragraphUnder(picture, flow))
  const wrapOf = page.isPart ? () => undefined : wrapAround(flow, area, page)
  const starts = columnStarts(flow, page.height)
  const isAtRight = page.isPart && endTogether(flow)
  const pieces = flow.map((part) => {
    const column = { ...area, left: starts.get(part) ?? area.left }
    if (!isTable(part)) {
      const drawn = over.get(part)?.map((picture) => ({ ...picture, isBehind: true }))
      return { ...pieceOfText({ ...part, isAtRight }, column, page.width, area.right - area.left), drawn }
    }
    const columns = framed.get(part)
    const piece = pieceOfTable(part, [...words, ...inCells.values()], column)
    return columns ? { ...piece, table: (tightness: number) => sideTable(columns, column, page, tightness) } : piece
  })
  const placed = new Set([...over].flatMap(([paragraph, own]) => (paragraph ? own : [])))
  const inText = pictures.filter((picture) => wrapOf(picture) === undefined && !placed.has(picture))
  const between = [
    ...dividers.map((divider) => {
      const place = placeOfDivider(divider, flow)
      const above = flow[place - 1]
      const column = { ...area, left: (above && starts.get(above)) ?? area.left }
      return { place, piece: { top: divider.at, height: 1, options: () => dividerOptions(divider, column) } }
    }),
    ...rowsOf(inText).map((row) => {
      return { place: placeOfPicture(row[0], flow), piece: pieceOfPictures(row, area) }
    }),
  ]
  for (const { place, piece } of between.sort((a, b) => b.place - a.place || b.piece.top - a.piece.top))
    pieces.splice(place, 0, piece)
  const remains = (content.remains ?? [])
    .filter((remain) => !isShownBy(words, remain))
    .map((remain) => ({ ...remain, isBehind: isUnderWords(boxOfPicture(remain), words) }))
  // The ground of a cell or a paragraph hides what is behind it.
  const grounds = flow.flatMap((part): Box | [] => (isTable(part) ? part : (part.lines[0].words[0].panel ?? [])))
  const isBehind = (picture: PlacedPicture) => {
    const box = boxOfPicture(picture)
    return isUnderWords(box, words) || !grounds.some((ground) => isNear(ground, box, 0))
  }
  const floating = pictures.filter((picture) => wrapOf(picture) !== undefined)
  return {
    pieces: withRemains(pieces, remains),
    floating: floating.map((picture) => pictureRun(picture, wrapOf(picture), isBehind(picture))),
  }
}

/** As the number and the date of a letter do, in a column of their own. */
function endTogether(flow: Texts['flow']): boolean {
  const lines = flow.flatMap((part) => (isTable(part) || part.lines.length > 1 ? [] : part.lines))
  const [lefts, rights] = [lines.map(({ left }) => left), lines.map(({ right }) => right)]
  const areApart = (places: readonly number[]) => Math.max(...places) - Math.min(...places) > 2
  return lines.length > 1 && lines.length === flow.length && areApart(lefts) && !areApart(rights)
}

/** Texts may run a little wider in Word. */
function isUnderWords(box: Box, words: readonly Words[]): boolean {
  return words.some((part) => part.text.trim() && isNear(boxOfWords(part), box, 2))
}

/** Each belongs to the piece that stands nearest to it, and moves with it. */
function withRemains(pieces: readonly Piece[], remains: readonly DrawnPicture[]): readonly Piece[] {
  const [first] = remains
  if (!first) return pieces
  if (pieces.length === 0) return [{ top: first.y, height: 1, options: () => narrow, drawn: remains }]
  const distance = ({ top, height }: Piece, { y, height: own }: PlacedPicture) =>
    Math.max(0, top - y - own, y - top - height)
  const homes = grouped(remains, (remain) =>
    pieces.reduce((best, piece) => (distance(piece, remain) < distance(best, remain) ? piece : best)),
  )
  return pieces.map((piece) => ({ ...piece, drawn: [...(piece.drawn ?? []), ...(homes.get(piece) ?? [])] }))
}

function pieceOfColumns({ content: all, region }: Columns, area: Box, page: PageSize): Piece {
  // A cell keeps within itself what lies on its texts: a seal that reaches out above it goes with the whole table.
  const isHigher = ({ y }: PlacedPicture) => y < region.top - 1
  const content = { ...all, pictures: all.pictures.filter((picture) => !isHigher(picture)) }
  // Word needs room for a paragraph behind it.
  const table = sideTableOf(content, { ...region, bottom: area.bottom - 3 }, area.right)
  const { top, bottom } = boxAround(table.rows.map((row) => ({ ...region, top: row.top, bottom: row.bottom })))
  const texts = content.words.filter(({ text }) => text.trim()).map(boxOfWords)
  const above = roomOverTexts(table, page)
  return {
    top: top - above - 1,
    height: bottom - top + above + 1,
    ground: content.words[0]?.ground,
    drawn: all.pictures.filter(isHigher).map((picture) => ({ ...picture, isBehind: true })),
    spare: Math.max(0, bottom - boxAround([...texts, ...content.pictures.map(boxOfPicture)]).bottom),
    options: () => narrow,
    table: (tightness) => sideTable(table, area, page, tightness),
  }
}

/** Word sets a line into the lower part of its height: in the first row of a table they begin so much lower than on the page. */
function roomOverTexts({ columns, rows: [row] }: SideTable, page: PageSize): number {
  const tops = row?.cells.map(({ content, card }, at) => {
    const column = columns[at]
    if (card || !column) return row.top
    const box = { ...column, top: row.top, bottom: row.bottom }
    return piecesOf(partsOf(content, { end: box.right }), box, { ...page, isPart: true }).pieces[0]?.top ?? row.top
  })
  return Math.max(0, (row?.top ?? 0) - Math.min(...(tops ?? [0])))
}

function sideTable(table: SideTable, area: Box, page: PageSize, tightness: number): ReturnType<typeof wordColumns> {
  return wordColumns(table, area, tightness, (inner, box, ground) => {
    const parts = partsOf(inner, { ground, end: box.right })
    const { pieces, floating } = piecesOf(parts, box, { ...page, isPart: true })
    return placedPieces(pieces, floating, { area: box, isLast: true, tightness })
  })
}

function runningPiece({ content, region, later = [], lowest }: Columns, page: PageSize): Piece {
  const { top } = region
  const columns = region.places ?? placesOfColumns(region)
  const text = asOneColumn([{ content, region }, ...later], lowest)
  const last = later.at(-1)?.region ?? region
  const isParted = content.remains?.some((remain) => isBetween(boxOfPicture(remain), region.gutters))
  return {
    top: top - 1,
    height: text.height,
    options: () => ({ ...narrow, children: [unseen()] }),
    running: (tightness) => {
      const area = { top, bottom: Number.POSITIVE_INFINITY, left: region.left, right: region.right, ...columns[0] }
      // Lines that run out over the end of their column would touch the next one.
      const parts = partsOf(text).map((part) => ('region' in part ? part : withTitles(part)))
      const { pieces } = piecesOf(parts, area, { ...page, width: area.right, isPart: true })
      const children = placedPieces(withBreaks(pieces, text.starts), [], { area, isLast: true, tightness })
      // Else Word would fill all columns alike.
      const end = last.places ? [new WordParagraph({ ...narrow, children: [new ColumnBreak()] })] : []
      return new RunningColumns(columns, [...children, ...end], isParted)
    },
  }
}

/** Word fills columns alike where nothing tells it where the next one begins. A paragraph may go on there. */
function withBreaks(pieces: readonly Piece[], starts: readonly number[]): Piece[] {
  const first = starts.map((start) => pieces.find(({ top, height }) => top + height / 2 > start))
  return pieces.map((piece) => {
    const start = starts[first.indexOf(piece)]
    if (start === undefined || piece.top < start - 10) return piece
    const options = (tightness: number) => {
      const { children = [], ...others } = piece.options(tightness)
      return { ...others, children: [new ColumnBreak(), ...children] }
    }
    return { ...piece, options }
  })
}

/** Word has no room before tables, and joins those that follow each other: a narrow paragraph stands between them. */
function pieceOfTable(table: Table, words: readonly Words[], area: Box): Piece {
  return {
    top: table.top - 1,
    // Its end may stand on other pages.
    height: table.bottom - table.top + 1,
    options: () => narrow,
    table: (tightness) => wordTable(table, words, area, tightness),
  }
}

function pieceOfText(paragraph: Paragraph, area: Box, pageWidth: number, widest: number): Piece {
  const { lines, lineHeight } = paragraph
  const [above, below] = roomAround(paragraph)
  const pictures = lines.map(roomOfPictures)
  const top = lines[0].y - aboveLine * lineHeight - above - (pictures[0]?.[0] ?? 0)
  const width = lines.reduce((sum, { left, right }) => sum + right - left, 0)
  const indent = Math.min(...lines.map(({ left }) => left)) - area.left
  const flowing = lineHeight * Math.max(1, Math.ceil(width / (widest - indent)))
  const options = () => textOptions(paragraph, area, pageWidth)
  const around = pictures.flat().reduce((sum, room) => sum + room, above + below)
  const [{ panel, isMarked, ground }] = lines[0].words
  return {
    top,
    height: lines.length * lineHeight + around,
    flowing: flowing + around,
    ground: panel || isMarked ? undefined : ground,
    options,
  }
}

function pieceOfPictures(row: readonly [PlacedPicture, ...PlacedPicture[]], area: Box): Piece {
  const inOrder = row.toSorted((a, b) => a.x - b.x)
  const left = Math.max(0, Math.min(...row.map(({ x }) => x)) - area.left)
  const isApart = ({ x }: PlacedPicture, at: number) => {
    const before = inOrder[at - 1]
    return before !== undefined && x > before.x + before.width + 1
  }
  // What reaches a little over the margin has no room beside others.
  const fit = ({ x, width }: PlacedPicture) => {
    const share = (area.right - x) / width
    return row.length > 1 && share > 0.8 && share < 1 ? share : 1
  }
  return {
    top: row[0].y,
    height: Math.max(...row.map(({ height }) => height)),
    options: (tightness) => ({
      indent: { left: twips(left) },
      tabStops: inOrder.filter(isApart).map(({ x }) => ({ type: TabStopType.LEFT, position: twips(x - area.left) })),
      children: inOrder.flatMap((picture, at) => {
        const run = pictureRun(scaled(picture, tightness * fit(picture)))
        return isApart(picture, at) ? [new TextRun({ children: [new Tab()] }), run] : [run]
      }),
    }),
  }
}

function scaled(picture: PlacedPicture, by: number): PlacedPicture {
  return { ...picture, width: by * picture.width, height: by * picture.height }
}
