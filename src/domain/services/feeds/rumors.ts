import { readReply, textIn } from '@/core/reply'
import { shortened, trim } from '@/core/text'

/** A rumour that was refuted. */
export interface RumorEntry {
  readonly title: string
  readonly summary: string
  readonly author: string
  readonly date: string
  readonly link: string
}

const longestSummary = 500
const longestTitle = 42

/** One page of them; the one behind the last is empty. */
export function parseRumors(reply: string, page: number): readonly RumorEntry[] {
  const fault = '辟谣数据响应异常'
  const answer = readReply(reply, fault)
  const data = answer.get('data')
  if (answer.get('code') !== 200n || !Array.isArray(data)) throw new Error(fault)

  const entries = data.flatMap((item) => {
    if (!(item instanceof Map)) return []
    const content = withoutTags(textIn(item, 'content') ?? '')
    if (!content) return []
    const text = (key: string) => trim(textIn(item, key) ?? '')
    return {
      title: text('title') || titleFrom(content),
      summary: shortened(content, longestSummary),
      author: trim(textIn(item, 'author') ?? '辟谣前线'),
      date: text('date'),
      link: trim(textIn(item, 'link') ?? textIn(item, 'url') ?? ''),
    }
  })
  if (entries.length === 0 && (data.length > 0 || page === 1)) throw new Error('辟谣数据没有有效内容')
  return entries
}

function withoutTags(html: string): string {
  return trim(
    html
      .replace(/<script.*?<\/script>/gis, ' ')
      .replace(/<style.*?<\/style>/gis, ' ')
      .replace(/<[^>]+>/g, ' ')
      .replaceAll('&nbsp;', ' ')
      .replaceAll('&amp;', '&')
      .replaceAll('&lt;', '<')
      .replaceAll('&gt;', '>')
      .replace(/\s+/g, ' '),
  )
}

/** The first sentence. */
function titleFrom(content: string): string {
  const end = content.search(/[。！？]/)
  return shortened(end > 0 ? content.slice(0, end) : content, longestTitle)
}
