/** Characters of scripts without spaces. */
const unspaced = /[\u2e80-\u9fff\uac00-\ud7ff\uf900-\ufaff\uff00-\uffee]/

/** What keeps its hyphen before another word. */
const compound = /\b(self|well|non|half|full|long|cross)-$/i

interface LineEnd {
  /** Not one more letter had room. */
  readonly isFull: boolean
  /** The line has no blanks: it ends within a word, if this is a long one. */
  readonly isWord: boolean
}

/** A text to which the next line's is added: with nothing between them in Chinese and within a word, else with a space. */
export function joinedWith(next: string, text: string, end: LineEnd): string {
  if (
    /\s$/.test(text) ||
    /_\n_/.test(`${text}\n${next}`) ||
    unspaced.test(text.slice(-1)) ||
    unspaced.test(next.charAt(0))
  )
    return text
  const [word = ''] = /[!-~]*$/.exec(text) ?? []
  const [rest = ''] = /^[!-~]*/.exec(next) ?? []
  if (rest && isDivided(word, rest, end)) return text
  if (/\p{Ll}-$/u.test(text) && /^\p{Ll}/u.test(next) && !compound.test(text)) return text.slice(0, -1)
  return /[\p{L}\d][-/]$/u.test(text) ? text : `${text} `
}

const address = /@|:\/\/|^www\./
/** What may follow in the midst of an address, and not in a text. */
const restOfAddress = /^([\w%-]*([/@?=&]|\.\w)|(com|cn|net|org)\b)/
const wholeMailAddress = /@.+\.(?!co$)[a-z]{2,4}$/
/** Dates and the numbers of phones. */
const wholeNumber = /^(\d{4}-?\d\d?-?\d\d?|1\d{10}|0\d{2,3}-?\d{7,8})$/

/** Addresses and long numbers are divided without a sign. */
function isDivided(word: string, rest: string, { isFull, isWord }: LineEnd): boolean {
  if (/^https?:\/?$/.test(word)) return rest.startsWith('/')
  if (address.test(word) || (rest.includes('@') && /^[\w.-]+$/.test(word))) {
    if (/^https?:/.test(rest) || (wholeMailAddress.test(word) && !restOfAddress.test(rest))) return false
    const mayEnd = isFull || /[/.?&=_@-]$/.test(word)
    return (isFull && isWord) || (mayEnd && address.test(word) && restOfAddress.test(rest))
  }
  const isNumber = /^(?=.*\d)[\w-]{8,}$/.test(word) && /^\d+$/.test(rest)
  return isFull && isNumber && rest.length <= word.length && !wholeNumber.test(word)
}
