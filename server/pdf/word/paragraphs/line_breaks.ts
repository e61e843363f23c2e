import { isBold } from '../fonts/weights'
import { stepBetween } from '../sums/room'
import { cutsWord } from './cut_words'
import { isNewEntry, label } from './entries'
import { firstIndent, hasLeader, isInMiddle, type Line, lengthOf, marks, textOf, widthOfFirstWord } from './lines'

/** What is known of lines that follow each other closely. */
export interface Block {
  readonly left: number
  /** Where its lines end at the latest. */
  readonly right: number
  /** Where those of the whole column do. */
  readonly column: number
  /** Where all texts around do, if its lines stand in their middle and could take more on both sides. */
  readonly besideTitle?: number
  /** The least way from one line to the next on the page. */
  readonly leastStep: number
  /** Each line has its own meaning, as in tables and programs. */
  readonly isOfRows: boolean
  /** Words that were cut, or the document itself, show that full lines were broken. */
  readonly isText: boolean
  /** Its lines are short, or end where their author wants it. */
  readonly endsFreely: boolean
}

/** Where a line ends and the next one begins. */
export interface Break {
  readonly last: Line
  readonly line: Line
  /** Up to here. */
  readonly paragraph: readonly [Line, ...Line[]]
  readonly block: Block
}

/**
 * What tells whether a paragraph goes on in the next line, the surest first: the first that is found decides. In doubt
 * lines stay apart, as a paragraph that was cut is seen only by those who change it, and joined ones by everybody.
 */
const signs: readonly (readonly [isFound: (place: Break) => boolean, goesOn: boolean])[] = [
  [isOfAnotherParagraph, false],
  [isLineToWriteOn, false],
  [({ last }) => hasLeader(last), false],
  [({ block }) => block.isOfRows, false],
  [isOfExercise, false],
  [hasNextNumber, false],
  [isOfOnePiece, true],
  [beginsWithMark, false],
  [isNextEntry, false],
  [isInSentence, true],
  [isOfOwnPiece, false],
  [endWithAmounts, false],
  [isBackAtBorder, true],
  [isLower, false],
  [isFurtherIn, false],
  [({ block }) => block.endsFreely, false],
  [hadRoom, false],
]

export function goesOn(place: Break): boolean {
  return signs.find(([isFound]) => isFound(place))?.[1] ?? true
}

/** Whether some lines were broken only because they were full. */
export function isText(lines: readonly Line[], column: number): boolean {
  return breaksIn(lines).some(([last, line]) => isSameOrigin(last, line)) || hasCutWords(lines, column)
}

/** Whether words were cut where lines end. */
export function hasCutWords(lines: readonly Line[], column: number): boolean {
  const cut = breaksIn(lines).filter(([last, line]) => cutsWord(textOf(last), textOf(line)))
  // Two lines of a poem may look like a word where they meet. These have no marks in their midst.
  const isFar = cut.every(([last]) => column - last.right > 4 * last.size && !/[，。；、]./.test(textOf(last).trim()))
  return cut.length > (isFar ? 1 : 0)
}

const breaksIn = (lines: readonly Line[]) => lines.slice(1).map((line, at) => [lines[at] ?? line, line] as const)

const originsAt = (last: Line, line: Line) => [last.words.at(-1)?.origin, line.words[0].origin] as const

function isSameOrigin(last: Line, line: Line): boolean {
  const [one, other] = originsAt(last, line)
  return one !== undefined && one.piece === other?.piece
}

function isOfAnotherParagraph({ last, line }: Break): boolean {
  const [one, other] = originsAt(last, line)
  return one?.paragraph !== undefined && other?.paragraph !== undefined && one.paragraph !== other.paragraph
}

const numbered = /^(\d{1,3})[.、．)）]\s*\D/

/** As "12." has behind a paragraph that begins with "11.", though both were written in one go. */
function hasNextNumber({ line, paragraph }: Break): boolean {
  const [one, next] = [paragraph[0], line].map((part) => Number(numbered.exec(textOf(part))?.[1]))
  return one !== undefined && next === one + 1
}

/** Poems and programs may be written in one go, too. */
function isOfOnePiece(place: Break): boolean {
  const { last, line } = place
  const isListed = listMark.test(textOf(line))
  return isSameOrigin(last, line) && roomBehind(place) < (isListed ? 1 : 2) * roomFor(line, last)
}

