import { link, withoutSentence } from './links'

/** The links of a text in their order, without the punctuation of the sentence that follows them. */
export function extractUrls(text: string, unique: boolean): string[] {
  const links = (text.match(link) ?? []).map(withoutSentence).filter((url) => url !== '')
  return unique ? [...new Set(links)] : links
}

export interface NumberOptions {
  readonly decimals: boolean
  readonly negative: boolean
  readonly unique: boolean
}

/**
 * The numbers of a text as they are written there, "1,234.50" as one unless more commas stand around it. Digits that
 * continue a word, as in "abc123", are none.
 */
export function extractNumbers(text: string, options: NumberOptions): string[] {
  const sign = options.negative ? '-?' : ''
  const fraction = options.decimals ? '(?:\\.\\d+)?' : ''
  const number = new RegExp(`(?<![A-Za-z0-9_])${sign}(?:(?<!,)\\d{1,3}(?:,\\d{3})+(?![\\d,])|\\d+)${fraction}`, 'g')
  const numbers = text.replaceAll('−', '-').match(number) ?? []
  return options.unique ? [...new Set(numbers)] : numbers
}
