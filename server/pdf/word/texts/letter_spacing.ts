import type { Words } from '../words'

/** Wider gaps than so many heights of the text stand between columns. */
const widest = 0.6

/** Signs and digits that stand apart are formulas, leaders and tables. */
const letters = /^(\p{Script=Han}( \p{Script=Han}){2,}|\p{Lu}( \p{Lu}){3,})$/u

/** Titles are drawn with room between their letters, which was read as blanks: here it is a property of the text. */
export function withLetterSpacing(words: Words): Words {
  const { text, gaps = [], size } = words
  if (gaps.length < 2 || !letters.test(text)) return words
  const rooms = gaps.map(({ from, to }) => to - from)
  const [least, most] = [Math.min(...rooms), Math.max(...rooms)]
  if (most > widest * size || most - least > 0.1 * size) return words
  const closed = gaps.reduceRight((rest, { at }) => rest.slice(0, at) + rest.slice(at + 1), text)
  return { ...words, text: closed, gaps: [], letterSpacing: least }
}
