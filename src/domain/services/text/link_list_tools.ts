import { FormatError } from '@/core/errors'
import { escapeMarkup } from '@/core/markup'
import { readablePercent } from '@/core/uri'
import { type Link, linkLines, parseLink } from './link_lines'

export type LinkOutputFormat = 'markdown' | 'html' | 'bbcode'
export type LinkLabelMode = 'fullUrl' | 'host' | 'filename'

export interface LinkListConversion {
  readonly text: string
  /** The lines that are no HTTP or HTTPS link. */
  readonly skipped: readonly string[]
}

/** Turns a list of links into the code of hyperlinks. The addresses stay as they were typed. */
export function convert(text: string, format: LinkOutputFormat, label: LinkLabelMode): LinkListConversion {
  const code: string[] = []
  const skipped: string[] = []
  for (const line of linkLines(text, '转换')) {
    const link = parseLink(line)
    if (link && /^https?$/.test(link.scheme)) code.push(codeOf[format](line, labelOf[label](link, line)))
    else skipped.push(line)
  }
  if (code.length === 0) throw new FormatError('没有可转换的 HTTP 或 HTTPS 链接')
  return { text: code.join('\n'), skipped }
}

const labelOf: Readonly<Record<LinkLabelMode, (link: Link, line: string) => string>> = {
  fullUrl: (_, line) => line,
  host: ({ host }) => host,
  filename: ({ host, lastSegment }) => readablePercent(lastSegment) || host,
}

const codeOf: Readonly<Record<LinkOutputFormat, (address: string, label: string) => string>> = {
  markdown: (address, label) =>
    `[${label.replace(/[\\[\]]/g, '\\$&')}](${address.replaceAll(' ', '%20').replace(/[()]/g, '\\$&')})`,
  html: (address, label) => `<a href="${escapeMarkup(address)}">${escapeMarkup(label)}</a>`,
  bbcode: (address, label) => `[url=${address}]${label}[/url]`,
}
