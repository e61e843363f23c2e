import { trim } from '@/core/text'

/** An address copied out of code or an article still has its quotation marks. */
export function bareAddress(text: string): string {
  return trim(text).replace(/^["'“‘](.*)["'”’]$/s, '$1')
}
