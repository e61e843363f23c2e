import { grouped } from '@/core/grouped'
import { middleOf } from '@/core/middle_of'
import type { Texts } from '../columns/parts'
import { isBold } from '../fonts/weights'
import { isTable } from '../paragraphs/flow'
import type { Paragraph } from '../paragraphs/paragraphs'

export const linesIn = ({ flow }: Texts) => flow.flatMap((part) => (isTable(part) ? [] : part.lines))

/** Titles go to the next page, or column, with their texts. */
export function withTitles(part: Texts): Texts {
  const lines = linesIn(part)
  const usual = middleOf(lines.map(({ size }) => size))
  const fonts = [...grouped(lines, ({ words }) => words[0].font)].sort(([, a], [, b]) => b.length - a.length)
  const hasUsualFont = ({ lines: [{ words }] }: Paragraph) => words.some(({ font }) => font === fonts[0]?.[0])
  const isTitle = (paragraph: Paragraph, next: Texts['flow'][number] | undefined) => {
    const [{ size, words }, ...others] = paragraph.lines
    const hasOwnFont = next && !isTable(next) && hasUsualFont(next) && !hasUsualFont(paragraph)
    return others.length === 0 && (size > 1.1 * usual || words.every(isBold) || hasOwnFont)
  }
  return {
    ...part,
    flow: part.flow.map((piece, at, all) =>
      !isTable(piece) && isTitle(piece, all[at + 1]) ? { ...piece, isTitle: true } : piece,
    ),
  }
}
