import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

export interface HtmlPreviewDocument {
  readonly html: string
  readonly title: string
  /** Start tags, wherever they stand. */
  readonly tagCount: number
  /** Whether a fragment was completed to a document. */
  readonly wrapped: boolean
}

export function prepare(typed: string): HtmlPreviewDocument {
  const code = trim(typed)
  if (!code) throw new FormatError('请输入 HTML 代码')
  if (code.length > 500_000) throw new FormatError('HTML 代码不能超过 500,000 个字符')
  if (code.includes('\0')) throw new FormatError('HTML 代码包含无效的空字符')
  const wrapped = !/<(?:!doctype\s+html|html)\b/i.test(code)
  const html = wrapped ? documentAround(code) : code
  return {
    html,
    title: titleOf(html) || '未命名页面',
    tagCount: html.match(/<[a-z][\w:-]*/gi)?.length ?? 0,
    wrapped,
  }
}

function titleOf(html: string): string {
  const [, rest = ''] = html.split(/<title\b[^<>]*>([\s\S]*)/i)
  const end = rest.search(/<\/title\s*>/i)
  return end < 0 ? '' : trim(rest.slice(0, end).replace(/\s+/g, ' '))
}

function documentAround(fragment: string): string {
  return `<!doctype html>
<html lang="zh-CN">
<head>
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>HTML Preview</title>
</head>
<body>
${fragment}
</body>
</html>`
}
