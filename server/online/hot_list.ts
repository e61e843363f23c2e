import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { plainObjectsIn } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** Where the source has each platform's list, and which member says how hot a topic is. */
const platforms = new Map([
  ['weibo', { path: '/v2/weibo', heat: 'hot_value' }],
  ['baidu', { path: '/v2/baidu/hot', heat: 'score_desc' }],
  ['bilibili', { path: '/v2/bili', heat: '' }],
  ['zhihu', { path: '/v2/zhihu', heat: 'hot_value_desc' }],
  ['douyin', { path: '/v2/douyin', heat: 'hot_value' }],
])

/** What five platforms talk about now. */
export function hotList(ask: Ask): Hono {
  return new Hono().get('/ext/board/api/v1/misc/hotboard', async (c) => {
    const platform = platforms.get(c.req.query('type') ?? '')
    if (!platform) throw new HTTPException(404, { message: '没有这个平台的热榜' })
    const { path, heat } = platform
    const read = (text: string) => {
      const list = plainObjectsIn(JSON.parse(text).data)
        .filter(({ title }) => title && typeof title === 'string')
        // Of some topics the source doesn't know the heat: then it says 0.
        .map((topic) => ({ title: topic.title, hot_value: topic[heat] || undefined }))
      if (list.length === 0) throw new Error('no hot list')
      return { list }
    }
    return send(c, await ask('FEEDS', { path, read }))
  })
}
