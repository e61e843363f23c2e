import { FormatError } from '@/core/errors'
import { chunkCodePoints, reverseCharacters, splitLines, trim } from '@/core/text'
import { sortLines } from './sort_lines'

export interface MagicOptions {
  readonly mode: MagicTextMode
  readonly trimLines: boolean
  readonly removeEmptyLines: boolean
  /** For sorting. */
  readonly ignoreCase: boolean
}

const operations = {
  normalizeWhitespace: (lines: string[]) => lines.map((line) => line.replace(/(?!\n)\s+/g, ' ')).join('\n'),
  reverseCharacters: (lines: string[]) => reverseCharacters(lines.join('\n')),
  reverseLines: (lines: string[]) => lines.reverse().join('\n'),
  sortAscending: (lines: string[], ignoreCase: boolean) =>
    sortLines(lines.join('\n'), { mode: 'ascending', ignoreCase, removeBlank: false }),
  sortDescending: (lines: string[], ignoreCase: boolean) =>
    sortLines(lines.join('\n'), { mode: 'descending', ignoreCase, removeBlank: false }),
  joinLines,
  zeroWidthObfuscate: (lines: string[]) => chunkCodePoints(lines.join('\n'), 1).join('\u200b'),
}

export type MagicTextMode = keyof typeof operations

/** Chinese needs no blank where a line was broken, nor does a word. Empty lines, where they are kept, part paragraphs. */
function joinLines(lines: string[]): string {
  return lines
    .join('\n')
    .replace(chineseBreak, '')
    .replace(hyphenBreak, '')
    .replace(/(?<!\n)\n(?!\n)/g, ' ')
}

const chinese = '[\\p{Script=Han}\\u3000-\\u303f\\uff00-\\uff65“”‘’…—]'
const chineseBreak = new RegExp(`(?<=${chinese})\n(?=${chinese})`, 'gu')

const hyphenBreak = /(?<=\p{Ll})-\n(?=\p{Ll})/gu

/** Cleans the lines as wished, then does one thing to the whole text. */
export function applyMagic(text: string, { mode, trimLines, removeEmptyLines, ignoreCase }: MagicOptions): string {
  let lines = splitLines(text)
  if (trimLines) lines = lines.map(trim)
  if (removeEmptyLines) lines = lines.filter((line) => line !== '')
  return operations[mode](lines, ignoreCase)
}

export interface ZeroWidthOptions {
  /** How many characters stand between two invisible ones. */
  readonly interval?: number
  readonly character?: string
}

/** Puts an invisible character between the others, never after the last. */
export function insertZeroWidth(text: string, { interval = 1, character = '\u200b' }: ZeroWidthOptions = {}): string {
  if (text === '') throw new FormatError('请输入需要处理的文本')
  if (!(interval >= 1 && interval <= 20)) throw new FormatError('插入间隔应在 1 到 20 之间')
  if (!['\u200b', '\u200c', '\u200d'].includes(character)) throw new FormatError('零宽字符类型无效')
  return chunkCodePoints(text, interval).join(character)
}
