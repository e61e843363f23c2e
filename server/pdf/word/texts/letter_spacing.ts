import { type Line, textOf } from '../paragraphs/lines'
import type { Gap, Words } from '../words'

/** In heights of the text: wider gaps stand between columns, and narrower ones are no blanks. */
const [widest, narrowestBlank] = [0.6, 0.2]

/** Signs and digits that stand apart are formulas, leaders and tables, unless no blank is so narrow. */
const letters = /^(\p{Script=Han}( [\p{Script=Han}（）]){2,}|\p{Lu}( \p{Lu}){3,})$/u
const apart = /^[\p{L}\d]( [\p{L}\d（）]){2,}$/u
/** There is something to be written in it. */
const emptyBrackets = /（ ）/

/** Titles are drawn with room between their letters, which was read as blanks: here it is a property of the text. */
export function withLetterSpacing(words: Words): Words {
  const { text, gaps = [], size } = words
  if (gaps.length < 2 || !apart.test(text) || emptyBrackets.test(text)) return words
  const rooms = gaps.map(({ from, to }) => to - from)
  const [least, most] = [Math.min(...rooms), Math.max(...rooms)]
  if (most > (letters.test(text) ? widest : narrowestBlank) * size || most - least > 0.1 * size) return words
  const closed = gaps.reduceRight((rest, { at }) => rest.slice(0, at) + rest.slice(at + 1), text)
  return { ...words, text: closed, gaps: [], letterSpacing: least }
}

/** Browsers draw the letters of such a title one by one. */
export function spacedTitle(words: readonly Words[]): Words | undefined {
  const [first, ...others] = words
  const last = others.at(-1)
  if (!first || !last || others.some(({ font, size }) => font !== first.font || size !== first.size)) return undefined
  // The number of a page is Word's own.
  if (words.some(({ field }) => field)) return undefined
  const gaps: Gap[] = [...(first.gaps ?? [])]
  let text = first.text
  for (const [at, next] of others.entries()) {
    const before = words[at] ?? first
    gaps.push({ at: text.length, from: before.x + before.width, to: next.x })
    text += ` ${next.text}`
    gaps.push(...(next.gaps ?? []).map((gap) => ({ ...gap, at: gap.at + text.length - next.text.length })))
  }
  const title = withLetterSpacing({ ...first, text, gaps, width: last.x + last.width - first.x })
  return title.letterSpacing === undefined ? undefined : title
}

/** Chinese characters are as wide as high, unless a title is drawn with a little room between them. */
export function withRoomInTitle(line: Line): Line {
  const text = textOf(line)
  const letterSpacing = (line.right - line.left) / text.length - line.size
  const isSpread = letterSpacing > 0.03 * line.size && letterSpacing < widest * line.size
  const isPlain = line.words.every((words) => words.size === line.size && !words.letterSpacing)
  if (!isSpread || !isPlain || !/^\p{Script=Han}{3,}$/u.test(text)) return line
  const [first, ...others] = line.words
  return { ...line, words: [{ ...first, letterSpacing }, ...others.map((words) => ({ ...words, letterSpacing }))] }
}
