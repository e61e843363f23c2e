import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

/** What begins a tag, a comment or the like; in "a<5" and "<姓名>" it is a sign of the text. */
const beginsTag = /<\s*[a-z/!?>]/iy
const tagName = /^<\s*(?:\/\s*)?([a-z][a-z\d:-]*)/i

/** Removes the tags with these names, or every tag, comments included. What stands between tags stays as it is. */
export function removeHtmlTags(html: string, names?: readonly string[]): string {
  const chosen = names && new Set(names.map((name) => trim(name).toLowerCase()).filter((name) => name !== ''))
  if (chosen?.size === 0) throw new FormatError('请输入至少一个标签名称')

  const kept: string[] = []
  let at = 0
  while (at < html.length) {
    const start = html.indexOf('<', at)
    const end = start < 0 ? -1 : findTagEnd(html, start)
    if (end < 0) break
    beginsTag.lastIndex = start
    if (!beginsTag.test(html)) {
      kept.push(html.slice(at, start + 1))
      at = start + 1
      continue
    }
    kept.push(html.slice(at, start))
    const tag = html.slice(start, end)
    if (chosen && !chosen.has(tagName.exec(tag)?.[1]?.toLowerCase() ?? '')) kept.push(tag)
    at = end
  }
  return kept.join('') + html.slice(at)
}

/** Behind the ">" that closes the tag, or -1. */
function findTagEnd(html: string, start: number): number {
  if (html.startsWith('<!--', start)) {
    // "<!-->" is a whole comment.
    const end = html.indexOf('-->', start + 2)
    return end < 0 ? -1 : end + 3
  }
  let quote = ''
  for (let at = start + 1; at < html.length; at++) {
    const character = html.charAt(at)
    if (quote) {
      if (character === quote) quote = ''
    } else if (character === '>') {
      return at + 1
    } else if (character === '"' || character === "'") {
      quote = character
    }
  }
  return -1
}
