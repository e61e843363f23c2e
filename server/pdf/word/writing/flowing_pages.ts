import { middleOf } from '@/core/middle_of'
import type { Part, Texts } from '../columns/parts'
import { isBold } from '../fonts/weights'
import { isTable } from '../paragraphs/flow'
import { endOfSentence } from '../paragraphs/line_breaks'
import { type Line, textOf, widthOfFirstWord } from '../paragraphs/lines'
import { type Paragraph, paragraphsIn } from '../paragraphs/paragraphs'
import type { PageOfParts } from './joined_tables'
import { aboveLine } from './measures'

/** Where the texts of pages begin at the earliest and end at the latest. */
interface Room {
  readonly top: number
  readonly bottom: number
}

/**
 * A text that goes on on the next page needs no page break there: Word breaks it at the same line by itself, where its
 * pages have as much room as the texts took. A paragraph over the end of a page is one again.
 */
export function withFlowingPages(pages: readonly PageOfParts[]): { pages: readonly PageOfParts[]; room?: Room } {
  const room = roomOf(pages.flatMap(({ parts }) => parts))
  const flowing = [...pages]
  let least = 0
  // From behind, as a long paragraph may fill whole pages.
  for (const at of [...pages.keys()].reverse()) {
    const [page, next] = [flowing[at], flowing[at + 1]]
    const [end, start] = [textAtEnd(page?.parts), textAtStart(next?.parts)]
    if (!page || !next || !end || !start || next.top !== undefined || !isFull(end, start, room)) continue
    const { lines, lineHeight } = end.paragraph
    const last = lines.at(-1) ?? lines[0]
    const down = last.y + lineHeight - start.paragraph.lines[0].y
    if (!goesOnOverPage(end, start, down)) continue
    const rest = start.paragraph.lines.map((line) => movedDown(line, down))
    const whole: Paragraph = { lineHeight, lines: [...lines, ...rest], runsOver: true }
    flowing[at] = { ...page, parts: withFlow(page.parts, end.part, [...end.part.flow.slice(0, -1), whole]) }
    flowing[at + 1] = {
      parts: withFlow(next.parts, start.part, start.part.flow.slice(1)),
      top: bottomOf(start.paragraph.lines.at(-1) ?? last, lineHeight),
    }
    least = Math.max(least, lineHeight)
  }
  // Nothing tells that texts flow where each page has its own.
  if (least === 0) return { pages }
  for (const [at, next] of flowing.entries()) {
    const [end, start] = [textAtEnd(pages[at - 1]?.parts), textAtStart(pages[at]?.parts)]
    if (!end || !start || next.top !== undefined || !isFull(end, start, room) || areApart(end, start)) continue
    flowing[at] = { ...next, top: room.top }
  }
  // Rounded heights of lines must not add up to a line less.
  return { pages: flowing.map(withTitles), room: { ...room, bottom: room.bottom + least / 2 } }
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

/** Titles go to the next page with their texts. */
function withTitles(page: PageOfParts): PageOfParts {
  const titled = (part: Texts): Texts => {
    const usual = middleOf(linesIn(part).map(({ size }) => size))
    const isTitle = ({ lines: [{ size, words }, ...others] }: Paragraph) =>
      others.length === 0 && (size > 1.1 * usual || words.every(isBold))
    return {
      ...part,
      flow: part.flow.map((piece) => (!isTable(piece) && isTitle(piece) ? { ...piece, isTitle: true } : piece)),
    }
  }
  return { ...page, parts: page.parts.map((part) => ('region' in part ? part : titled(part))) }
}

/** Notes stay at the end of their page, and chapters begin a new one. */
function areApart(end: PlacedText, { paragraph: next }: PlacedText): boolean {
  const usual = middleOf(linesIn(end.part).map(({ size }) => size))
  return end.paragraph.lines[0].size < 0.95 * usual || next.lines[0].size > 1.5 * usual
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

const linesIn = ({ flow }: Texts) => flow.flatMap((part) => (isTable(part) ? [] : part.lines))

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
