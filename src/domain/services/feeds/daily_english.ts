import { plainText } from '@/core/json'
import { readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

/** The English sentence of a day. What the source doesn't know is empty. */
export interface DailyEnglishEntry {
  readonly sentence: string
  readonly author: string
  readonly date: string
  readonly shareUrl: string
  /** Of the poster. */
  readonly imageUrl: string
}

export function parseDailyEnglish(reply: string): DailyEnglishEntry {
  const quote = readReply(reply, '每日英语响应格式异常')
  const text = (key: string) => trim(textIn(quote, key) ?? '')
  const posters = quote.get('poster_img_urls') ?? quote.get('share_img_urls')
  const poster = Array.isArray(posters) ? posters[0] : undefined
  return {
    sentence: text('content'),
    author: text('author'),
    date: text('assign_date'),
    shareUrl: text('share_url'),
    imageUrl: poster == null ? '' : plainText(poster),
  }
}
