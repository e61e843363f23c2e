import { Hono } from 'hono'
import type { PlainObject } from '@/core/plain_object'
import { type Ask, isUnknown, newest, send } from './ask'
import { askedWord } from './asked_word'

/** Questions that a user typed: nothing of them is stored. */
export function lookUps(ask: Ask): Hono {
  const routes = new Hono()

  routes.get('/ext/ip/:ip', async (c) => {
    const path = `/${encodeURIComponent(c.req.param('ip'))}?lang=zh-CN`
    const place = ask('IP', { path, read: (text) => placeOrRefusal(JSON.parse(text)), stored: false })
    return send(
      c,
      await newest(place, () => ask('IP_COPY', { path: `/json${path}`, read: placeInCopy, stored: false })),
    )
  })

  routes.get('/api/v1/vantor/idiom', async (c) => {
    const word = await askedWord(c.req.query('word'))
    const { pinyin } = await import('pinyin-pro')
    const read = (text: string) => {
      const { title, description, abstract } = JSON.parse(text).data
      if (typeof abstract !== 'string') throw new Error('no article')
      // The source knows everything; a dictionary of idioms knows idioms.
      if (!/成语/.test(`${description}${abstract}`)) return noIdiom
      const chuchu = /出自(?:于)?([^，。；]*《[^》]+》)/.exec(abstract)?.[1]
      return { code: 200, result: { list: [{ chengyu: title, pinyin: pinyin(title), diangu: abstract, chuchu }] } }
    }
    const explain = (word: string) =>
      ask('FEEDS', { path: `/v2/baike?word=${encodeURIComponent(word)}`, read, stored: false })
    try {
      return send(c, await explain(word))
    } catch (error) {
      if (!isUnknown(error)) throw error
      // The source says so of every word while its encyclopedia is away. This one is there.
      await explain('成语')
      return c.json(noIdiom)
    }
  })

  return routes
}

const noIdiom = { code: 200, result: { list: [] } }

const invalid = 'IP 地址无效，请检查后重试'
const reserved = '这是内网或保留的地址，没有归属地'
/** What is wrong with an address, as the sources word it. They refuse for other reasons too, such as a limit. */
const refusals = new Map([
  ['invalid ip address', invalid],
  ['invalid query', invalid],
  ['private range', reserved],
  ['reserved range', reserved],
])

function placeOrRefusal(place: PlainObject): PlainObject {
  if (place.success === true) return place
  const message = refusals.get(String(place.message).toLowerCase())
  if (!message) throw new Error('no place')
  return { success: false, message }
}

/** The second source has other names for the same. */
function placeInCopy(text: string): PlainObject {
  const { status, query, countryCode, regionName, lat, lon, timezone, ...reply } = JSON.parse(text)
  const place = { ip: query, country_code: countryCode, region: regionName, latitude: lat, longitude: lon }
  return placeOrRefusal({ ...reply, ...place, success: status === 'success', timezone: { id: timezone } })
}
