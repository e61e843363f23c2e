import { link, withoutSentence } from './links'

/** The links of a text in their order, without the punctuation of the sentence that follows them. */
export function extractUrls(text: string, unique: boolean): string[] {
  // As JSON and the source of a page write them.
  const found = text.replaceAll('\\/', '/').match(link) ?? []
  const links = found.map((url) => withoutSentence(url).replaceAll('&amp;', '&')).filter((url) => url !== '')
  return unique ? [...new Set(links)] : links
}

export interface NumberOptions {
  readonly decimals: boolean
  readonly negative: boolean
  readonly unique: boolean
}

/** Mobile numbers and bank cards in their groups, landlines with their area, service lines, codes of parcel lockers, and ID cards that end in X. */
const longNumbers = [
  /1[3-9]\d([- ])\d{4}\1\d{4}/,
  /62\d\d(?: \d{4}){3}(?: \d{1,3})?/,
  /0\d{2,3}-\d{7,8}/,
  /\d{1,2}-\d{1,2}-\d{4,5}/,
  /[48]00-(?:\d{3}-\d{4}|\d{4}-\d{3}|\d{7})/,
  /\d{17}[Xx]/,
].map(({ source }) => `${source}(?![\\w-])`)

/** Digits that continue a word, as in "abc123" and "v2.0", are no number; those of "QQ123456789", "RMB5000" and parcels are. */
const start = /(?<!\w|[A-Za-z]\d[\d.]{0,20})|(?<=(?<!\w)[A-Za-z]{1,4})(?=\d{4,}(?!\w))/.source

/** "桌号 301,405", "101,102" and "120,130,125" hold several numbers, unlike "123,456" and "¥101,102". */
const severalNumbers = [
  /(?<=[^\d\s]号[：:\s]*)\d{3}(?:,\d{3})+/,
  /(?<![¥￥$€£])(?:(?<tens>\d\d)\d(?:,\k<tens>\d)+|(?<hundreds>\d)\d\d(?:,\k<hundreds>\d\d){2,})/,
]
  .map(({ source }) => `${source}(?![\\d,]|\\.\\d|\\s*元)`)
  .join('|')

/** The numbers of a text as they are written there, "1,234.50" as one unless more commas stand around it. */
export function extractNumbers(text: string, options: NumberOptions): string[] {
  const sign = options.negative ? '-?' : ''
  const fraction = options.decimals ? '(?:\\.\\d+)?' : ''
  const plain = `${sign}(?:(?<!,)(?!${severalNumbers})\\d{1,3}(?:,\\d{3})+(?![\\d,])|\\d+)${fraction}`
  const number = new RegExp(`(?:${start})(?:${longNumbers.join('|')}|${plain})|[０-９]+(?:[．.][０-９]+)?`, 'g')
  const numbers = text.replaceAll('−', '-').match(number) ?? []
  return options.unique ? [...new Set(numbers)] : numbers
}
