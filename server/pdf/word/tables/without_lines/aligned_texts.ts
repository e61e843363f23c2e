import { grouped } from '@/core/grouped'
import { isFixedWidth } from '../../paragraphs/lines'
import { type Gap, isText, type Words } from '../../words'

/** The room between two texts on a line, or before the first and behind the last one. */
interface Room {
  /** Where the line goes on. */
  readonly next?: Words | Gap
  /** The text on the left. */
  readonly before: string
  readonly from: number
  readonly to: number
  readonly y: number
  /** Of the text. */
  readonly size: number
  /** Its width in heights of the text. */
  readonly width: number
  readonly line: number
  /** Programs leave some room between Chinese and other characters. */
  readonly isBetweenScripts?: boolean
}

/** Other cells leave at least so much room. */
export const leastGap = 0.6

/** Fewer texts stand below each other by chance. */
const leastLines = 3

/** Columns may be empty in some rows, or have cells of several lines beside them. */
const farthest = 12

/** The blank between two words is narrower. */
const widestBlank = 0.4

export function mayBeCell(words: Words): boolean {
  return !words.cell && isText(words)
}

/**
 * Cells may stand closer to each other than words do. But each is drawn by itself, and those of a column begin, or end, at
 * the same place in one line after the other, which the words of a text don't. Tells with what such cells begin.
 */
export function alignedTexts(all: readonly Words[]): ReadonlySet<Words | Gap> {
  const rooms = roomsOf(all.filter(mayBeCell)).filter(({ width }) => width > 0.1)
  const hasBlanks = drawsBlanks(all)
  const aligned = new Set([
    ...alignedBy(rooms, ({ to }) => to, hasBlanks),
    ...alignedBy(rooms, ({ from }) => from, hasBlanks),
  ])
  const lines = grouped(
    rooms.filter(({ width }) => Number.isFinite(width)),
    ({ line }) => line,
  )
  return new Set([...lines.values()].flatMap((line) => cellsIn(line, aligned, hasBlanks)))
}

/** Blanks in a text may stand below others too, but are as wide as those beside them. So may the text of a number. */
function cellsIn(line: readonly Room[], aligned: ReadonlySet<Room>, hasBlanks: boolean): (Words | Gap)[] {
  // The letters of code stand below each other, with blanks of one width.
  const alike = grouped(line, ({ width }) => Math.round(100 * width))
  const isAlone = ({ width }: Room) => hasBlanks || alike.get(Math.round(100 * width))?.length === 1
  const cells = new Set(line.filter((room) => aligned.has(room) && isAlone(room)))
  const blanks = line.filter((room) => !cells.has(room) && room.width < leastGap)
  const widest = blanks.reduce((most, { width }) => Math.max(most, width), 0)
  const isCell = ({ width, before }: Room) =>
    widest < 0.75 * width &&
    (line.length - blanks.length > 1 || /\p{L}{2}/u.test(before)) &&
    !isMark.test(before.trim())
  return [...cells].filter(isCell).flatMap(({ next }) => next ?? [])
}

const isMark = /^(\S{1,4}[.)、．]|[•–-])$/

const isHan = (character = '') => /\p{sc=Han}/u.test(character)

function roomsOf(all: readonly Words[]): Room[] {
  let line = 0
  return all.flatMap((words, at) => {
    const { text, x, y, width, size, font } = words
    // The blanks of typewriter fonts stand below each other in any text, as do the points before the number of a page.
    const gaps = isFixedWidth(font) ? [] : (words.gaps ?? []).filter(({ at }) => text.slice(at - 1, at + 2) !== '. .')
    const [last, next] = [all[at - 1], all[at + 1]]
    const isFirst = !last || Math.abs(last.y - y) > size / 2 || last.x > x
    const isLast = !next || Math.abs(next.y - y) > size / 2 || next.x < x
    if (isFirst) line++
    const room = (before: string, from: number, to: number, next?: Words | Gap): Room => {
      return { next, before, from, to, y, size, width: (to - from) / size, line }
    }
    return [
      isFirst ? room('', Number.NEGATIVE_INFINITY, x, words) : room(last.text, last.x + last.width, x, words),
      ...gaps.map((gap) => ({
        ...room(text.slice(Math.max(0, gap.at - 9), gap.at), gap.from, gap.to, gap),
        isBetweenScripts: isHan(text[gap.at - 1]) !== isHan(text[gap.at + 1]),
      })),
      ...(isLast ? [room(text, x + width, Number.POSITIVE_INFINITY)] : []),
    ]
  })
}

/** Chinese has none, and between numbers it may be the room between columns. */
const blankInText = /(?<=[A-Za-zÀ-ɏ]) (?=[A-Za-zÀ-ɏ])/g

/** Most programs draw the blanks in a text: room without one is between two texts. Others leave room instead. */
function drawsBlanks(all: readonly Words[]): boolean {
  const counts = all.map(({ text, gaps = [] }) => {
    const blanks = [...text.matchAll(blankInText)].map(({ index }) => index)
    return { blanks: blanks.length, gaps: gaps.filter(({ at }) => blanks.includes(at)).length }
  })
  const drawn = counts.filter(({ blanks, gaps }) => blanks > gaps)
  const left = counts.filter(({ blanks, gaps }) => gaps > 0 && blanks === gaps)
  return drawn.length >= 1.5 * left.length
}

/** Which of them stand below each other. Where blanks aren't drawn, most have to be wider: the same words may begin lines. */
function alignedBy(rooms: readonly Room[], placeOf: (room: Room) => number, hasBlanks: boolean): Room[] {
  const placed = rooms.filter((room) => Number.isFinite(placeOf(room)))
  const columns = groupsOf(placed, placeOf, (room, last) => placeOf(room) - placeOf(last) < 0.1)
  const lists = columns
    .filter(({ length }) => length >= leastLines)
    .flatMap((column) =>
      groupsOf(
        column,
        ({ y }) => y,
        (room, last) => room.y - last.y < farthest * room.size,
      ),
    )
  const areWide = (list: readonly Room[]) => list.filter(({ width }) => width > widestBlank).length > list.length / 2
  return lists.filter((list) => list.length >= leastLines && (hasBlanks ? !areBlanks(list) : areWide(list))).flat()
}

/**
 * Between two fonts nobody knows whether a blank was drawn, and between two scripts none needs to be: behind texts of one
 * length such blanks stand below each other.
 */
function areBlanks(list: readonly Room[]): boolean {
  const [first, ...others] = list.filter(({ width }) => Number.isFinite(width))
  return (
    first !== undefined &&
    first.width < widestBlank &&
    [first, ...others].every(({ width, next, isBetweenScripts }) => {
      return next && (isBetweenScripts || !('at' in next)) && Math.abs(width - first.width) < 0.05
    })
  )
}

/** Puts those together that follow each other in their places. */
function groupsOf(
  rooms: readonly Room[],
  placeOf: (room: Room) => number,
  goesOn: (room: Room, last: Room) => boolean,
): Room[][] {
  const groups: Room[][] = []
  for (const room of rooms.toSorted((a, b) => placeOf(a) - placeOf(b))) {
    const group = groups.at(-1)
    const last = group?.at(-1)
    if (group && last && goesOn(room, last)) group.push(room)
    else groups.push([room])
  }
  return groups
}
