import { narrow } from './number_text'

/** Besides the wide ones, which `narrow` knows. */
const signs: Readonly<Record<string, string>> = {
  '“': '"',
  '”': '"',
  '‘': "'",
  '’': "'",
  '、': ',',
  '【': '[',
  '】': ']',
}

/** Behind a sentence about a fault in code: what a sign there must be that a Chinese keyboard or an article wrote. */
export function signAdvice(code: string, at: number): string {
  const sign = code[at] ?? ''
  const meant = signs[sign] ?? narrow(sign)
  return meant && meant !== sign ? `，这里的 ${sign} 要改为英文的 ${meant}` : ''
}
