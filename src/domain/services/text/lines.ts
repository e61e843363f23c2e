import { withoutNumbering } from '@/core/numbering'
import { splitLines, trim } from '@/core/text'

export interface DeduplicateOptions {
  readonly trim: boolean
  readonly ignoreCase: boolean
  readonly removeEmpty: boolean
}

/** Pages and chats leave these in copied texts: nobody sees why two lines differ. What joins emojis isn't among them. */
const invisible = /[\u200b\u200e\u200f\u2060\ufeff]/g

/** Keeps the first of equal lines. Only CR LF counts as a line break besides LF: a lone CR belongs to its line. */
export function deduplicateLines(text: string, options: DeduplicateOptions): string {
  const seen = new Set<string>()
  const kept: string[] = []
  const seenText = options.trim ? text.replace(invisible, '') : text
  for (const raw of seenText.replaceAll('\r\n', '\n').split('\n')) {
    const line = options.trim ? trim(raw) : raw
    if (options.removeEmpty && line === '') continue
    const key = options.ignoreCase ? line.toLowerCase() : line
    const { size } = seen
    if (seen.add(key).size > size) kept.push(line)
  }
  return kept.join('\n')
}

export interface CleanOptions {
  readonly trim: boolean
  readonly collapseSpaces: boolean
  readonly removeEmpty: boolean
}

export function cleanLines(text: string, options: CleanOptions): string {
  let lines = splitLines(options.trim ? text.replace(invisible, '') : text)
  if (options.trim) lines = lines.map(trim)
  if (options.collapseSpaces) lines = lines.map((line) => line.replace(/[\t \u00a0\u3000]{2,}|[\t\u00a0]/g, ' '))
  if (options.removeEmpty) lines = lines.filter((line) => line !== '')
  return lines.join('\n')
}

export interface DecorateOptions {
  readonly prefix: string
  readonly suffix: string
  readonly numbered: boolean
  readonly skipEmpty: boolean
}

/** Puts number, prefix and suffix around every line; a skipped empty line takes no number, and new ones replace old ones. */
export function decorateLines(text: string, options: DecorateOptions): string {
  const lines = splitLines(text)
  let count = 0
  return (options.numbered ? withoutNumbering(lines) : lines)
    .map((line) => {
      if (options.skipEmpty && line === '') return line
      count++
      return `${options.numbered ? `${count}. ` : ''}${options.prefix}${line}${options.suffix}`
    })
    .join('\n')
}

const listFormats = {
  bullets: (items: string[]) => items.map((item) => `- ${item}`).join('\n'),
  numbered: (items: string[]) => items.map((item, at) => `${at + 1}. ${item}`).join('\n'),
  comma: (items: string[]) => items.join(', '),
  json: (items: string[]) => JSON.stringify(items, null, 2),
}

export type TextListStyle = keyof typeof listFormats

export interface ListOptions {
  readonly style: TextListStyle
  readonly trim: boolean
  readonly ignoreEmpty: boolean
}

export function toList(text: string, options: ListOptions): string {
  let items = splitLines(text)
  if (options.trim) items = items.map(trim)
  if (options.ignoreEmpty) items = items.filter((item) => item !== '')
  return listFormats[options.style]([...withoutMarks(items)])
}

/** What already was a list gets no second marks. */
function withoutMarks(items: readonly string[]): readonly string[] {
  const isMarked = items.every((item) => item === '' || /^[-*•·]\s/.test(item))
  return isMarked ? items.map((item) => trim(item.slice(1))) : withoutNumbering(items)
}
