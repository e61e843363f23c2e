import { ExactNumber, type JsonValue } from '@/core/json'
import { readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

export interface IconSearchEntry {
  readonly id: number
  readonly name: string
  /** The whole SVG as a text. */
  readonly showSvg: string
  readonly updatedAt: string
}

/** One page of what was found. */
export interface IconSearchResult {
  /** Of all pages. */
  readonly count: number
  readonly icons: readonly IconSearchEntry[]
}

export function parseIconSearch(reply: string): IconSearchResult {
  const fault = '图标搜索响应异常'
  const answer = readReply(reply, fault)
  const data = answer.get('data')
  const list = data instanceof Map ? data.get('icons') : undefined
  if (answer.get('code') !== 200n || !(data instanceof Map) || !Array.isArray(list)) throw new Error(fault)

  const icons = list.flatMap((icon) => {
    if (!(icon instanceof Map)) return []
    const id = wholeNumber(icon.get('id'))
    const showSvg = trim(textIn(icon, 'show_svg') ?? '')
    if (id === undefined || !showSvg.startsWith('<svg')) return []
    const name = trim(textIn(icon, 'name') ?? textIn(icon, 'font_class') ?? 'icon')
    return { id, name, showSvg, updatedAt: trim(textIn(icon, 'updated_at') ?? '') }
  })
  return { count: wholeNumber(data.get('count')) ?? icons.length, icons }
}

/** Undefined for what is no number. */
function wholeNumber(value: JsonValue | undefined): number | undefined {
  const isNumber = typeof value === 'bigint' || typeof value === 'number' || value instanceof ExactNumber
  return isNumber ? Math.trunc(Number(value)) : undefined
}
