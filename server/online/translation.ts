import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { mostCharacters } from '@/domain/services/feeds/translation'
import { shortBody } from '../requests'
import type { Ask } from './ask'

/** The page's codes, and what the source calls them. */
const languages = new Map([
  ['auto', 'auto'],
  ['zh', 'zh-CHS'],
  ['en', 'en'],
  ['jp', 'ja'],
  ['kor', 'ko'],
  ['fra', 'fr'],
  ['ru', 'ru'],
  ['vie', 'vi'],
])
/** Long texts take a while; whoever waits hears within 8 seconds that the source is away. */
const patience = 6000
/** The source reads texts from the address alone, of which servers take 8 KB. A Chinese character needs 9 letters there. */
const longestQuery = 6000

/** What people translate is theirs: it is never stored. */
export function translation(ask: Ask): Hono {
  return new Hono().post('/ext/translate/translation/webs/index', shortBody, async (c) => {
    const form = new URLSearchParams(await c.req.text())
    const text = form.get('content')
    const from = languages.get(form.get('sgid') ?? '')
    const to = languages.get(form.get('egid') ?? '')
    if (!text || text.length > mostCharacters || !from || !to)
      throw new HTTPException(400, { message: '不支持这种翻译' })
    const translated = partsOf(text).map(async (part) => {
      const gap = /\s+$/.exec(part)?.[0] ?? ' '
      const read = (reply: string) => textOf(JSON.parse(reply).data.target.text).trim() + gap
      return (await ask('FEEDS', { path: `/v2/fanyi?${queryOf(part, from, to)}`, read, stored: false, patience }))
        .answer
    })
    return c.json({ by: (await Promise.all(translated)).join('').trim() })
  })
}

const queryOf = (text: string, from = '', to = '') => new URLSearchParams({ text, from, to }).toString()

/** As many sentences together as an address holds; one that is longer ends after a word. */
function partsOf(text: string): string[] {
  const isLong = (part: string) => queryOf(part).length > longestQuery
  const sentences = piecesOf(text, 'sentence')
  const pieces = sentences.flatMap((sentence) => (isLong(sentence) ? piecesOf(sentence, 'word') : sentence))
  const parts: string[] = []
  let part = ''
  for (const piece of pieces) {
    if (part && isLong(part + piece)) {
      parts.push(part)
      part = ''
    }
    part += piece
  }
  return [...parts, part]
}

function piecesOf(text: string, granularity: 'sentence' | 'word'): string[] {
  return Array.from(new Intl.Segmenter('zh', { granularity }).segment(text), ({ segment }) => segment)
}

function textOf(translated: unknown): string {
  if (typeof translated !== 'string' || !translated) throw new Error('no translation')
  return translated
}
