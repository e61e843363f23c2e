import { grouped } from '@/core/grouped'
import { middleOf } from '@/core/middle_of'
import type { Texts } from '../columns/parts'
import { isBold } from '../fonts/weights'
import { isTable } from '../paragraphs/flow'
import { textOf } from '../paragraphs/lines'
import type { Paragraph } from '../paragraphs/paragraphs'

export const linesIn = ({ flow }: Texts) => flow.flatMap((part) => (isTable(part) ? [] : part.lines))

/** Such as "B. 小拇指的宽度". */
const answer = /^[（(]?[A-H][）).．、]/

/** Titles go to the next page, or column, with their texts, and questions with the answers to choose from. */
export function withTitles(part: Texts): Texts {
  const lines = linesIn(part)
  const usual = middleOf(lines.map(({ size }) => size))
  const fonts = [...grouped(lines, ({ words }) => words[0].font)].sort(([, a], [, b]) => b.length - a.length)
  const hasUsualFont = ({ lines: [{ words }] }: Paragraph) => words.some(({ font }) => font === fonts[0]?.[0])
  const isTitle = ({ lines: [{ size, words }, ...others] }: Paragraph) =>
    others.length === 0 && (size > 1.1 * usual || words.every(isBold))
  const belongsTo = (next: Texts['flow'][number] | undefined, paragraph: Paragraph) => {
    if (!next || isTable(next)) return false
    const hasOwnFont = paragraph.lines.length === 1 && hasUsualFont(next) && !hasUsualFont(paragraph)
    return hasOwnFont || answer.test(textOf(next.lines[0]).trim())
  }
  return {
    ...part,
    // A caption at the end would go to the next page with what isn't its text.
    flow: part.flow.map((piece, at, all) =>
      at < all.length - 1 && !isTable(piece) && (isTitle(piece) || belongsTo(all[at + 1], piece))
        ? { ...piece, isTitle: true }
        : piece,
    ),
  }
}
