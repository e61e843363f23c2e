import { FormatError } from './errors'
import { signAdvice } from './foreign_signs'
import { placeText } from './text'

/** Is told what stands in a document, from its first character to its last. */
export interface JsonListener {
  begin(isList: boolean): void
  end(): void
  /** The name of the member that follows, with its quotation marks. A plain one needs no escapes. */
  key(from: number, to: number, isPlain: boolean): void
  string(from: number, to: number, isPlain: boolean): void
  /** A number, true, false or null. */
  word(from: number, to: number): void
}

/** A worker's stack ends after some thousand calls, and who walks through a document may need a few for each level. */
const deepest = 500
const word = /true|false|null|-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][+-]?\d+)?/y
/** What web pages put between the signs of code: blanks of other widths, and signs that nobody sees. */
const strayBlanks = /[\s\u200b-\u200f\u2060]+/y
const escapeSequence = /\\(?:["\\/bfnrt]|u[\da-fA-F]{4})/y

export function readJson(text: string, listener: JsonListener): void {
  // Texts from files may begin with a mark that nobody sees.
  let at = text.startsWith('\ufeff') ? 1 : 0

  /** Steps over blanks. Gives the character there, undefined at the end. */
  const next = (): string | undefined => {
    let unit = text.charCodeAt(at)
    while (unit === 0x20 || unit === 0x0a || unit === 0x0d || unit === 0x09) unit = text.charCodeAt(++at)
    return unit > 0x7f && take(strayBlanks) ? next() : text[at]
  }
  const take = (pattern: RegExp) => {
    pattern.lastIndex = at
    const isThere = pattern.test(text)
    if (isThere) at = pattern.lastIndex
    return isThere
  }
  /** Steps into brackets and tells whether something stands there. */
  const enter = (end: string) => {
    at++
    if (next() !== end) return true
    at++
    return false
  }
  /** Steps over a comma or out of the brackets and tells whether more follows. */
  const goOn = (end: string) => {
    const found = next()
    if (found !== ',' && found !== end) throw faultAt(text, at)
    at++
    return found === ','
  }

  /** Steps over a string and tells whether it is plain. */
  const skipString = () => {
    at++
    let isPlain = true
    for (let unit = text.charCodeAt(at); unit !== 0x22; unit = text.charCodeAt(at)) {
      if (unit === 0x5c) {
        if (!take(escapeSequence)) throw faultAt(text, at + 1)
        isPlain = false
      } else if (unit >= 0x20) {
        // Half an emoji may stand alone, and is then written as an escapeSequence.
        if (unit >= 0xd800 && unit < 0xe000) isPlain = false
        at++
      } else throw faultAt(text, at)
    }
    at++
    return isPlain
  }

  const readValue = (depth: number) => {
    if (depth > deepest) throw new FormatError('JSON 嵌套层级过深')
    const first = next()
    const start = at
    if (first === '"') {
      const isPlain = skipString()
      return listener.string(start, at, isPlain)
    }
    if (first === '{') {
      listener.begin(false)
      for (let more = enter('}'); more; more = goOn('}')) {
        if (next() !== '"') throw faultAt(text, at)
        const start = at
        const isPlain = skipString()
        listener.key(start, at, isPlain)
        if (next() !== ':') throw faultAt(text, at)
        at++
        readValue(depth + 1)
      }
      return listener.end()
    }
    if (first === '[') {
      listener.begin(true)
      for (let more = enter(']'); more; more = goOn(']')) readValue(depth + 1)
      return listener.end()
    }
    if (!take(word)) throw faultAt(text, at)
    listener.word(start, at)
  }

  readValue(0)
  if (next() !== undefined) throw faultAt(text, at)
}

/** What JavaScript, Python and logs write, and people take for JSON. */
const mistakes: readonly (readonly [found: RegExp, advice: string])[] = [
  [/'/y, '，文字要放在英文双引号里'],
  [/\//y, '，JSON 里不能有注释'],
  [/(?<=,\s{0,100})[}\]]/y, '，前面多了一个逗号'],
  [/(?<=[{,]\s{0,100})[\w$]+(?=\s{0,100}:)/y, '，名称要放在英文双引号里'],
  [/\\"/y, '，引号前的反斜杠要去掉'],
  [/\n/y, '，文字里的换行要写成 \\n'],
  [/$/y, '，到这里就断了，后面少了括号或引号'],
]

function faultAt(text: string, position: number): FormatError {
  // In a text of many lines nobody counts characters.
  const place = text.includes('\n') ? placeText(text, position) : ''
  const mistake = mistakes.find(([found]) => {
    found.lastIndex = position
    return found.test(text)
  })
  const advice = signAdvice(text, position) || (mistake?.[1] ?? '')
  return new FormatError(`JSON 格式无效，位置：${position}${place}${advice}`)
}
