import { trim, withoutUnseen } from '@/core/text'

/**
 * An address copied out of code or an article still has its quotation marks or brackets, signs that nobody sees, or the
 * "&amp;" of a page's source. Chinese keyboards write the first signs wide.
 */
export function bareAddress(text: string): string {
  return trim(withoutUnseen(text))
    .replace(/^["'“‘<「](.*)["'”’>」]$/s, '$1')
    .replace(/^([a-z]+)[:：](?:\/\/|／／)/i, '$1://')
    .replace(/^？/, '?')
    .replaceAll('&amp;', '&')
}
