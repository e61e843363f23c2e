/**
 * A link starts with its scheme or "www." and ends before white space, invisible signs, brackets, quotes and Chinese
 * punctuation.
 */
const link = /(?:(?:https?|ftp):\/\/|www\.)[^\s<>{}[\]"'`|\u200b-\u206f\u3000-\u303f\uff00-\uff65]+/gi
/** Where a Chinese sentence goes on behind the letter or digit that ends a link. "/搜索" and "2026年.pdf" belong to it. */
const sentence = /(?<=[a-z\d])(?!\p{Script=Han}+[\w-]*\.[a-z\d]{2,4}(?![a-z\d]))\p{Script=Han}.*$/iu
const trailingPunctuation = '.,;:!?)，。；：！？）'

/** The links of a text in their order, without the punctuation of the sentence that follows them. */
export function extractUrls(text: string, unique: boolean): string[] {
  const links = (text.match(link) ?? [])
    .map((url) => stripTrailingPunctuation(url.replace(sentence, '')))
    .filter((url) => url !== '')
  return unique ? [...new Set(links)] : links
}

function stripTrailingPunctuation(url: string): string {
  let end = url.length
  while (end > 0 && trailingPunctuation.includes(url.charAt(end - 1)) && !closesBracket(url.slice(0, end))) end--
  return url.slice(0, end)
}

/** As in "/wiki/Tea_(plant)". */
function closesBracket(url: string): boolean {
  return url.endsWith(')') && url.split('(').length >= url.split(')').length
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
  const numbers =
    text.match(new RegExp(`(?<![A-Za-z0-9_])${sign}(?:(?<!,)\\d{1,3}(?:,\\d{3})+(?![\\d,])|\\d+)${fraction}`, 'g')) ??
    []
  return options.unique ? [...new Set(numbers)] : numbers
}
