import { FormatError } from '@/core/errors'
import { randomNumbers, shuffled } from '@/core/random'
import { countCodePoints, cutLastBreak, reverseCharacters, splitLines, trim, wholeCharacter } from '@/core/text'
import { capitalize } from './letter_case'

export { type CaseStyle, convertCase } from './letter_case'
export { cleanLines as cleanWhitespace } from './lines'
export * from './sort_lines'
export * from './text_template'

function reordered(text: string, order: (lines: string[]) => readonly string[]): string {
  const [lines, lastBreak] = cutLastBreak(text)
  return order(splitLines(lines)).join('\n') + lastBreak
}

const reversals = {
  characters: reverseCharacters,
  lineCharacters: (text: string) => splitLines(text).map(reverseCharacters).join('\n'),
  lineOrder: (text: string) => reordered(text, (lines) => lines.reverse()),
}

export type TextReverseMode = keyof typeof reversals

export function reverse(text: string, mode: TextReverseMode): string {
  return reversals[mode](text)
}

/** The same seed gives the same order; without one every call gives another. */
export function shuffleLines(text: string, seed?: bigint): string {
  return reordered(text, (lines) => shuffled(lines, seed))
}

export interface DecorateOptions {
  readonly prefix: string
  readonly suffix: string
  readonly skipBlank: boolean
}

export function decorateLines(text: string, { prefix, suffix, skipBlank }: DecorateOptions): string {
  return splitLines(text)
    .map((line) => (skipBlank && trim(line) === '' ? line : prefix + line + suffix))
    .join('\n')
}

export interface TruncateOptions {
  /** In characters; the ellipsis counts too. */
  readonly maxLength: number
  readonly ellipsis: string
  readonly keepWords: boolean
}

export function truncate(text: string, { maxLength, ellipsis, keepWords }: TruncateOptions): string {
  if (maxLength < 0) throw new FormatError('最大长度不能小于 0')
  if (firstCharacters(text, maxLength) === text) return text
  const room = firstCharacters(text, maxLength - countCodePoints(ellipsis))
  const head = keepWords ? room.replace(cutWord(text.slice(room.length)), '').trimEnd() : room
  return head + firstCharacters(ellipsis, maxLength - countCodePoints(head))
}

/** At most so many. Of an emoji or flag that consists of several no part is left. */
function firstCharacters(text: string, count: number): string {
  let [end, room] = [0, count]
  for (const character of text.slice(0, 2 * count + 40).match(wholeCharacter) ?? []) {
    room -= countCodePoints(character)
    if (room < 0) break
    end += character.length
  }
  return text.slice(0, end)
}

const latin = "[\\p{Script=Latin}\\p{M}\\d_'’-]"
const startsWithLatin = new RegExp(`^${latin}`, 'u')
const latinEnd = new RegExp(`(?<=\\s|\\p{Script=Han}|\\p{P})${latin}+$`, 'u')

/** The beginning of a word that the rest goes on with. Chinese can be cut anywhere, and a single word has to be. */
const cutWord = (rest: string) => (startsWithLatin.test(rest) ? latinEnd : '')

export interface SlugOptions {
  readonly lowerCase: boolean
  readonly separator: string
}

/** One for each line. Letters and digits of every script stay; the apostrophe of "don't" parts no word. */
export function slugify(text: string, { lowerCase, separator }: SlugOptions): string {
  if (separator === '') throw new FormatError('分隔符不能为空')
  const titles = splitLines(trim(lowerCase ? text.toLowerCase() : text).replace(/['’]/g, ''))
  return titles.map((title) => title.match(/[\p{L}\p{N}]+/gu)?.join(separator) ?? '').join('\n')
}

const loremWords =
  'lorem ipsum dolor sit amet consectetur adipiscing elit sed do eiusmod tempor incididunt ut labore et dolore magna aliqua enim minim veniam'.split(
    ' ',
  )

export interface LoremOptions {
  readonly paragraphs: number
  /** In each paragraph. */
  readonly sentences: number
  /** The same seed gives the same text. */
  readonly seed?: bigint
}

export function lorem({ paragraphs, sentences, seed }: LoremOptions): string {
  if (!(paragraphs >= 1 && paragraphs <= 100)) throw new FormatError('段落数必须在 1 到 100 之间')
  if (!(sentences >= 1 && sentences <= 20)) throw new FormatError('每段句数必须在 1 到 20 之间')
  const random = randomNumbers(seed)
  const sentence = () => {
    const words = Array.from({ length: 7 + random(8) }, () => loremWords[random(loremWords.length)]).join(' ')
    return `${capitalize(words)}.`
  }
  const paragraph = () => Array.from({ length: sentences }, sentence).join(' ')
  return Array.from({ length: paragraphs }, paragraph).join('\n\n')
}
