import { narrow } from './number_text'

/** Address books write "+86 138 0013 8000", and put signs around it that nobody sees. */
export function phoneDigits(phone: string): string {
  return narrow(phone)
    .replace(/[\s\p{Cf}-]/gu, '')
    .replace(/^(?:\+|00)?86(?=1)/, '')
}
