import { countCodePoints, countLines, normalizeLineBreaks, trim } from '@/core/text'

export interface TextStatistics {
  readonly characters: number
  readonly nonWhitespace: number
  readonly words: number
  readonly lines: number
  readonly paragraphs: number
  readonly utf8Bytes: number
  readonly chineseCharacters: number
  readonly letters: number
  readonly digits: number
  readonly punctuation: number
}

const ideograph = /[\u3400-\u4dbf\u4e00-\u9fff\uf900-\ufaff]/
const punctuation = /[，。！？、；：“”‘’（）【】《》「」『』〈〉…—–·～,.!?;:'"()[\]{}]/

export function statistics(text: string): TextStatistics {
  const normalized = normalizeLineBreaks(text)
  const units = countUnits(text)
  const count = (kind: RegExp) =>
    units.reduce((sum, times, unit) => (times > 0 && kind.test(String.fromCharCode(unit)) ? sum + times : sum), 0)
  const characters = countCodePoints(text)
  const chineseCharacters = count(ideograph)
  return {
    characters,
    nonWhitespace: characters - count(/\s/),
    words: countWordRuns(text) + chineseCharacters,
    lines: countLines(normalized),
    paragraphs: normalized.split('\n').filter((line) => trim(line) !== '').length,
    utf8Bytes: countUtf8Bytes(units, text.length - characters),
    chineseCharacters,
    letters: count(/[A-Za-z]/),
    digits: count(/[0-9]/),
    punctuation: count(punctuation),
  }
}

/** How often each UTF-16 unit occurs: one quick pass, after which each kind of character is counted by units. */
function countUnits(text: string): Uint32Array {
  const counts = new Uint32Array(0x10000)
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    counts[unit] = (counts[unit] ?? 0) + 1
  }
  return counts
}

/** A surrogate pair takes four bytes, two fewer than its halves would by themselves. */
function countUtf8Bytes(units: Uint32Array, pairs: number): number {
  const each = units.reduce((sum, times, unit) => sum + times * (unit < 0x80 ? 1 : unit < 0x800 ? 2 : 3), 0)
  return each - 2 * pairs
}

/** As Word counts them, letters and digits with what joins them: "don't", "3.5", "café", "well-known", "and/or". */
function countWordRuns(text: string): number {
  let runs = 0
  const word = /[\w\u00c0-\u024f]+(?:[-'’.,@/:&]+[\w\u00c0-\u024f]+)*/g
  while (word.test(text)) runs++
  return runs
}
