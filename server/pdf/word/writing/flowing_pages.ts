import { middleOf } from '@/core/middle_of'
import type { Part, Texts } from '../columns/parts'
import { isBold } from '../fonts/weights'
import { isTable } from '../paragraphs/flow'
import { endOfSentence } from '../paragraphs/line_breaks'
import { type Line, textOf, widthOfFirstWord } from '../paragraphs/lines'
import { type Paragraph, paragraphsIn } from '../paragraphs/paragraphs'
import { type Flowing, withFlowingColumns } from './flowing_columns'
import type { PageOfParts } from './joined_tables'
import { aboveLine } from './measures'
import { linesIn, withTitles } from './titles'

/** Where the texts of pages begin at the earliest and end at the latest. */
interface Room {
  readonly top: number
  readonly bottom: number
}

/**
 * A text that goes on on the next page needs no page break there: Word breaks it at the same line by itself, where its
 * pages have as much room as the texts took. A paragraph over the end of a page is one again.
 */
export function withFlowingPages(
  pages: readonly PageOfParts[],
  height: number,
): { pages: readonly PageOfParts[]; room?: Room } {
  const room = roomOf(pages.flatMap(({ parts }) => parts))
  const columns = withFlowingColumns(pages, height)
  const whole = withWholeParagraphs(columns.pages, room)
  const lineHeight = Math.max(columns.lineHeight, whole.lineHeight)
  const flowing = withoutBreaks({ ...whole, lineHeight }, pages, room, height)
  if (flowing.lineHeight === 0) return { pages }
  // Rounded heights of lines must not add up to a line less.
  return { pages: flowing.pages.map(titled), room: { ...room, bottom: room.bottom + flowing.lineHeight / 2 } }
}

const titled = (page: PageOfParts): PageOfParts => ({
  ...page,
  parts: page.parts.map((part) => ('region' in part ? part : withTitles(part))),
})

function withWholeParagraphs(pages: readonly PageOfParts[], room: Room): Flowing {
  const joined = [...pages]
  let highest = 0
  // From behind, as a long paragraph may fill whole pages.
  for (const at of [...pages.keys()].reverse()) {
    const [page, next] = [joined[at], joined[at + 1]]
    const [end, start] = [textAtEnd(page?.parts), textAtStart(next?.parts)]
    if (!page || !next || !end || !start || next.top !== undefined || !isFull(end, start, room)) continue
    const { lines, lineHeight } = end.paragraph
    const last = lines.at(-1) ?? lines[0]
    const down = last.y + lineHeight - start.paragraph.lines[0].y
    if (!goesOnOverPage(end, start, down)) continue
    const rest = start.paragraph.lines.map((line) => movedDown(line, down))
    const whole: Paragraph = { lineHeight, lines: [...lines, ...rest], runsOver: true }
    joined[at] = { ...page, parts: withFlow(page.parts, end.part, [...end.part.flow.slice(0, -1), whole]) }
    joined[at + 1] = {
      parts: withFlow(next.parts, start.part, start.part.flow.slice(1)),
      top: bottomOf(start.paragraph.lines.at(-1) ?? last, lineHeight),
    }
    highest = Math.max(highest, lineHeight)
  }
  return { pages: joined, lineHeight: highest }
}

/** Where a page was full, the next paragraph begins a new one by itself. */
function withoutBreaks(joined: Flowing, pages: readonly PageOfParts[], room: Room, height: number): Flowing {
  const flowing = [...joined.pages]
  let highest = joined.lineHeight
  for (const at of [...pages.keys()].reverse()) {
    const next = flowing[at]
    const [end, start] = [textAtEnd(pages[at - 1]?.parts), textAtStart(pages[at]?.parts)]
    if (!next || !end || !start || next.top !== undefined || !isFull(end, start, room) || areApart(end, start)) continue
    const { lineHeight } = end.paragraph
    // Texts may get a line more in Word, and what follows them must not get a page more.
    const hasRoom = flowing[at + 1]?.top !== undefined || room.bottom - roomOf(next.parts).bottom > 3 * lineHeight
    // A page that ends early on purpose looks full where no other one ends lower.
    const hasUsualMargin = joined.lineHeight > 0 || height - room.bottom < room.top + 2 * lineHeight
    if (!hasRoom || !hasUsualMargin) continue
    flowing[at] = { ...next, top: room.top - roomAbove(start.paragraph, end.part) }
    highest = Math.max(highest, lineHeight)
  }
  return { pages: flowing, lineHeight: highest }
}

/** What stands above paragraphs of its kind. At the beginning of a page Word leaves it out. */
function roomAbove({ lines: [first] }: Paragraph, { flow }: Texts): number {
  const rooms = flow.flatMap((piece, at) => {
    const last = flow[at - 1]
    if (!last || isTable(last) || isTable(piece)) return []
    const [{ size, words }] = piece.lines
    const isAlike = Math.abs(size - first.size) < 0.5 && isBold(words[0]) === isBold(first.words[0])
    const end = bottomOf(last.lines.at(-1) ?? last.lines[0], last.lineHeight)
    return isAlike ? Math.max(0, topOf(piece.lines[0], piece.lineHeight) - end) : []
  })
  return rooms.length > 0 ? middleOf(rooms) : 0
}

