import { expect, test } from 'vitest'
import { readAnswerSource } from '@/core/answer_source'
import { dayInChina } from '@/core/dates'
import { testServer } from '../test_server'
import type { SourceName } from './sources'
import { standIn } from './stand_in'

const rumours = (page: number) =>
  `/xhtvapp/rumourSearch?title=&pageNum=${page}&pageSize=10&sort=-2&timeInterval=&startTime=&endTime=&typeName=&callback=`
const quote = { content: 'Hello.', author: 'A', assign_date: '2026-12-30', poster_img_urls: ['https://a.cn/b.jpg'] }
const article = {
  title: '<em>假</em>的&hellip;',
  url: 'https://a.cn',
  publishTime: '2026-12-30',
  content: '<p>&ldquo;&lt;真&#30340;</p>',
  sourceDesc: '甲',
}

test.each<[path: string, source: SourceName, asked: string, sent: unknown, answer: unknown, other: unknown]>([
  ['/api/v1/tools/daily-english', 'ENGLISH', '/weapps/dailyquote/quote/', quote, quote, { msg: '维护中' }],
  [
    '/api/v1/vantor/oil-price?province=%E4%B8%8A%E6%B5%B7',
    'FEEDS',
    '/v2/fuel-price?region=%E4%B8%8A%E6%B5%B7',
    {
      code: 200,
      data: {
        items: [
          { name: '92号汽油', price: 7.01 },
          { name: '0号柴油', price: 6.6 },
        ],
        updated: '2026-12-30',
      },
    },
    { result: { p92: '7.01', p0: '6.60', time: '2026-12-30' } },
    { code: 200, data: { items: [] } },
  ],
  [
    '/api/v1/tools/rumors?page=1',
    'RUMOURS',
    rumours(1),
    { content: { resultList: [article] } },
    {
      code: 200,
      data: [{ title: '假的…', content: '<p>“&lt;真的</p>', link: 'https://a.cn', author: '甲', date: '2026-12-30' }],
    },
    { content: { resultList: [] } },
  ],
])('%s gives what its source sends, and the same when that is away', async (path, name, asked, sent, answer, other) => {
  const source = await standIn({ [asked]: sent })
  const first = testServer(undefined, { [name]: source.address })
  expect(await (await first.app.request(path)).json()).toEqual(answer)

  const changed = await standIn({ [asked]: other })
  expect((await testServer(undefined, { [name]: changed.address }).app.request(path)).status).toBe(502)

  source.stop()
  const kept = await testServer(first.dataDir, { [name]: 'http://127.0.0.1:1' }).app.request(path)
  expect(await kept.json()).toEqual(answer)
  expect(readAnswerSource(kept.headers.get('answer-source'))).toBeDefined()
})

test('behind the last page of rumours is an empty one', async () => {
  const source = await standIn({ [rumours(9)]: { content: { resultList: [] } } })
  const { call } = testServer(undefined, { RUMOURS: source.address })
  expect(await call('GET', '/api/v1/tools/rumors?page=9')).toEqual({ status: 200, code: 200, data: [] })
  expect(await call('GET', '/api/v1/tools/rumors?page=9%26title%3Dx')).toMatchObject({ status: 404 })
})

test('until the day’s paper is out, the second line has the one of yesterday', async () => {
  const date = dayInChina(Date.now() - 24 * 3_600_000)
  const source = await standIn({ [`/60s/${date}.json`]: { date, news: ['一'], tip: '早' } })
  const { call } = testServer(undefined, { FEEDS_COPY: source.address })
  const paper = { status: 200, data: { date, news: ['一'], weiyu: '早' } }
  expect(await call('GET', '/ext/news2/api/v2/config/android/morningPaper')).toEqual(paper)
})
