import { trim } from '@/core/text'

/** An address copied out of code still has its quotation marks. */
export function bareAddress(text: string): string {
  return trim(text).replace(/^(["'])(.*)\1$/s, '$2')
}
