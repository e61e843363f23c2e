import {
  AlignmentType,
  type IParagraphOptions,
  type IRunOptions,
  LeaderType,
  LineRuleType,
  PageNumber,
  type ParagraphChild,
  Tab,
  TabStopType,
  TextRun,
} from 'docx'
import type { Box } from '../boxes'
import { isBold } from '../fonts/weights'
import { areaWithin, markOf, panelOptions } from '../panels/panel_options'
import { joinedWith } from '../paragraphs/line_ends'
import {
  gapBefore,
  hasLeader,
  isApart,
  isFixedWidth,
  type Line,
  leader,
  textOf,
  widestJoint,
} from '../paragraphs/lines'
import type { Paragraph } from '../paragraphs/paragraphs'
import { FormulaRun } from '../sums/formula_run'
import { mathRun } from '../sums/math_run'
import { borderOf } from '../tables/borders'
import { withRoomInTitle } from '../texts/letter_spacing'
import { withAccents, withUsualLetters } from '../texts/plain_characters'
import { largestOf, type Words } from '../words'
import { twips } from './measures'
import { pinyinRun } from './pinyin_run'

/** Where a line ends in Word: other fonts run a little wider. */
export const endOf = ({ right, size }: Line) => right + 0.5 * size

/** A paragraph as Word sets it: the same styles, indents, line height and places behind gaps. */
export function textOptions(paragraph: Paragraph, page: Box, pageWidth: number): IParagraphOptions {
  const { lines, lineHeight, runsOver, isTitle } = paragraph
  const [first, ...others] = lines
  const { panel } = first.words[0]
  const area = panel ? areaWithin(panel, page) : page
  // Only paragraphs between the same places have a common border in Word.
  const isAtBorder = panel || isFirstLine(lines, area)
  const left = isAtBorder ? area.left : Math.min(...(others.length > 0 ? others : lines).map((line) => line.left))
  const isCentred = !paragraph.isAtLeft && lines.every((line) => isInMiddleOf(area, line))
  // As dates and signatures stand.
  const isAtRight =
    paragraph.isAtRight ||
    (others.length === 0 &&
      tabsOf(first).length === 0 &&
      first.left > area.left + 0.3 * (area.right - area.left) &&
      Math.abs(area.right - first.right) < 1.5 * first.size)
  const full = lines.slice(0, -1)
  // A single one may end early before a long word.
  const isFull = full.length > 1 || (full.length === 1 && area.right - first.right < 2 * first.size)
  const isFlush = isFull && full.every((line) => Math.abs(line.right - first.right) < line.size)
  const indent = first.left - left
  const opens = /^[“‘「『（《【]/.test(textOf(first))
  // Programs draw an opening mark within the room before it.
  const step = opens && indent > 1.2 * first.size && indent < 1.8 * first.size ? 2 * first.size : indent
  const firstLine = Math.abs(step) < 0.1 * first.size ? 0 : twips(step)
  const end = panel ? endOf({ ...first, right: panel.texts.right, size: panel.size }) : Math.max(...lines.map(endOf))
  const beyond = Math.min(pageWidth, end) - area.right
  const isInset =
    !panel && others.some(({ words }) => chinese.test(words[0].text)) && hasEqualRoom(left, end, area, first)
  const right = twips(page.right - area.right - (isInset ? beyond : Math.max(0, beyond)))
  const around = { ...(panel && { left: twips(area.left - page.left) }), ...(right !== 0 && { right }) }
  const usual = {
    alignment: isFlush ? AlignmentType.BOTH : AlignmentType.LEFT,
    indent: {
      ...around,
      left: twips(left - page.left),
      ...(firstLine < 0 ? { hanging: -firstLine } : { firstLine }),
    },
  }
  return {
    children: runsOf(isCentred && others.length === 0 ? [withRoomInTitle(first)] : lines),
    ...(isCentred
      ? { alignment: AlignmentType.CENTER, indent: panel ? around : {} }
      : isAtRight
        ? { alignment: AlignmentType.RIGHT, indent: { right: twips(page.right - first.right), ...(panel && around) } }
        : usual),
    ...(panel && panelOptions(panel)),
    spacing: { line: twips(lineHeight), lineRule: lineRuleOf(lines) },
    ...(runsOver && { widowControl: false }),
    ...(isTitle && { keepNext: true }),
    tabStops: lines.flatMap((line) => {
      const ends = endsOfDots(line)
      return [
        ...tabsOf(line).map((x, at, all) => {
          // What ends at the border grows to the left, where it has room.
          const isAtEnd = line === lines.at(-1) && at === all.length - 1 && area.right - line.right < 1.5 * line.size
          return isAtEnd && ends.length === 0
            ? { type: TabStopType.RIGHT, position: twips(line.right - page.left) }
            : { type: TabStopType.LEFT, position: twips(x - page.left) }
        }),
        ...ends.map((end) => {
          return { type: TabStopType.RIGHT, position: twips(end - page.left), leader: LeaderType.DOT }
        }),
      ]
    }),
  }
}

