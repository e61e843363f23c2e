import { Hono } from 'hono'
import { dayInChina } from '@/core/dates'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { type Ask, isUnknown, send } from './ask'

const day = 24 * 3_600_000

/** The day's news in short, by two lines: the second is a copy that others keep of the first. */
export function morningPaper(ask: Ask): Hono {
  const routes = new Hono()

  routes.get('/ext/news1/toolman/getMiniNews', async (c) =>
    send(c, await ask('FEEDS', { path: '/v2/60s', read: (text) => paperOf(JSON.parse(text).data) })),
  )

  routes.get('/ext/news2/api/v2/config/android/morningPaper', async (c) => {
    const read = (text: string) => paperOf(JSON.parse(text))
    const today = ask('FEEDS_COPY', { path: fileOf(Date.now()), stored: '/60s', read })
    // Each morning it takes a while until there is one.
    const yesterday = () => ask('FEEDS_COPY', { path: fileOf(Date.now() - day), read })
    const paper = await today.catch((error) => (isUnknown(error) ? yesterday() : today))
    return send(c, paper)
  })

  return routes
}

const fileOf = (time: number) => `/60s/${dayInChina(time)}.json`

function paperOf({ date, news, tip }: PlainObject) {
  const texts = Array.isArray(news) ? news.map((item) => (isPlainObject(item) ? item.title : item)) : []
  const isPaper = texts.length > 0 && [date, ...texts].every((text) => text && typeof text === 'string')
  if (!isPaper) throw new Error('no paper')
  return { data: { date, news: texts, weiyu: typeof tip === 'string' ? tip : undefined } }
}
