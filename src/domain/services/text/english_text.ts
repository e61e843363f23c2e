import { convertCase, sentenceCase } from './letter_case'

export type EnglishTextStyle = 'uppercase' | 'lowercase' | 'title' | 'sentence' | 'invert'

/** Unlike in mixed texts, only English punctuation ends a sentence. */
export function convertEnglish(text: string, style: EnglishTextStyle): string {
  if (style === 'sentence') return sentenceCase(text)
  return convertCase(text, style === 'invert' ? 'swap' : style)
}
