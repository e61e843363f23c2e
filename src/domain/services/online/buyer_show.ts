import { listIn, readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'
import { toUrl } from '@/core/uri'

export interface BuyerShowEntry {
  readonly id: string
  readonly comment: string
  readonly shop: string
  readonly url: string
}

export interface BuyerShow {
  readonly entries: readonly BuyerShowEntry[]
  readonly notice: string
  /** The source's quota is used up: it repeats what it sent lately. */
  readonly isStale: boolean
}

const mostEntries = 20

export function parseBuyerShow(text: string): BuyerShow {
  const fault = '买家秀服务响应异常'
  const reply = readReply(text, fault)
  const notice = trim(textIn(reply, 'errMsg') ?? '')
  if (reply.get('errCode') !== 0n || !Array.isArray(reply.get('data'))) throw new Error(notice || fault)
  const entries = listIn(reply, 'data').flatMap((item) => {
    if (!(item instanceof Map)) return []
    const part = (name: string) => trim(textIn(item, name) ?? '')
    const url = part('url')
    const id = textIn(item, '_id') ?? url
    return toUrl(url)?.protocol === 'https:' ? [{ id, comment: part('comment'), shop: part('shop'), url }] : []
  })
  if (entries.length === 0) throw new Error('买家秀服务没有有效内容')
  return { entries, notice, isStale: reply.get('stale') === true }
}

/** The new ones stand first; one that was there already moves up to them in its new form. */
export function newestFirst(
  next: readonly BuyerShowEntry[],
  shown: readonly BuyerShowEntry[],
): readonly BuyerShowEntry[] {
  const entries = new Map<string, BuyerShowEntry>()
  for (const entry of [...next, ...shown]) if (!entries.has(entry.id)) entries.set(entry.id, entry)
  return [...entries.values()].slice(0, mostEntries)
}
