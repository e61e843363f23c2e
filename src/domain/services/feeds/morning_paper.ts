import { dayInChina } from '@/core/dates'
import { plainText } from '@/core/json'
import { listIn, objectIn, readReply, textIn } from '@/core/reply'

/** The day's news in short. */
export interface MorningPaper {
  readonly date?: string
  readonly news: readonly string[]
  /** A line to take along. */
  readonly motto?: string
}

/** Undefined when the reply has no news. */
export function readMorningPaper(reply: string): MorningPaper | undefined {
  const data = objectIn(readReply(reply), 'data')
  const news = listIn(data, 'news').map(plainText)
  return news.length > 0 ? { date: textIn(data, 'date'), news, motto: textIn(data, 'weiyu') } : undefined
}

/** Until the day's paper is out, sources send the one before. */
export function isOfPastDay({ date = '' }: MorningPaper): boolean {
  return /^\d{4}-\d\d-\d\d$/.test(date) && date < dayInChina()
}

/** The whole paper as a text to send on. */
export function morningPaperText({ date, news, motto }: MorningPaper): string {
  return [
    ...(date === undefined ? [] : [`${date} 60秒早报`]),
    ...news,
    ...(motto === undefined ? [] : ['', motto]),
  ].join('\n')
}
