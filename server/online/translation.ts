import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { shortBody } from '../requests'
import { type Ask, send } from './ask'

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
/** As many as the page takes. */
const mostCharacters = 3000
/** Long texts take a while; whoever waits hears within 8 seconds that the source is away. */
const patience = 6000
/** The source reads texts from the address alone, and servers take 8 KB of it. Chinese characters need 9 letters each. */
const longestQuery = 6000

/** What people translate is theirs: it is never stored. */
export function translation(ask: Ask): Hono {
  return new Hono().post('/ext/translate/translation/webs/index', shortBody, async (c) => {
    const form = new URLSearchParams(await c.req.text())
    const text = form.get('content')
    const from = languages.get(form.get('sgid') ?? '')
    const to = languages.get(form.get('egid') ?? '')
    if (!text || !from || !to) throw new HTTPException(400, { message: '不支持这种翻译' })
    if (text.length > mostCharacters) throw new HTTPException(413, { message: `一次最多翻译 ${mostCharacters} 个字符` })
    const translated = await Promise.all(
      partsOf(text).map(async ({ words, gap }) => {
        const path = `/v2/fanyi?${new URLSearchParams({ text: words, from, to })}`
        const read = (reply: string) => textOf(JSON.parse(reply).data.target.text)
        const { answer, source } = await ask('FEEDS', { path, read, stored: false, patience })
        return { source, by: answer.trim() + (gap || (to === 'zh-CHS' || to === 'ja' ? '' : ' ')) }
      }),
    )
    const [first] = translated
    return send(c, { source: first.source, answer: { by: translated.map(({ by }) => by).join('').trim() } })
  })
}

function textOf(translated: unknown): string {
  if (typeof translated !== 'string' || !translated) throw new Error('no translation')
  return translated
}
