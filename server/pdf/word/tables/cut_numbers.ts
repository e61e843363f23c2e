import { type Line, textOf } from '../paragraphs/lines'

const wholeNumber = /^([-+¥￥]*\d{1,3}(,?\d{3})*\.\d\d|1\d{10}|\d{4}-\d\d-\d\d)$/

/** Amounts, phone numbers and dates, which say nothing in parts. */
export function isCutNumber(lines: readonly Line[]): boolean {
  const texts = lines.map((line) => textOf(line).trim())
  return wholeNumber.test(texts.join('')) && !texts.some((text) => wholeNumber.test(text))
}

/** A number that went on in the next line is whole again, and gets a wider column. */
export function withWholeNumber(lines: readonly Line[]): readonly Line[] {
  const [first, ...others] = lines
  if (!first || others.length === 0 || !isCutNumber(lines)) return lines
  const [words] = first.words
  const all = lines.flatMap((line) => line.words)
  const whole = { text: all.map(({ text }) => text).join(''), width: all.reduce((sum, { width }) => sum + width, 0) }
  return [{ ...first, words: [{ ...words, ...whole, gaps: [] }] }]
}