/** Each line was written by itself, as links below each other are. */
function isOfOwnPiece({ last, line }: Break): boolean {
  const pieces = [last, line].map(({ words }) => new Set(words.map(({ origin }) => origin?.piece)))
  return !isSameOrigin(last, line) && pieces.every((all) => all.size === 1 && !all.has(undefined))
}

/** What ends so early was not full, whatever comes next. */
function isShort({ last, block }: Break): boolean {
  return last.right < block.left + 0.6 * (block.right - block.left) || lengthOf(textOf(last)) < 8
}

/** A line to write an answer on, which may have a number or a short label. */
const answerLine = /^.{0,4}[_＿]{2,}$/
const blankInText = /\p{Script=Han}.*[_＿]\n([_＿]+\s*\p{Script=Han}|\p{Ll}+[，。；])/u

function isLineToWriteOn(place: Break): boolean {
  const [end, next] = [textOf(place.last).trim(), textOf(place.line).trim()]
  // Blanks within a text break as words do.
  if (blankInText.test(`${end}\n${next}`) && !hadRoom(place)) return false
  return (/[_＿]{2}$/.test(end) && /[_＿]{2}/.test(next)) || answerLine.test(end) || answerLine.test(next)
}

/**
 * A written sum has its numbers below each other, the second one behind its sign. Words to complete stand in rows, each
 * with room for an answer in brackets.
 */
function isOfExercise({ last, line }: Break): boolean {
  return [sumLine, wordsToComplete].some((kind) => [last, line].every((part) => kind.test(textOf(part).trim())))
}

