import { dateText, parseDateTime } from '@/core/dates'
import { FormatError, readOr } from '@/core/errors'
import { type JsonValue, parseJson } from '@/core/json'
import { trim } from '@/core/text'

/** Where an uploaded picture can be seen. */
export interface PictureLink {
  readonly address: string
  /** Its last day, as "2026-12-31". */
  readonly lastDay?: string
}

const unreadable = '上传服务返回了无法识别的结果，请稍后重试'

export function readPictureLink(text: string): PictureLink {
  const reply = readOr(unreadable, () => parseJson(trim(text)))
  const { url, expires_at: end } = reply instanceof Map ? Object.fromEntries(reply) : {}
  const named = typeof url === 'string' ? trim(url) : ''
  const address = named.startsWith('http') ? named : firstAddressIn(reply)
  if (!address) throw new FormatError(unreadable)
  const expiry = typeof end === 'string' ? parseDateTime(end) : undefined
  return { address, lastDay: expiry && dateText(expiry) }
}

/** Services name it differently: the first address, in the order of the text, is the picture's. */
function firstAddressIn(reply: JsonValue): string | undefined {
  const waiting = [reply]
  for (let value = waiting.pop(); value !== undefined; value = waiting.pop()) {
    if (typeof value === 'string' && value.startsWith('http')) return value
    const members = value instanceof Map ? [...value.values()] : Array.isArray(value) ? value : []
    waiting.push(...members.toReversed())
  }
  return undefined
}
