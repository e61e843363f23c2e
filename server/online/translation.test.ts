import type { ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

test('a form becomes the source’s question, and its reply the page’s', async () => {
  const source = await standIn({
    '/v2/fanyi': async (response: ServerResponse) => {
      const { text: asked, from, to } = JSON.parse(await text(response.req))
      const target = { text: `${asked} · ${from} · ${to}`, type: to, pronounce: '' }
      response.end(JSON.stringify({ code: 200, message: '获取成功', data: { source: { text: asked }, target } }))
    },
  })
  const { app } = testServer(undefined, { FEEDS: source.address })
  const translate = async (body: string) => {
    const answer = await app.request('/ext/translate/translation/webs/index', { method: 'POST', body })
    return [answer.status, await answer.json()]
  }
  expect(await translate('sgid=auto&egid=jp&content=1%2A2+~%26%E4%BD%A0')).toEqual([
    200,
    { by: '1*2 ~&你 · auto · ja' },
  ])
  expect(await translate('sgid=auto&egid=constructor&content=a')).toEqual([400, { detail: '不支持这种翻译' }])
  expect((await translate(`sgid=auto&egid=en&content=${'长'.repeat(3001)}`))[0]).toBe(413)
  source.stop()
  expect(await translate('sgid=en&egid=zh&content=a')).toEqual([502, { detail: '暂时连不上「60 秒资讯」，请稍后重试' }])
})
