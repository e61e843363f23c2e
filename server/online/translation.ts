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

/** What people translate is theirs: it is never stored. */
export function translation(ask: Ask): Hono {
  return new Hono().post('/ext/translate/translation/webs/index', shortBody, async (c) => {
    const form = new URLSearchParams(await c.req.text())
    const text = form.get('content')
    const from = languages.get(form.get('sgid') ?? '')
    const to = languages.get(form.get('egid') ?? '')
    if (!text || !from || !to) throw new HTTPException(400, { message: '不支持这种翻译' })
    if (text.length > mostCharacters) throw new HTTPException(413, { message: `一次最多翻译 ${mostCharacters} 个字符` })
    const answer = await ask('FEEDS', {
      path: '/v2/fanyi',
      request: {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ text, from, to }),
      },
      read: (reply) => ({ by: textOf(JSON.parse(reply).data.target.text) }),
      stored: false,
      patience,
    })
    return send(c, answer)
  })
}

function textOf(translated: unknown): string {
  if (typeof translated !== 'string' || !translated) throw new Error('no translation')
  return translated
}
