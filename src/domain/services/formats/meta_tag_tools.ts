import { FormatError } from '@/core/errors'
import { escapeMarkup } from '@/core/markup'
import { trim } from '@/core/text'
import { parseUri } from '@/core/uri'

export interface MetaTagOptions {
  readonly title: string
  readonly description: string
  readonly keywords: string
  readonly canonicalUrl: string
  readonly imageUrl: string
  readonly allowIndex: boolean
  readonly allowFollow: boolean
  readonly openGraph: boolean
  readonly twitterCard: boolean
}

export const longestTitle = 120
export const longestDescription = 320

/** The tags for a page's head, one on each line. */
export function generate(options: MetaTagOptions): string {
  const title = trim(options.title)
  const description = trim(options.description)
  if (!title) throw new FormatError('请输入网页标题')
  if (!description) throw new FormatError('请输入网页描述')
  if (title.length > longestTitle) throw new FormatError(`网页标题不能超过 ${longestTitle} 个字符`)
  if (description.length > longestDescription) throw new FormatError(`网页描述不能超过 ${longestDescription} 个字符`)
  const url = checkedUrl(options.canonicalUrl, '规范链接')
  const image = checkedUrl(options.imageUrl, '分享图片链接')

  const robots = `${options.allowIndex ? 'index' : 'noindex'}, ${options.allowFollow ? 'follow' : 'nofollow'}`
  const tags = [
    `<title>${escapeText(title)}</title>`,
    meta('name', 'description', description),
    // Search engines know one comma.
    meta('name', 'keywords', trim(options.keywords).replaceAll(/[，、]\s*/g, ', ')),
    meta('name', 'robots', robots),
    url && `<link rel="canonical" href="${escapeAttribute(url)}">`,
  ]
  if (options.openGraph) {
    tags.push(
      meta('property', 'og:type', 'website'),
      meta('property', 'og:title', title),
      meta('property', 'og:description', description),
      meta('property', 'og:url', url),
      meta('property', 'og:image', image),
    )
  }
  if (options.twitterCard) {
    tags.push(
      meta('name', 'twitter:card', image ? 'summary_large_image' : 'summary'),
      meta('name', 'twitter:title', title),
      meta('name', 'twitter:description', description),
      meta('name', 'twitter:image', image),
    )
  }
  return tags.filter(Boolean).join('\n')
}

/** Nothing when there is nothing to say. */
function meta(kind: 'name' | 'property', name: string, content: string): string {
  return content && `<meta ${kind}="${name}" content="${escapeAttribute(content)}">`
}

function checkedUrl(typed: string, label: string): string {
  const url = trim(typed)
  const { scheme = '', authority } = (url && parseUri(url)) || {}
  if (url && !(/^https?$/.test(scheme) && authority?.host)) {
    throw new FormatError(`${label}必须是完整的 HTTP 或 HTTPS 地址`)
  }
  return url
}

function escapeText(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')
}

function escapeAttribute(text: string): string {
  return escapeMarkup(text).replaceAll("'", '&#39;')
}
