/** A CR LF pair and a lone CR become LF. */
export function normalizeLineBreaks(text: string): string {
  return text.includes('\r') ? text.replace(/\r\n?/g, '\n') : text
}

/** Every text has at least one line; a final line break starts one more, which is empty. */
export function splitLines(text: string): string[] {
  return normalizeLineBreaks(text).split('\n')
}

/**
 * For putting lines in another order: what is copied from spreadsheets ends with a line break, which stays at the end.
 */
export function cutLastBreak(text: string): [lines: string, lastBreak: string] {
  const lines = text.replace(/(?<=[^\r\n])(?:\r\n|\r|\n)$/, '')
  return [lines, lines === text ? '' : '\n']
}

/** The lines of a text that already breaks at LF alone, counted without splitting it; an empty text has none. */
export function countLines(text: string): number {
  if (text === '') return 0
  let count = 1
  for (let at = text.indexOf('\n'); at >= 0; at = text.indexOf('\n', at + 1)) count++
  return count
}

/** "（第 2 行，第 5 列）", behind a sentence about what stands there. */
export function placeText(text: string, at: number): string {
  const before = text.slice(0, Math.max(at, 0))
  return `（第 ${countLines(`${before}.`)} 行，第 ${before.length - before.lastIndexOf('\n')} 列）`
}

/** Unicode's White_Space and U+FEFF: what `\s` matches, and U+0085, which the built-in `trim` leaves standing. */
export function isWhiteSpace(unit: number): boolean {
  if (unit < 0x80) return unit === 0x20 || (unit >= 0x09 && unit <= 0x0d)
  // Ideographs, the most common ones here, are told without a pattern.
  if (unit > 0x3000) return unit === 0xfeff
  return unit === 0x85 || /\s/.test(String.fromCharCode(unit))
}

export function trim(text: string): string {
  // The built-in function is much quicker in long lists of lines, and nearly always right.
  const trimmed = text.trim()
  return trimmed.startsWith('\u0085') || trimmed.endsWith('\u0085') ? trimStart(trimEnd(trimmed)) : trimmed
}

export function trimStart(text: string): string {
  let start = 0
  while (start < text.length && isWhiteSpace(text.charCodeAt(start))) start++
  return text.slice(start)
}

export function trimEnd(text: string): string {
  let end = text.length
  while (end > 0 && isWhiteSpace(text.charCodeAt(end - 1))) end--
  return text.slice(0, end)
}

/** Web pages and phones put signs into a text that nobody sees. One of them joins emojis to families. */
export function withoutUnseen(text: string): string {
  return text.replace(
    /\u200d(?!\p{Extended_Pictographic})|[\u200b\u200c\u200e\u200f\u202a-\u202e\u2060-\u2069\ufeff]/gu,
    '',
  )
}

/** Keys, tokens and settings are copied out of code and articles with those around them. */
export function withoutQuotes(text: string): string {
  return text.replace(/["'“”‘’]/g, '')
}

/** For digits that people write in groups and lines, or copy with the unseen signs of a web page. */
export function withoutWhiteSpace(text: string): string {
  return withoutUnseen(text).replace(/[\s\u0085]+/g, '')
}

/** A pattern that finds this text and nothing else. */
export function literalPattern(text: string): string {
  return text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
}

/** Half a surrogate pair, on which `encodeURI` fails, becomes U+FFFD. Older phones lack `toWellFormed`. */
export function wellFormed(text: string): string {
  return text.replace(/\p{Surrogate}/gu, '\ufffd')
}

/** Characters as people count them by Unicode: an emoji of two UTF-16 units is one. */
export function countCodePoints(text: string): number {
  return text.length - (text.match(/[\ud800-\udbff][\udc00-\udfff]/g)?.length ?? 0)
}

/** Consecutive pieces of `size` code points; the last one holds what is left. */
export function chunkCodePoints(text: string, size: number): string[] {
  const chunks: string[] = []
  for (let start = 0; start < text.length; ) {
    let end = start
    for (let taken = 0; taken < size && end < text.length; taken++) end = nextCodePoint(text, end)
    chunks.push(text.slice(start, end))
    start = end
  }
  return chunks
}

/** The beginning of a long text, with "…" for the rest. */
export function shortened(text: string, most: number): string {
  const [beginning = '', rest] = chunkCodePoints(text.slice(0, 2 * most + 2), most)
  return rest ? `${beginning}…` : text
}

/** As people see them: letters with their accents, flags and joined emojis. */
export const wholeCharacter = /\p{RI}{2}|.(?:[\p{M}\p{Emoji_Modifier}\u{e0020}-\u{e007f}]|\u200d.)*/gsu

/** Accents, skin tones and joined emojis behind what they belong to, as reversing them by code points leaves them. */
const broken =
  /(?:[\p{M}\p{Emoji_Modifier}]*[^\p{M}\p{Emoji_Modifier}\u200d]\u200d)+[\p{M}\p{Emoji_Modifier}]*.|[\p{M}\p{Emoji_Modifier}]+.|\p{RI}{2}/gsu

/** By characters as people see them: accents stay on their letters, and emojis and flags whole. */
export function reverseCharacters(text: string): string {
  // One array of all characters would take many times as long in a long text.
  const pieces = chunkCodePoints(text, 1000).map((piece) => [...piece].reverse().join(''))
  const reversed = pieces.reverse().join('')
  return reversed.replace(broken, (character) => [...character].reverse().join(''))
}

function nextCodePoint(text: string, at: number): number {
  const isPair = (text.charCodeAt(at) & 0xfc00) === 0xd800 && (text.charCodeAt(at + 1) & 0xfc00) === 0xdc00
  return at + (isPair ? 2 : 1)
}

/** As searches compare texts: in lower case, and the wide letters, digits and blanks of Chinese keyboards as plain ones. */
export function searchable(text: string): string {
  return text.normalize('NFKC').toLowerCase()
}
