/** A link starts with its scheme or "www." and ends before white space, brackets, quotes and Chinese punctuation. */
const link = /(?:(?:https?|ftp):\/\/|www\.)[^\s<>{}[\]"'\u3000-\u303f\uff00-\uff65]+/gi
const trailingPunctuation = '.,;:!?)，。；：！？）'

/** The links of a text in their order, without the punctuation of the sentence that follows them. */
export function extractUrls(text: string, unique: boolean): string[] {
  const links = (text.match(link) ?? []).map(stripTrailingPunctuation).filter((url) => url !== '')
  return unique ? [...new Set(links)] : links
}

function stripTrailingPunctuation(url: string): string {
  let end = url.length
  while (end > 0 && trailingPunctuation.includes(url.charAt(end - 1))) end--
  return url.slice(0, end)
}

export interface NumberOptions {
  readonly decimals: boolean
  readonly negative: boolean
  readonly unique: boolean
}

/** The numbers of a text as they are written there. Digits that continue a word, as in "abc123", are none. */
export function extractNumbers(text: string, options: NumberOptions): string[] {
  const sign = options.negative ? '-?' : ''
  const fraction = options.decimals ? '(?:\\.\\d+)?' : ''
  const numbers = text.match(new RegExp(`(?<![A-Za-z0-9_])${sign}\\d+${fraction}`, 'g')) ?? []
  return options.unique ? [...new Set(numbers)] : numbers
}
