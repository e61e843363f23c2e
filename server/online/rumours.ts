import { decodeHTML } from 'entities'
import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { plainObjectsIn } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** Refuted rumours, the newest first. The page after the last one is empty. */
export function rumours(ask: Ask): Hono {
  return new Hono().get('/api/v1/tools/rumors', async (c) => {
    const page = c.req.query('page') ?? '1'
    if (!/^[1-9]\d{0,3}$/.test(page)) throw new HTTPException(404, { message: '没有这一页' })
    const query = new URLSearchParams({
      title: '',
      pageNum: page,
      pageSize: '10',
      sort: '-2',
      timeInterval: '',
      startTime: '',
      endTime: '',
      typeName: '',
      callback: '',
    })
    const read = (text: string) => {
      const { resultList } = JSON.parse(text).content
      const data = plainObjectsIn(resultList).map(({ title, url, publishTime, content, sourceDesc }) => ({
        title: decodeHTML(String(title ?? '').replace(/<[^>]+>/g, '')),
        content: withPlainSigns(String(content ?? '')),
        link: url,
        author: sourceDesc,
        date: publishTime,
      }))
      if (data.length > 0 ? data.every(({ content }) => !content) : page === '1') throw new Error('no rumours')
      return { code: 200, data }
    }
    return send(c, await ask('RUMOURS', { path: `/xhtvapp/rumourSearch?${query}`, read }))
  })
}

/** The page reads no other signs than "&amp;", "&lt;", "&gt;" and "&nbsp;". Articles are full of them, such as "&ldquo;". */
function withPlainSigns(html: string): string {
  return html.replace(/&(?!(?:amp|lt|gt|nbsp);)#?\w+;/g, (sign) => decodeHTML(sign))
}