const sumLine = /^[+＋−×÷-]?[\s\d.]+$/
const wordsToComplete = /^([^\s（(]{1,4}[（(]\s+[）)]\s*){2,}$/

export const endOfSentence = /[。！？.!?：:][”’"）)]?$/

/** The number of a list, also behind the room for an answer, and not one within a text, such as "3.4". */
const listMark = new RegExp(
  `^([（(]\\s+[）)]\\s*(?=\\d))?(${marks}|[①-⒇㈠-㈩]|[（(]?([\\d.]{1,6}|[一二三四五六七八九十]{1,3}|[a-zA-Z])[)）、．.])\\s*\\S`,
)
const numberInText = /^\d{1,3}\.\d+[\p{Script=Han}%℃°，。；、）～~]/u
const decimal = /^\d{1,3}\.\d/
/** The year of a document's number, and a dash of its text. */
const inText = /^([（(](19|20)\d\d[）)]|——)/

const reference = /^\[\d{1,3}\]\s*\S/

/** Such as "（二）", and one of its kind behind other words. */
const bracketed = /^([（(][\d一二三四五六七八九十]{1,3}[）)]|[①-⑳])/
const bracketedInText = /[：；，。]([（(][\d一二三四五六七八九十]{1,3}[）)]|[①-⑳])/

function beginsWithMark(place: Break): boolean {
  const { last, line, paragraph } = place
  const [end, next] = [textOf(last), textOf(line)]
  // A list within a text breaks where its lines are full.
  if (bracketed.test(next) && !bracketed.test(textOf(paragraph[0])) && !hadRoom(place))
    if (paragraph.some((part) => bracketedInText.test(textOf(part)))) return false
  // In the midst of a sentence it refers to a source, and closes what was opened.
  if (reference.test(next)) return /[.。．]$/.test(end)
  // Neither has an amount for which the line before had no room.
  const isAmount =
    numberInText.test(next) || (decimal.test(next) && !decimal.test(textOf(paragraph[0])) && !hadRoom(place))
  if (isAmount && !endOfSentence.test(end)) return false
  if (inText.test(next) && !endOfSentence.test(end) && !hadRoom(place)) return false
  return listMark.test(next) && !/[（(][^）)]*$/.test(end)
}

/** How the clauses of contracts begin. In the midst of a sentence it is a reference to one. */
const clause = /^第[\d一二三四五六七八九十百]{1,5}[条章节]/

/** A line that says when a letter was signed. */
const date =
  /^[\d〇○零一二三四五六七八九]{4}\s*年\s*[\d一二三四五六七八九十]{1,3}\s*月\s*[\d一二三四五六七八九十]{1,3}\s*日$/

/** How the parts before the text of a paper begin. */
const partOfPaper = /^[【[]?(摘\s*要|关\s*键\s*词|中图分类号|abstract|key ?words)[】\]]?\s*[：:]/i

function isNextEntry({ last, line, paragraph }: Break): boolean {
  const [first, end, next] = [paragraph[0], textOf(last), textOf(line)]
  if (date.test(next.trim()) || date.test(textOf(first).trim()) || partOfPaper.test(next)) return true
  if (isNewEntry(end.trim(), next.trim())) return true
  if (clause.test(next)) return /[。；]$/.test(end)
  if (label.test(next)) return label.test(paragraph.map(textOf).join('')) || /[。！？]$/.test(end)
  return hasBoldLabel(line) && hasBoldLabel(first)
}

function hasBoldLabel({ words }: Line): boolean {
  return isBold(words[0]) && words[0].text.length < 10 && !isBold(words.at(-1))
}

/** Within a word, before what closes and behind what opens or counts. */
function isInSentence(place: Break): boolean {
  const [end, next] = [textOf(place.last).trimEnd(), textOf(place.line)]
  const isCut = place.block.isText && cutsWord(end, next)
  return !isShort(place) && (isCut || /^[，。、；：！？）》”]/.test(next) || /[、（《“]$/.test(end))
}

const amount = /\d\s*\p{Script=Han}{1,3}$/u

/** Such as "9 毫升" and "12 毫升", or "用料：" before "牛腩 800 克": entries of a list, and what they are. */
function endWithAmounts({ last, line, paragraph }: Break): boolean {
  const [one, other] = [last, line].map((part) => amount.exec(textOf(part).trim())?.[0].replace(/[\d\s]/g, ''))
  const isTitle = paragraph.length === 1 && /[：:]$/.test(textOf(last).trim()) && !/[，。；）]/.test(textOf(line))
  return other !== undefined && (isTitle || one === other)
}

/** Where Chinese paragraphs begin further in, a line at the border begins none. */
function isBackAtBorder(place: Break): boolean {
  const { last, line, paragraph } = place
  return (
    paragraph.length === 1 &&
    firstIndent(last, line) > 0 &&
    !hadRoom(place) &&
    /[\p{Script=Han}，。；]$/u.test(textOf(last)) &&
    /^\p{Script=Han}/u.test(textOf(line))
  )
}

/** A little more room behind a sentence than between other lines. */
function isLower({ last, line, paragraph, block }: Break): boolean {
  // The text of a question stands behind its number, and its lines may have more room.
  const isBehindMark = paragraph.length === 1 && line.left > last.left + line.size && listMark.test(textOf(last))
  return stepBetween(last, line) > 1.1 * block.leastStep && endOfSentence.test(textOf(last)) && !isBehindMark
}

/** Whether a line that stands further in than others is the first of its paragraph. */
function isFurtherIn({ last, line, paragraph, block }: Break): boolean {
  if (line.left <= block.left + 1.2 * line.size) return false
  const step = line.left - last.left
  if (step < 0.5 * line.size) {
    // Dialogues have many of a single line.
    return paragraph.length === 1 && Math.abs(step) < 1 && /[。！？][”’」』）]?$/.test(textOf(last))
  }
  const [mark] = listMark.exec(textOf(last)) ?? reference.exec(textOf(last)) ?? []
  // The texts of a list stand behind its marks.
  return !(
    mark &&
    paragraph.length === 1 &&
    last.right + widthOfFirstWord(line) > block.column - 3 * last.size &&
    step < (lengthOf(mark) / 2 + 1) * line.size
  )
}

/** Whether the next word would still have stood in the line. */
function hadRoom(place: Break): boolean {
  return roomBehind(place) > roomFor(place.line, place.last)
}

/** A short line in the middle could take more on both sides. */
function roomBehind({ last, block }: Break): number {
  const { left, right, besideTitle } = block
  if (besideTitle !== undefined) return 2 * (besideTitle - last.right)
  const isShort = right - last.right > 0.2 * (right - left)
  return (isShort && isInMiddle(last, block, 0.1 * last.size) ? 2 : 1) * (right - last.right)
}

/** The end of a sentence's line that has blanks beside numbers. */
const spacedNumber = /，.*\p{Script=Han} [\d.,]*\d$/u

/** What the first word of a line needs behind the last one. */
function roomFor(line: Line, last: Line): number {
  const word = widthOfFirstWord(line)
  // The next blank had no room either.
  if (spacedNumber.test(textOf(last))) return word + 0.3 * line.size
  if (/[。！？.!?:：)）\d]$/.test(textOf(last))) return word + 0.1 * line.size
  // A blank may stand before it, and its letters may be wider than others.
  return word + Math.min(0.2 * word, 0.8 * line.size) + 0.3 * line.size
}
