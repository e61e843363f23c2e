import { middleOf } from '@/core/middle_of'
import { isBold } from '../fonts/weights'
import { isFixedWidth, type Line } from '../paragraphs/lines'
import type { Words } from '../words'

/** How wide Arial's letters are, in thousandths of their height. The other fonts that Word gets are narrower. */
const widths = Object.entries({
  222: 'ijl',
  278: " ftI.,:;!/\\[]|'",
  333: '-r()`"',
  389: '*',
  500: 'cksvxyzJ',
  584: '+<=>~',
  611: 'FTZ',
  667: 'ABEKPSVXY&',
  722: 'CDHNRUw',
  778: 'GOQ',
  833: 'mM',
  889: '%',
  944: 'W',
  1015: '@',
})
const widthOf = new Map(widths.flatMap(([width, letters]) => [...letters].map((letter) => [letter, +width / 1000])))
const usual = 0.556

/** What Word gets for typewriter fonts, in heights of the text: others of its kind are narrower. */
const courier = 0.6

/** Where a font is missing, another one takes its place, whose letters may be wider by so much. */
const widest = 1.15

/** The lines of a table take some room too. */
const border = 1.5

/** Between Chinese and other characters, in heights of the text: Word leaves it out there, others may not. */
const gap = 0.25
const beginningsOfGaps = /\p{Script=Han}(?=[A-Za-z0-9])|[A-Za-z0-9](?=\p{Script=Han})/gu

/** What a line needs in Word, and what it may need at most. */
export function roomFor({ words, left, right }: Line): readonly [least: number, most: number] {
  const width = words.reduce((sum, part) => sum + part.width, 0)
  const [own, most] = [1, widest].map((stretch) =>
    words.reduce(
      (sum, part) => sum + Math.max(0, widthInWord(part, stretch) - part.width),
      border + Math.max(width, right - left),
    ),
  ) as [number, number]
  return [own, most + gapsBetween(words)]
}

function gapsBetween(words: readonly Words[]): number {
  return words.slice(1).reduce((sum, { text, x, size }, at) => {
    const last = words[at]
    const hasGap = last && (last.text.slice(-1) + text.slice(0, 1)).search(beginningsOfGaps) === 0
    return hasGap ? sum + Math.max(0, gap * size - Math.max(0, x - last.x - last.width)) : sum
  }, 0)
}

function widthInWord(words: Words, stretch: number): number {
  const { text, size, font } = words
  // Word has whole and half points only.
  const whole = Math.round(2 * size) / 2
  // These letters are made as narrow as they were where there is no room.
  if (isFixedWidth(font)) return stretch === 1 ? 0 : courier * text.trim().length * whole
  const bold = isBold(words) ? 1.06 : 1
  const letters = [...text.trim()].reduce((sum, letter) => {
    return sum + (letter < '\u2000' ? bold * stretch * (widthOf.get(letter) ?? usual) : 1)
  }, 0)
  const gaps = stretch === 1 ? 0 : gap * (text.match(beginningsOfGaps)?.length ?? 0)
  return (letters + gaps) * whole
}

/** What the texts of a column need. */
export interface Need {
  readonly column: number
  readonly most: number
}

/**
 * Where columns begin when those whose texts may need more get it from the others, and from the free room beside the table.
 */
export function withRoom(xs: readonly number[], needs: readonly Need[], free: number): readonly number[] {
  const now = xs.slice(1).map((x, at) => x - (xs[at] ?? 0))
  const wanted = now.map(() => 0)
  for (const { column, most } of needs) wanted[column] = Math.max(wanted[column] ?? 0, most)
  const lacking = now.map((width, at) => Math.max(0, (wanted[at] ?? 0) - width))
  // Empty columns are there to be filled.
  const spare = now.map((width, at) => Math.min(0.4 * width, Math.max(0, width - (wanted[at] ?? 0))))
  const [lack, rest] = [lacking, spare].map((all) => all.reduce((sum, width) => sum + width, 0)) as [number, number]
  if (lack === 0) return xs
  const taken = Math.min(lack, rest)
  const share = Math.min(1, (taken + Math.max(0, free)) / lack)
  let end = xs[0] ?? 0
  const ends = now.map((width, at) => {
    end += width + share * (lacking[at] ?? 0) - (rest > 0 ? (taken / rest) * (spare[at] ?? 0) : 0)
    return end
  })
  return [xs[0] ?? 0, ...ends]
}

/** The room that most texts have at their side, no more than Word gives cells. */
export function usualMargin(rooms: readonly number[]): number {
  return rooms.length === 0 ? 5.4 : Math.max(0.5, Math.min(5.4, middleOf(rooms)))
}