/** Whether a page ended where it had no more room, and the next one begins as high as others. */
function isFull(
  { paragraph: { lines, lineHeight } }: PlacedText,
  { paragraph: next }: PlacedText,
  room: Room,
): boolean {
  const end = bottomOf(lines.at(-1) ?? lines[0], lineHeight)
  // Two lines of a paragraph stay together.
  return room.bottom - end < 2 * lineHeight && topOf(next.lines[0], next.lineHeight) - room.top < lineHeight
}

/** Notes stay at the end of their page, and chapters and attachments begin a new one, as does what stands above its texts. */
function areApart(end: PlacedText, { paragraph: next }: PlacedText): boolean {
  const usual = middleOf(linesIn(end.part).map(({ size }) => size))
  const [first] = next.lines
  return (
    end.paragraph.lines[0].size < 0.95 * usual ||
    first.size < 0.95 * usual ||
    first.size > 1.5 * usual ||
    /^附\s*[件录表]/.test(textOf(first))
  )
}

/** Word sets a line into the lower part of its height. */
const topOf = ({ y }: Line, lineHeight: number) => y - aboveLine * lineHeight
const bottomOf = ({ y }: Line, lineHeight: number) => y + (1 - aboveLine) * lineHeight

function roomOf(parts: readonly Part[]): Room {
  const places = parts.flatMap((part): readonly Room[] => {
    if ('region' in part) return [part.region]
    return part.flow.map((piece) => {
      if (isTable(piece)) return piece
      const { lines, lineHeight } = piece
      return { top: topOf(lines[0], lineHeight), bottom: bottomOf(lines.at(-1) ?? lines[0], lineHeight) }
    })
  })
  return places.reduce(
    (all, { top, bottom }) => ({ top: Math.min(all.top, top), bottom: Math.max(all.bottom, bottom) }),
    { top: Number.POSITIVE_INFINITY, bottom: 0 },
  )
}

interface PlacedText {
  readonly part: Texts
  readonly paragraph: Paragraph
}

/** With nothing below it. */
function textAtEnd(parts: readonly Part[] = []): PlacedText | undefined {
  const found = textOfPart(parts.at(-1), -1)
  const end = found?.paragraph.lines.at(-1)?.y ?? 0
  return found && drawingsOf(found.part).some(({ bottom }) => bottom > end) ? undefined : found
}

/** With nothing above it. */
function textAtStart(parts: readonly Part[] = []): PlacedText | undefined {
  const found = textOfPart(parts[0], 0)
  const { y = 0, size = 0 } = found?.paragraph.lines[0] ?? {}
  return found && drawingsOf(found.part).some(({ top }) => top < y - size) ? undefined : found
}

function textOfPart(part: Part | undefined, place: number): PlacedText | undefined {
  const paragraph = part && !('region' in part) ? part.flow.at(place) : undefined
  return part && !('region' in part) && paragraph && !isTable(paragraph) ? { part, paragraph } : undefined
}

const drawingsOf = ({ content: { pictures, dividers = [], remains = [] } }: Texts): Room[] => [
  ...[...pictures, ...remains].map(({ y, height }) => ({ top: y, bottom: y + height })),
  ...dividers.map(({ at }) => ({ top: at, bottom: at })),
]

/** Whether both would be one paragraph on a longer page. */
function goesOnOverPage(end: PlacedText, start: PlacedText, down: number): boolean {
  const [last, first] = [end.paragraph.lines.at(-1), start.paragraph.lines[0]]
  if (!last) return false
  const lines = linesIn(end.part)
  const { lines: own } = end.paragraph
  // Some lines run out over the border.
  const border = Math.max(...(own.length > 1 ? own : lines).map(({ right }) => right))
  if (border - last.right > widthOfFirstWord(first) + first.size) return false
  // The room between paragraphs isn't seen there.
  const isBack = end.paragraph.lines[0].left - first.left > first.size
  if (endOfSentence.test(textOf(last).trim()) && !isBack) return false
  const next = movedDown(first, down)
  const others = linesIn(start.part).slice(1)
  const all = [...lines, next, ...others.map((line) => movedDown(line, down))]
  return paragraphsIn(all).some(({ lines }) => lines.includes(last) && lines.includes(next))
}

function movedDown(line: Line, down: number): Line {
  const [first, ...others] = line.words
  const move = <Item extends { readonly y: number }>(part: Item): Item => ({ ...part, y: part.y + down })
  return { ...move(line), words: [move(first), ...others.map(move)] }
}

function withFlow(parts: readonly Part[], old: Texts, flow: Texts['flow']): Part[] {
  return parts.flatMap((part) => {
    if (part !== old) return part
    return flow.length + drawingsOf(old).length > 0 ? { ...old, flow } : []
  })
}
