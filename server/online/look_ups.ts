import { Hono } from 'hono'
import { isPlainObject } from '@/core/plain_object'
import { type Ask, SourceFailure, send } from './ask'
import { askedWord } from './asked_word'

/** Questions that a user typed: nothing of them is stored. */
export function lookUps(ask: Ask): Hono {
  const routes = new Hono()

  routes.get('/ext/ip/:ip', async (c) => {
    const path = `/${encodeURIComponent(c.req.param('ip'))}?lang=zh-CN`
    return send(c, await ask('IP', { path, read: placeOfIp, stored: false }))
  })

  routes.get('/api/v1/vantor/idiom', async (c) => {
    const word = await askedWord(c.req.query('word'))
    const { pinyin } = await import('pinyin-pro')
    const read = (text: string) => {
      const { title, abstract } = JSON.parse(text).data
      if (typeof abstract !== 'string') throw new Error('no article')
      // The source knows everything; a dictionary of idioms knows idioms.
      if (!/成语/.test(abstract)) return noIdiom
      const chuchu = /出自(?:于)?([^，。；]*《[^》]+》)/.exec(abstract)?.[1]
      return { code: 200, result: { list: [{ chengyu: title, pinyin: pinyin(title), diangu: abstract, chuchu }] } }
    }
    const path = `/v2/baike?word=${encodeURIComponent(word)}`
    try {
      return send(c, await ask('FEEDS', { path, read, stored: false }))
    } catch (error) {
      if (error instanceof SourceFailure && error.answered === 404) return c.json(noIdiom)
      throw error
    }
  })

  return routes
}

const noIdiom = { code: 200, result: { list: [] } }

const refusals: Readonly<Record<string, string>> = {
  'Invalid IP address': 'IP 地址无效，请检查后重试',
  'Reserved range': '这是内网或保留的地址，没有归属地',
}

function placeOfIp(text: string) {
  const place = JSON.parse(text)
  if (!isPlainObject(place) || typeof place.success !== 'boolean') throw new Error('no place')
  const message = String(place.message ?? '')
  return place.success ? place : { ...place, message: refusals[message] ?? message }
}
