import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

test.each([
  ['weibo', '/v2/weibo', { hot_value: 1234567 }, 1234567],
  ['weibo', '/v2/weibo', { hot_value: 0 }, undefined],
  ['baidu', '/v2/baidu/hot', { score_desc: '780.52w' }, '780.52w'],
  ['bilibili', '/v2/bili', {}, undefined],
  ['zhihu', '/v2/zhihu', { hot_value_desc: '98 万热度' }, '98 万热度'],
  ['douyin', '/v2/douyin', { hot_value: 11 }, 11],
])('the hot list of %s', async (type, path, heat, hot_value) => {
  const source = await standIn({ [path]: { code: 200, data: [{ title: '一', ...heat }, { title: null }, 7] } })
  const { call } = testServer(undefined, { FEEDS: source.address })
  const address = `/api/v1/misc/hotboard?type=${type}`
  expect(await call('GET', `/ext/board${address}`)).toEqual({ status: 200, list: [{ title: '一', hot_value }] })
})

test('a platform that nobody knows, and a list without topics', async () => {
  const source = await standIn({ '/v2/weibo': { code: 200, data: [] } })
  const { call } = testServer(undefined, { FEEDS: source.address })
  expect((await call('GET', '/ext/board/api/v1/misc/hotboard?type=constructor')).status).toBe(404)
  expect((await call('GET', '/ext/board/api/v1/misc/hotboard?type=weibo')).status).toBe(502)
})
