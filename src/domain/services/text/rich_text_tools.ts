import { FormatError } from '@/core/errors'
import { escapeMarkup } from '@/core/markup'
import { trim } from '@/core/text'

export interface RichTextStyle {
  readonly bold?: true
  readonly italic?: true
  readonly underline?: true
  readonly strike?: true
  /** In pixels, as the exported page has them. */
  readonly size?: number
  /** "#RRGGBB". */
  readonly color?: string
  readonly link?: string
}

/** Styles over a stretch of a plain text, from `start` up to but without `end`, in UTF-16 units. */
export interface RichTextMark extends RichTextStyle {
  readonly start: number
  readonly end: number
}

/**
 * The marks after `inserted` took the place of `removed`, which began at `at`. What is typed inside a mark joins it, what
 * is typed at its ends doesn't. What both texts begin or end with counts as kept.
 */
export function adjustMarks(
  marks: readonly RichTextMark[],
  at: number,
  removed: string,
  inserted: string,
): RichTextMark[] {
  const shorter = Math.min(removed.length, inserted.length)
  let same = 0
  while (same < shorter && removed[same] === inserted[same]) same++
  let sameAtEnd = 0
  while (same + sameAtEnd < shorter && removed.at(-sameAtEnd - 1) === inserted.at(-sameAtEnd - 1)) sameAtEnd++
  const start = at + same
  const oldEnd = at + removed.length - sameAtEnd
  const newEnd = at + inserted.length - sameAtEnd
  const growth = newEnd - oldEnd
  return marks.flatMap((mark) => {
    if (mark.end <= start) return mark
    if (mark.start >= oldEnd) return { ...mark, start: mark.start + growth, end: mark.end + growth }
    const end = Math.max(start, mark.end + growth)
    const from = Math.min(mark.start, newEnd, end)
    return from < end ? { ...mark, start: from, end } : []
  })
}

/**
 * The text cut wherever a mark begins or ends. Each stretch has the styles of all marks over it; of two sizes, colours
 * or links the later one counts.
 */
export function styledStretches(length: number, marks: readonly RichTextMark[]): RichTextMark[] {
  const cuts = [...new Set([0, length, ...marks.flatMap((mark) => [mark.start, mark.end])])].sort((a, b) => a - b)
  return cuts.slice(1).map((end, index) => {
    const start = cuts[index] ?? 0
    const covering = marks.filter((mark) => mark.start <= start && mark.end >= end)
    return Object.assign({}, ...covering, { start, end }) as RichTextMark
  })
}

const head =
  '<!doctype html><html lang="zh-CN"><head><meta charset="utf-8">' +
  '<meta name="viewport" content="width=device-width"><style>' +
  'body{font-family:system-ui,sans-serif;line-height:1.7;max-width:760px;margin:40px auto;padding:0 20px;color:#2f2926}' +
  'p{margin:0 0 1em}a{color:#1769aa}</style></head><body>'

/** The styled text as a page of its own: one paragraph for each line. */
export function toHtml(text: string, marks: readonly RichTextMark[]): string {
  if (trim(text) === '') throw new FormatError('请输入富文本内容')
  if (marks.some(({ start, end }) => start < 0 || end > text.length || start >= end)) {
    throw new FormatError('富文本样式范围无效')
  }
  // Browsers drop blanks at the start of a line and after another one, with which letters are indented.
  const indented = text.replace(/(?<=^| ) /gm, '\u00a0')
  const stretches = styledStretches(text.length, marks).map((stretch) =>
    // Styles don't reach from one paragraph into the next, so each line has its own.
    escapeText(indented.slice(stretch.start, stretch.end))
      .split('\n')
      .map((line) => line && styled(line, stretch))
      .join('</p><p>'),
  )
  return `${head}<p>${stretches.join('')}</p></body></html>`
}

function styled(html: string, { bold, italic, underline, strike, size, color, link }: RichTextStyle): string {
  const declarations = [
    underline && 'text-decoration:underline',
    strike && `text-decoration:${underline ? 'underline ' : ''}line-through`,
    size !== undefined && `font-size:${size.toFixed(0)}px`,
    color !== undefined && `color:${color}`,
  ].filter(Boolean)
  let result = html
  if (declarations.length > 0) result = `<span style="${declarations.join(';')}">${result}</span>`
  if (italic) result = `<em>${result}</em>`
  if (bold) result = `<strong>${result}</strong>`
  if (link !== undefined) result = `<a href="${escapeMarkup(link)}">${result}</a>`
  return result
}

function escapeText(text: string): string {
  return escapeMarkup(text).replaceAll("'", '&#39;').replaceAll('/', '&#47;')
}
