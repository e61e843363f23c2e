import { FormatError } from '@/core/errors'
import { chunkCodePoints, trim } from '@/core/text'
import { wordsOf } from '@/core/words'

/** Parts of at most `maximum` characters, each under its own heading. */
export function splitLongText(text: string, maximum: number): string {
  if (maximum < 1) throw new FormatError('分割长度必须大于 0')
  const parts: string[] = []
  for (let start = 0; start < text.length; start += parts.at(-1)?.length ?? 1) {
    // A character takes two units at most.
    const [longest = ''] = chunkCodePoints(text.slice(start, start + 2 * maximum), maximum)
    const next = text.codePointAt(start + longest.length)
    parts.push(next === undefined ? longest : longest.slice(0, placeToCut(longest, String.fromCodePoint(next))))
  }
  return parts.map((part, index) => `—— 第 ${index + 1} 段 ——\n${part}`).join('\n\n')
}

/** Where a text is best cut: behind a sentence, another mark, a blank, beside a Chinese character, and last beside any whole one. */
const endings = [
  /^.*(?:[。！？…!?\n]|\.(?=\s))["'”’」』）)]*\s*(?=[^。！？…!?"'”’」』）)])/su,
  /^.*[，、；：”’」』）](?=\P{P})/su,
  /^.*(?:\s(?=\P{P})|(?=\s))/su,
  /^.*(?:\p{Script=Han}(?=\P{P})|(?=\p{Script=Han}))/su,
  /^.*(?<!\u200d)(?=[^\p{M}\p{Emoji_Modifier}\u200d])/su,
]

/** What ends in a full stop and belongs to the next word: "2. 集合时间", "B. 香蕉", "Mr. Wang", "8 a.m. on". */
const beginning = /(?:^[^\S\n]*\d{1,3}|\b(?:Mrs?|Ms|Dr|Prof|No|[ap]\.m|[A-Z]))\.[^\S\n]+/gm

/** Before the next character at the latest; no part gets shorter than half of what it may hold. */
function placeToCut(part: string, next: string): number {
  const text = (part + next).replace(beginning, (whole) => 'x'.repeat(whole.length))
  const places = endings.map((ending) => ending.exec(text)?.[0].length ?? 0)
  return places.find((place) => place >= part.length / 2) ?? part.length
}

export function segmentPhrases(text: string): string {
  return [...wordsOf(text)].join(' | ')
}

export function decorateNickname(text: string): string {
  const name = trim(text) || '昵称'
  return [
    `꧁༺${name}༻꧂`,
    `『 ${name} 』`,
    `✦ ${name} ✦`,
    `ʚ ${name} ɞ`,
    `☾ ${name} ☽`,
    `—\u035e\u035f\u035e ${name}`,
  ].join('\n')
}