function isInMiddleOf(area: Box, line: Line): boolean {
  const [before, behind] = [line.left - area.left, area.right - line.right]
  // What stands behind tabs has its place from the border.
  if (tabsOf(line).length > 0) return false
  const aside = Math.abs(before - behind) / line.size
  // The head of a letter may be nearly as wide as its text.
  const isHead = /^\p{Script=Han}+$/u.test(textOf(line)) && before > 0.5 * line.size && aside < 0.15
  return isHead || (before > 0.1 * (area.right - area.left) && aside < 1.5)
}

/** The dots before a price or the number of a page become a tab of their own. */
const withTab = (text: string) => text.replace(leader, '\t')

/** Whether words begin behind a tab that isn't that of dots. */
function isAtTab(line: Line, at: number): boolean {
  const [last, words] = [line.words[at - 1], line.words[at]]
  if (!last || !words || !isApart(line, at)) return false
  return !hasLeader(line) || !(withTab(last.text).endsWith('\t') || withTab(words.text).startsWith('\t'))
}

/** Between such characters a line ends only where it has no more room. */
const chinese = /^\p{Script=Han}/u

/** A Chinese paragraph on one line begins further in, and its next line won't. */
function isFirstLine([first, ...others]: Paragraph['lines'], area: Box): boolean {
  const step = (first.left - area.left) / first.size
  const isText = /^[“‘「『（《【]?[\p{Script=Han}\d]/u.test(textOf(first))
  return others.length === 0 && isText && step > 1.2 && step < 2.7
}

/** As texts on certificates stand, within the border of the page's other ones. */
function hasEqualRoom(left: number, right: number, area: Box, { size }: Line): boolean {
  const [before, behind] = [left - area.left, area.right - right]
  return Math.min(before, behind) > size && Math.abs(before - behind) < 1.5 * size
}

function tabsOf(line: Line): number[] {
  return line.words.filter((_, at) => isAtTab(line, at)).map(({ x }) => x)
}

/** Where the prices end that dots lead to: menus may have several in a row. */
function endsOfDots(line: Line): number[] {
  if (!hasLeader(line)) return []
  return line.words.flatMap(({ text }, at) => {
    const next = line.words.findIndex((_, place) => place > at && isAtTab(line, place))
    const last = line.words[next - 1]
    return leader.test(text) ? [last ? last.x + last.width : line.right] : []
  })
}

/** An exact height would cut pictures and fractions off. */
export function lineRuleOf(lines: readonly Line[]) {
  const isTall = lines.some(({ words }) => words.some(({ picture, formula }) => picture ?? formula))
  return isTall ? LineRuleType.AT_LEAST : LineRuleType.EXACT
}

/** The text gets usual letters, in italics where these are. */
const slantedLetters = /[\u{1d434}-\u{1d49b}\u{1d6e2}-\u{1d755}]/u

/** TeX's letters for variables have short names. */
const isSlanted = (font: string) => /ital|obli|\b(cm|sf)(mi|mmi|ti|sl|bxti)/i.test(font)

const pageFields = { page: PageNumber.CURRENT, pages: PageNumber.TOTAL_PAGES }

/** One run for all that follows each other in the same style. */
export function runsOf(lines: readonly Line[]): ParagraphChild[] {
  const runs: { text: string; readonly style: string; readonly own?: Words }[] = []
  const border = Math.max(...lines.map(({ right }) => right))
  for (const [number, line] of lines.entries()) {
    const last = lines[number - 1] ?? line
    const end = { isFull: border - last.right < 0.7 * last.size, isWord: !/\s/.test(textOf(last).trim()) }
    const isEntry = hasLeader(line)
    for (const [at, words] of line.words.entries()) {
      const style = JSON.stringify(styleOf(words, line))
      const text = isEntry ? withTab(words.text) : words.text
      const run = runs.at(-1)
      const isBesideTab = at > 0 && (text.startsWith('\t') || run?.text.endsWith('\t'))
      const before = line.words[at - 1]
      const space = at > 0 ? spaceBefore(line, at, line === lines.at(-1)) : ''
      // The ground of marked words ends with them, and so do their lines.
      const endsThere = before?.isMarked ? isApart(line, at) : before?.isUnderlined && !words.isUnderlined
      const isPlain = before?.border ? before.border !== words.border : endsThere
      if (before && isPlain && space && !run?.own && !isBesideTab) {
        const plain = { ...before, isMarked: undefined, border: undefined, isUnderlined: undefined }
        runs.push({ text: space, style: JSON.stringify(styleOf(plain, line)) })
      } else if (run && !isBesideTab && !run.own)
        run.text = at === 0 ? joinedWith(text, run.text, end) : run.text + space
      const own = words.pinyin || words.picture || words.formula || words.field ? words : undefined
      const gap = run?.own && !isBesideTab ? space : ''
      if (own && !own.pinyin && gap) runs.push({ text: gap, style })
      const newest = runs.at(-1)
      if (newest?.style === style && !(newest.own ?? own)) newest.text += text
      else runs.push({ text: own ? text : gap + text, style, own })
    }
  }
  return runs.map(({ text, style, own }) => {
    if (own?.pinyin) return pinyinRun(JSON.parse(style), text, own.pinyin)
    if (own?.picture) return new FormulaRun(own.picture)
    if (own?.formula) return mathRun(own.formula, JSON.parse(style))
    if (own?.field) return new TextRun({ ...JSON.parse(style), children: [pageFields[own.field]] })
    const children = withAccents(withUsualLetters(text))
      .split('\t')
      .flatMap((part, at) => (at === 0 ? [part] : [new Tab(), part]))
    return new TextRun({ ...JSON.parse(style), children })
  })
}

