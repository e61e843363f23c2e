import { Hono } from 'hono'
import { dayInChina } from '@/core/dates'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** The day's news in short, by two lines: the second is a copy that others keep of the first. */
export function morningPaper(ask: Ask): Hono {
  const routes = new Hono()

  routes.get('/ext/news1/toolman/getMiniNews', async (c) =>
    send(c, await ask('FEEDS', { path: '/v2/60s', read: (text) => paperOf(JSON.parse(text).data) })),
  )

  routes.get('/ext/news2/api/v2/config/android/morningPaper', async (c) => {
    const path = `/60s/${dayInChina()}.json`
    return send(c, await ask('FEEDS_COPY', { path, stored: '/60s', read: (text) => paperOf(JSON.parse(text)) }))
  })

  return routes
}

function paperOf({ date, news, tip }: PlainObject) {
  const texts = Array.isArray(news) ? news.map((item) => (isPlainObject(item) ? item.title : item)) : []
  const isPaper = texts.length > 0 && [date, ...texts].every((text) => text && typeof text === 'string')
  if (!isPaper) throw new Error('no paper')
  return { data: { date, news: texts, weiyu: typeof tip === 'string' ? tip : undefined } }
}
