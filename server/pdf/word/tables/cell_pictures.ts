import { gapsBetween, isWithin } from '../boxes'
import { boxOfPicture, type PlacedPicture } from '../drawings/document_picture'
import { inPlace, middle } from '../sums/with_formulas'
import { boxOfWords, type Words } from '../words'
import { type Table, withInner } from './table'

/** In points: lines of a cell without texts. */
const usualSize = 10

/** Pictures in cells, with or without a line of text beside them, are words of these: Word moves them with their table. */
export function picturesInCells(
  table: Table,
  pictures: readonly PlacedPicture[],
  words: readonly Words[],
): ReadonlyMap<PlacedPicture, Words> {
  const cells = withInner([table]).flatMap((part) => part.cells)
  const found = pictures.flatMap((picture): [PlacedPicture, Words][] => {
    const box = boxOfPicture(picture)
    const cell = cells.findLast((cell) => isWithin(box, cell, 1))
    if (!cell) return []
    const texts = words.filter((part) => part.cell === cell && part.text.trim())
    const beside = texts.filter((part) => gapsBetween(boxOfWords(part), box)[1] < -0.3 * part.size)
    const isUnder = beside.some((part) => gapsBetween(boxOfWords(part), box)[0] < 0)
    const [first] = beside
    if (isUnder || beside.some(({ y }) => Math.abs(y - (first?.y ?? y)) > 1)) return []
    const { size, font } = first ?? { size: usualSize, font: '' }
    const y = first?.y ?? picture.y + picture.height / 2 + middle * size
    return [[picture, { text: inPlace, x: picture.x, y, width: picture.width, size, font, picture, cell }]]
  })
  return new Map(found)
}
