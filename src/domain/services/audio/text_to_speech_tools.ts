import { FormatError } from '@/core/errors'
import { countCodePoints, trim } from '@/core/text'
import { withSpokenNumbers } from './spoken_numbers'

export const longestText = 5000

/** The text to speak. Refuses what can't be spoken. */
export function inspect(text: string, rate: number): { text: string } {
  const spoken = trim(text)
  if (spoken === '') throw new FormatError('请输入需要朗读的文本')
  if (countCodePoints(spoken) > longestText) throw new FormatError('单次最多支持 5000 个字符，请分段处理')
  if (!(rate >= 0.5 && rate <= 2)) throw new FormatError('语速必须在 0.5x 到 2.0x 之间')
  return { text: spoken }
}

const sentence = /[^\n]*?(?:[。！？；…]+["”’』」）]*|[.!?;]["')]*(?=\s)|(?=\n)|$)/g
/** At most 200 characters, if possible up to a pause: many speech services end a longer text in the middle. */
const breath = /.{0,199}(?:[，、：,:\s]|$)|.{200}/gsu

/** What is spoken in one go, one after the other. */
export function sentencesOf(text: string): string[] {
  const whole = (text.match(sentence) ?? []).map((written) => withSpokenNumbers(trim(written)))
  return whole.flatMap((spoken) => spoken.match(breath) ?? []).filter((part) => trim(part))
}

interface Voice {
  readonly id: string
  readonly locale: string
  readonly isDefault: boolean
}

/** A Chinese voice if there is one; of several the device's own choice, else the first. */
export function preferredVoice<V extends Voice>(voices: readonly V[]): V | undefined {
  const chinese = voices.filter(({ locale }) => /^zh/i.test(locale))
  const candidates = chinese.length > 0 ? chinese : voices
  return candidates.find(({ isDefault }) => isDefault) ?? candidates[0]
}
