import { AlignmentType, type IParagraphOptions, type IRunOptions, LineRuleType, Tab, TabStopType, TextRun } from 'docx'
import { type Area, twips } from './measures'
import { gapBefore, isApart, isFixedWidth, type Line, type Paragraph, widestJoint } from './paragraphs'
import { withAccents } from './plain_characters'
import type { Words } from './words'

/** Where a line ends in Word: other fonts run a little wider. */
export const endOf = ({ right, size }: Line) => right + 0.5 * size

/** A paragraph as Word sets it: the same styles, indents, line height and places behind gaps. */
export function textOptions({ lines, lineHeight }: Paragraph, area: Area, pageWidth: number): IParagraphOptions {
  const [first, ...others] = lines
  const left = others.length > 0 ? Math.min(...others.map((line) => line.left)) : first.left
  const isCentred = lines.every((line) => {
    const [before, behind] = [line.left - area.left, area.right - line.right]
    return before > 0.1 * (area.right - area.left) && Math.abs(before - behind) < 1.5 * line.size
  })
  const full = lines.slice(0, -1)
  const isFlush = full.length > 0 && full.every((line) => Math.abs(line.right - first.right) < line.size)
  const firstLine = twips(first.left - left)
  const beyond = Math.min(pageWidth, Math.max(...lines.map(endOf))) - area.right
  return {
    children: runsOf(lines),
    alignment: isCentred ? AlignmentType.CENTER : isFlush ? AlignmentType.BOTH : AlignmentType.LEFT,
    indent: isCentred
      ? {}
      : {
          left: twips(left - area.left),
          ...(beyond > 0 && { right: twips(-beyond) }),
          ...(firstLine < 0 ? { hanging: -firstLine } : { firstLine }),
        },
    spacing: { line: twips(lineHeight), lineRule: LineRuleType.EXACT },
    tabStops: lines
      .flatMap(tabsOf)
      .map((position) => ({ type: TabStopType.LEFT, position: twips(position - area.left) })),
  }
}

function tabsOf(line: Line): number[] {
  return line.words.filter((_, at) => isApart(line, at)).map(({ x }) => x)
}

/** One run for all that follows each other in the same style. */
export function runsOf(lines: readonly Line[]): TextRun[] {
  const runs: { text: string; readonly style: string }[] = []
  for (const line of lines) {
    for (const [at, words] of line.words.entries()) {
      const style = JSON.stringify(styleOf(words, line))
      const run = runs.at(-1)
      if (run) run.text = at === 0 ? joined(run.text, words.text) : run.text + spaceBefore(line, at)
      if (run?.style === style) run.text += words.text
      else runs.push({ text: words.text, style })
    }
  }
  return runs.map(({ text, style }) => {
    const children = withAccents(text)
      .split('\t')
      .flatMap((part, at) => (at === 0 ? [part] : [new Tab(), part]))
    return new TextRun({ ...JSON.parse(style), children })
  })
}

function spaceBefore(line: Line, at: number): string {
  if (isApart(line, at)) return '\t'
  return gapBefore(line, at) > widestJoint ? ' ' : ''
}

/** Characters of scripts without spaces. */
const unspaced = /[\u2e80-\u9fff\uac00-\ud7ff\uf900-\ufaff\uff00-\uffee]/

/** What a line's end becomes within a text: nothing in Chinese, else a space, unless a word was divided there. */
function joined(text: string, next: string): string {
  if (/\p{Ll}-$/u.test(text) && /^\p{Ll}/u.test(next)) return text.slice(0, -1)
  const isClosed = /\s/.test(text.slice(-1)) || unspaced.test(text.slice(-1)) || unspaced.test(next.charAt(0))
  return isClosed ? text : `${text} `
}

const families = [
  [/kai|楷/i, '楷体'],
  [/fang|仿/i, '仿宋'],
  // As the reader or the name says; TeX has short ones.
  [/song|sun|ming|宋|rom|times|\b(cm|sf)([bcemr]|ti|sl)|(?<!sans.?)serif|termes|pagella|minion|libertin/i, '宋体'],
] as const

/** Whether small words stand higher or lower than their line, as in m² and H₂O. Word makes these smaller by itself. */
function shiftOf({ y, size }: Words, line: Line): IRunOptions | undefined {
  const rise = (line.y - y) / line.size
  if (size > 0.95 * line.size || Math.abs(rise) < (size > 0.85 * line.size ? 0.25 : 0.08)) return undefined
  return { size: Math.round(2 * line.size), ...(rise > 0 ? { superScript: true } : { subScript: true }) }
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
    ...((words.isBold || /bold|black|heavy|demi|(cm|sf)b|medi$/i.test(font)) && { bold: true }),
    ...(/ital|obli/i.test(font) && { italics: true }),
    ...(colour && { color: colour }),
    ...(words.isUnderlined && { underline: {} }),
    ...(words.letterSpacing && { characterSpacing: twips(words.letterSpacing) }),
    font: { ascii, hAnsi: ascii, eastAsia: eastAsia ?? '微软雅黑' },
  }
}
