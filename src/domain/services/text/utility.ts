import { FormatError } from '@/core/errors'
import { chunkCodePoints, trim } from '@/core/text'
import { wordsOf } from '@/core/words'

/** Parts of at most `maximum` characters, each under its own heading. */
export function splitLongText(text: string, maximum: number): string {
  if (maximum < 1) throw new FormatError('分割长度必须大于 0')
  return chunkCodePoints(text, maximum)
    .map((part, index) => `—— 第 ${index + 1} 段 ——\n${part}`)
    .join('\n\n')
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
