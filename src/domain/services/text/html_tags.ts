import { FormatError } from '@/core/errors'
import { decodeHtmlEntities } from '@/core/markup'
import { trim } from '@/core/text'

/** What begins a tag, a comment or the like; in "a < b", "a<5" and "<姓名>" it is a sign of the text. */
const beginsTag = /<[a-z/!?>]/gi
const tagName = /^<\/?\s*([a-z][a-z\d:-]*)/i

const blocks =
  'address|article|aside|blockquote|br|d[dlt]|div|fig\\w+|footer|form|h[1-6]|header|hr|li|main|nav|[ou]l|p|pre|section|table|title|tr'
const linesOfTheirOwn = new RegExp(`^(?:${blocks})$`)
const anyBlock = new RegExp(`<(?:${blocks}|t[dh])\\b`, 'i')

/** Removes the tags with these names alone. Without names the text is left as a page shows it, line by line. */
export async function removeHtmlTags(html: string, names?: readonly string[]): Promise<string> {
  if (!names) return textOfPage(html)
  const chosen = new Set(names.map((name) => trim(name).toLowerCase()).filter((name) => name !== ''))
  if (chosen.size === 0) throw new FormatError('请输入至少一个标签名称')
  return replaceTags(html, (name, tag) => (chosen.has(name) ? '' : tag))
}

/** Blanks of code and poems, which stay while those of the source go. */
const kept: Readonly<Record<string, string>> = { ' ': '\ue000', '\t': '\ue001', '\n': '\ue000<br>' }

const keepBlanks = (html: string) =>
  html.replace(/(<pre\b[^>]*>)\r?\n?(.*?)(?=<\/pre\s*>|$)/gis, (_, tag: string, inside: string) => {
    return tag + inside.replace(/<[^>]*>|[ \t\n]/g, (found) => kept[found] ?? found)
  })

const withKeptBlanks = (text: string) =>
  text
    .replace(/(?<!\ue000)\ue000+$/gm, '')
    .replaceAll('\ue000', ' ')
    .replaceAll('\ue001', '\t')

async function textOfPage(html: string): Promise<string> {
  const seen = html.replace(/<(script|style|template)\b.*?<\/\1\s*>/gis, '')
  const hasLines = anyBlock.test(seen)
  // Where tags make the lines, those of the source only keep it readable.
  const flow = hasLines ? keepBlanks(seen).replace(/\s+/g, ' ') : seen
  const bare = replaceTags(flow, (name, tag) =>
    linesOfTheirOwn.test(name) ? '\n' : /^<t[dh]\b/i.test(tag) ? '\t' : '',
  )
  const text = (await decodeHtmlEntities(bare)).replaceAll('\u00a0', ' ')
  if (!hasLines) return text
  const lines = text
    .replace(/ ?\t ?/g, '\t')
    .split('\n')
    .map(trim)
  return withKeptBlanks(lines.filter((line) => line !== '').join('\n'))
}

/** Puts what `replacementOf` gives in the place of each tag; comments and the like have no name. */
function replaceTags(html: string, replacementOf: (name: string, tag: string) => string): string {
  const parts: string[] = []
  let at = 0
  while (at < html.length) {
    beginsTag.lastIndex = at
    const start = beginsTag.exec(html)?.index
    const end = start === undefined ? -1 : findTagEnd(html, start)
    if (start === undefined || end < 0) break
    const tag = html.slice(start, end)
    parts.push(html.slice(at, start), replacementOf(tagName.exec(tag)?.[1]?.toLowerCase() ?? '', tag))
    at = end
  }
  return parts.join('') + html.slice(at)
}

/** Behind the ">" that closes the tag, or -1. As browsers read it, only what stands behind "=" is quoted. */
function findTagEnd(html: string, start: number): number {
  if (html.startsWith('<!--', start)) {
    // "<!-->" is a whole comment.
    const end = html.indexOf('-->', start + 2)
    return end < 0 ? -1 : end + 3
  }
  let quote = ''
  let last = ''
  for (let at = start + 1; at < html.length; at++) {
    const character = html.charAt(at)
    if (quote) {
      if (character === quote) quote = ''
    } else if (character === '>') {
      return at + 1
    } else if (last === '=' && (character === '"' || character === "'")) {
      quote = character
    }
    if (character > ' ') last = character
  }
  return -1
}
