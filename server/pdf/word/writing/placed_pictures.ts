import {
  HorizontalPositionRelativeFrom,
  ImageRun,
  TextWrappingSide,
  TextWrappingType,
  VerticalPositionRelativeFrom,
} from 'docx'
import type { Box } from '../boxes'
import type { PlacedPicture } from '../drawings/document_picture'
import { isTable } from '../paragraphs/flow'
import type { Paragraph } from '../paragraphs/paragraphs'
import type { Table } from '../tables/table'
import { emu } from './measures'

/** Pictures that stand side by side. */
export function rowsOf(pictures: readonly PlacedPicture[]): [PlacedPicture, ...PlacedPicture[]][] {
  const rows: [PlacedPicture, ...PlacedPicture[]][] = []
  for (const picture of pictures.toSorted((a, b) => a.y - b.y)) {
    const row = rows.at(-1)
    if (row && picture.y < row[0].y + row[0].height / 2) row.push(picture)
    else rows.push([picture])
  }
  return rows
}

/** Where a picture stands in the flow of a text: before or behind what is next to it above or below. */
export function placeOfPicture(picture: PlacedPicture, flow: readonly (Paragraph | Table)[]): number {
  const { x, y, width, height } = picture
  let [place, nearest] = [flow.length, Number.POSITIVE_INFINITY]
  for (const [at, part] of flow.entries()) {
    const lines = isTable(part) ? [part] : part.lines
    const [top, bottom] = placeOf(part)
    if (!lines.some(({ left, right }) => left < x + width && right > x)) continue
    const isBelow = top + bottom > 2 * y + height
    const distance = isBelow ? top - y - height : y - bottom
    if (distance < nearest) [place, nearest] = [isBelow ? at : at + 1, distance]
  }
  // What stands beside it may still be above it, such as a short title. The next column begins higher.
  const [topOf, bottomOf] = [(at: number) => placeOf(flow[at])[0], (at: number) => placeOf(flow[at])[1]]
  while (place < flow.length && bottomOf(place) <= y + 2 && topOf(place) >= topOf(place - 1)) place++
  // So may a short name below it, which doesn't reach under a portrait.
  const isOver = (at: number) => at === flow.length || bottomOf(at - 1) <= topOf(at)
  while (place > 0 && topOf(place - 1) >= y + height - 2 && isOver(place)) place--
  return place
}

function placeOf(part?: Paragraph | Table): readonly [top: number, bottom: number] {
  if (!part) return [0, 0]
  if (isTable(part)) return [part.top, part.bottom]
  return [part.lines[0].y - part.lines[0].size, (part.lines.at(-1) ?? part.lines[0]).y]
}

/** Behind all else on its page, but for others of a lower layer. */
export function backdropRun(picture: PlacedPicture, layer: number): ImageRun {
  return pictureRun(picture, TextWrappingType.NONE, true, layer)
}

/** Word sets no text beside a picture where less than an inch is free. */
const leastRoom = 72

type Wrap = (typeof TextWrappingType)[keyof typeof TextWrappingType]

/** Pictures under or beside words stay at their places, as do large ones. Others stand between paragraphs. */
export function wrapAround(
  flow: readonly (Paragraph | Table)[],
  area: Box,
  { width: pageWidth, height: pageHeight }: { readonly width: number; readonly height: number },
) {
  const tables = flow.filter(isTable)
  const lines = flow.flatMap((part) => (isTable(part) ? [] : part.lines))
  // Columns that follow each other leave their places, and their pictures go with them.
  const hasColumns = lines.some(({ y }, at) => y < (lines[at - 1]?.y ?? 0) - pageHeight / 4)
  const places: readonly Pick<Box, 'left' | 'right'>[] = [...tables, ...lines]
  return ({ x, y, width, height }: PlacedPicture): Wrap | undefined => {
    const beside = lines.filter((line) => line.y - 0.3 * line.size > y && line.y - 0.3 * line.size < y + height)
    // Paragraphs have no room in the margins, and the corners of a certificate are adorned.
    const isInMargin =
      x < area.left / 2 ||
      y < area.top - 2 ||
      x + width > pageWidth - 10 ||
      y + height > area.bottom ||
      (beside.length === 0 && places.every(({ left, right }) => left > x + 0.8 * width || right < x + 0.2 * width))
    if (flow.length === 0 || isInMargin || width * height > 0.6 * pageWidth * pageHeight) return TextWrappingType.NONE
    if (tables.some((table) => x < table.right && x + width > table.left && y < table.bottom && y + height > table.top))
      return TextWrappingType.NONE
    if (hasColumns) return undefined
    const isUnder = beside.some(({ left, right }) => left < x + width && right > x)
    if (isUnder) return TextWrappingType.NONE
    if (beside.length === 0) return undefined
    // A single line beside it would move below it where Word finds the room too narrow, and what is indented behind it stays so.
    const isFlowing = flow.some((part) => {
      if (isTable(part) || part.lines.length < 2 || part.lines.every(({ left }) => left > x + width)) return false
      return part.lines.some((line) => beside.includes(line))
    })
    const hasRoom = beside.every(({ left, right, size }) => x - right > size && x - left > leastRoom)
    return isFlowing || hasRoom ? TextWrappingType.SQUARE : TextWrappingType.NONE
  }
}

/** Where a seal or a ground lies on the texts of a cell: the paragraph that it goes with. */
export function paragraphUnder(
  { x, y, width, height }: PlacedPicture,
  flow: readonly (Paragraph | Table)[],
): Paragraph | undefined {
  return flow.find((part): part is Paragraph => {
    if (isTable(part)) return false
    return part.lines.some((line) => {
      const middle = line.y - 0.3 * line.size
      return middle > y && middle < y + height && line.left < x + width && line.right > x
    })
  })
}

/**
 * So far from the beginning of its paragraph and from the left side of its cell. The ground of a cell hides what lies behind
 * its texts.
 */
export function runOverTexts(picture: PlacedPicture, left: number, top: number, isBehind = true): ImageRun {
  const { type, data, width, height, level } = picture
  return new ImageRun({
    type,
    data,
    transformation: { width: (width * 96) / 72, height: (height * 96) / 72 },
    floating: {
      horizontalPosition: { relative: HorizontalPositionRelativeFrom.COLUMN, offset: emu(picture.x - left) },
      verticalPosition: { relative: VerticalPositionRelativeFrom.PARAGRAPH, offset: emu(picture.y - top) },
      wrap: { type: TextWrappingType.NONE },
      behindDocument: isBehind,
      zIndex: level,
      layoutInCell: true,
    },
  })
}

/** A picture in the text, or at its place on the page with the text around or over it. */
export function pictureRun(
  { type, data, x, y, width, height, level }: PlacedPicture,
  wrap?: Wrap,
  isBehind = false,
  layer?: number,
): ImageRun {
  return new ImageRun({
    type,
    data,
    // In pixels, of which 96 make an inch.
    transformation: { width: (width * 96) / 72, height: (height * 96) / 72 },
    ...(wrap !== undefined && {
      floating: {
        horizontalPosition: { relative: HorizontalPositionRelativeFrom.PAGE, offset: emu(x) },
        verticalPosition: { relative: VerticalPositionRelativeFrom.PAGE, offset: emu(y) },
        wrap: { type: wrap, side: TextWrappingSide.LARGEST },
        behindDocument: isBehind && wrap === TextWrappingType.NONE,
        zIndex: layer ?? level,
      },
    }),
  })
}
