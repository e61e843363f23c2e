import type { Words } from '../words'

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
