import { FormatError } from '@/core/errors'
import { normalizeLineBreaks } from '@/core/text'

/** Pieces without blanks between them make one word. */
const pieces =
  /(?<blank>\s+)|\\(?:\n|$)|\\(?<escaped>.)|'(?<exact>[^']*)'|\$'(?<ansi>[^'\\]*(?:\\.[^'\\]*)*)'|"(?<quoted>[^"\\]*(?:\\.[^"\\]*)*)"|(?<stop>;(?=\s|$))|(?<bare>(?:(?!;(?:\s|$))[^\s'"\\$])+|\$)|(?<unclosed>.)/gs

/** Another command, or where the output goes. Within a word "&" is that of an address whose quotes were forgotten. */
const nextCommand = /^(?:[|&<]|\d?>)/

/**
 * The words of the first command as a shell reads them. A line break counts as a blank: a pasted command may have lost its
 * "\".
 */
export function shellWords(command: string): string[] {
  const words: string[] = []
  let word: string | undefined
  const end = () => {
    if (word !== undefined) words.push(word)
    word = undefined
  }
  for (const { groups = {} } of normalizeLineBreaks(command).matchAll(pieces)) {
    const { blank, escaped, exact, ansi, quoted, stop, bare, unclosed } = groups
    if (stop || (bare && word === undefined && nextCommand.test(bare))) break
    if (unclosed) throw new FormatError(`命令中的引号 ${unclosed} 没有成对出现`)
    const text = escaped ?? exact ?? bare ?? (ansi === undefined ? quoted && readQuoted(quoted) : readAnsi(ansi))
    if (blank) end()
    else if (text !== undefined) word = (word ?? '') + text
  }
  end()
  return words
}

/** Within double quotes a backslash means something before few characters only. */
function readQuoted(quoted: string): string {
  return quoted.replace(/\\(?:\n|([$`"\\]))/g, (_, character = '') => character)
}

const controls: Readonly<Record<string, string>> = {
  a: '\x07',
  b: '\b',
  e: '\x1b',
  f: '\f',
  n: '\n',
  r: '\r',
  t: '\t',
  v: '\v',
}

/** $'…' is how browsers copy a request whose body has line breaks or quotes. */
function readAnsi(text: string): string {
  return text.replace(/\\(?:[xu]([\da-f]{1,4})|(.))/gis, (_, code, character) =>
    code ? String.fromCharCode(Number.parseInt(code, 16)) : (controls[character] ?? character),
  )
}