/** Between Chinese characters the room to write a date has its width, and so has that before a box to tick. */
const wideRoom = /\p{Script=Han}\n[\p{Script=Han}□■☐☑☒]/u
/** Between a label and a number, too, but in a line that was stretched any blank may be as wide. */
const unstretchedRoom = /\p{Script=Han}\n[\p{L}\d]|[\p{L}\d_＿]\n[\p{Script=Han}□■☐☑☒]/u

function spaceBefore(line: Line, at: number, isLast: boolean): string {
  if (isApart(line, at)) return '\t'
  const gap = gapBefore(line, at)
  const sides = `${line.words[at - 1]?.text}\n${line.words[at]?.text}`
  const isWide = gap > 0.9 && (wideRoom.test(sides) || (isLast && unstretchedRoom.test(sides)))
  return isWide ? '\u3000' : gap > widestJoint ? ' ' : ''
}

const families = [
  [/kai|楷/i, '楷体'],
  [/fang|仿/i, '仿宋'],
  // As the reader or the name says; TeX has short ones.
  [/song|sun|ming|宋|rom|times|\b(cm|sf)([bcemr]|ti|sl)|(?<!sans.?)serif|termes|pagella|minion|libertin/i, '宋体'],
] as const

/** What stands between the same tabs as these words. */
function partAround(line: Line, words: Words): readonly Words[] {
  const at = line.words.indexOf(words)
  const start = line.words.findLastIndex((_, place) => place <= at && isApart(line, place))
  const end = line.words.findIndex((_, place) => place > at && isApart(line, place))
  return line.words.slice(Math.max(0, start), end < 0 ? undefined : end)
}

/** Whether small words stand higher or lower than their line, as in m² and H₂O. Word makes these smaller by itself. */
function shiftOf(words: Words, line: Line): IRunOptions | undefined {
  const { y, size } = words
  // What stands by itself beside a title or a number belongs to no text that is larger.
  const base = largestOf(partAround(line, words))
  const rise = (base.y - y) / base.size
  // Words of a smaller font stand behind a blank.
  const isWord =
    size > 0.85 * base.size || (size > 0.75 * base.size && gapBefore(line, line.words.indexOf(words)) > widestJoint)
  if (size > 0.95 * base.size || Math.abs(rise) < (isWord ? 0.25 : 0.08)) return undefined
  return { size: Math.round(2 * base.size), ...(rise > 0 ? { superScript: true } : { subScript: true }) }
}

function styleOf(words: Words, line: Line): IRunOptions {
  const { text, width, size, font, colour } = words
  const [, eastAsia] = families.find(([pattern]) => pattern.test(font)) ?? []
  const ascii = isFixedWidth(font) ? 'Courier New' : eastAsia ? 'Times New Roman' : 'Arial'
  // Courier is wider than others of its kind, and lines of code must not break.
  const scale = 5 * Math.round((20 * width) / text.length / (0.6 * size))
  return {
    // In halves of a point.
    size: Math.round(2 * size),
    ...shiftOf(words, line),
    ...(isFixedWidth(font) && scale >= 75 && scale < 100 && { scale }),
    ...(words.narrowed && { scale: words.narrowed }),
    ...(isBold(words) && { bold: true }),
    ...((slantedLetters.test(text) || isSlanted(font)) && { italics: true }),
    ...(colour && { color: colour }),
    ...(words.isUnderlined && { underline: {} }),
    ...(words.isStruck && { strike: true }),
    // The library knows one kind only.
    ...(words.dots && { emphasisMark: { type: (words.dots === 'above' ? 'dot' : 'underDot') as 'dot' } }),
    ...(words.isMarked && words.ground && markOf(words.ground)),
    ...(words.border && { border: borderOf(words.border) }),
    ...(words.letterSpacing && { characterSpacing: twips(words.letterSpacing) }),
    font: { ascii, hAnsi: ascii, eastAsia: eastAsia ?? '微软雅黑' },
  }
}
