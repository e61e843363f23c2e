import type { ServerResponse } from 'node:http'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const away = { detail: '暂时连不上「60 秒资讯」，请稍后重试' }

/** Reads nothing but the address, and "translates" into capital letters. */
async function translator() {
  const texts: string[] = []
  const source = await standIn({
    '/v2/fanyi': (response: ServerResponse) => {
      const { searchParams } = new URL(response.req.url ?? '', 'http://source')
      const [text = '', from, to] = ['text', 'from', 'to'].map((name) => searchParams.get(name) ?? undefined)
      texts.push(text)
      if (!text)
        return response.writeHead(400).end(JSON.stringify({ code: 400, message: '参数 text 不能为空', data: null }))
      const target = { text: text.toUpperCase(), type: to, pronounce: '' }
      return response.end(JSON.stringify({ code: 200, data: { source: { text, type: from }, target } }))
    },
  })
  const { app } = testServer(undefined, { FEEDS: source.address })
  const translate = async (form: Readonly<Record<string, string>>) => {
    const body = new URLSearchParams(form)
    const answer = await app.request('/ext/translate/translation/webs/index', { method: 'POST', body })
    return [answer.status, await answer.json()]
  }
  return { ...source, texts, translate }
}

test('a form becomes the source’s question, and its reply the page’s', async () => {
  const { asked, stop, translate } = await translator()
  expect(await translate({ sgid: 'auto', egid: 'jp', content: '1*2 ~&你 a' })).toEqual([200, { by: '1*2 ~&你 A' }])
  expect(asked).toEqual(['/v2/fanyi?text=1*2+%7E%26%E4%BD%A0+a&from=auto&to=ja'])
  expect(await translate({ sgid: 'auto', egid: 'constructor', content: 'a' })).toEqual([
    400,
    { detail: '不支持这种翻译' },
  ])
  stop()
  expect(await translate({ sgid: 'en', egid: 'zh', content: 'a' })).toEqual([502, away])
})

test('a text longer than an address goes in whole sentences, and comes back in order with its lines', async () => {
  const { asked, texts, translate } = await translator()
  const lines = Array.from({ length: 40 }, (_, line) => `第 ${line} 行有一句话。还有 a${line}，${'很'.repeat(30)}长！`)
  const content = `${lines.join('\n')}\n\n${'没有句号'.repeat(170)}`
  const [, { by }] = await translate({ sgid: 'zh', egid: 'en', content })
  expect(by.replaceAll(' ', '')).toBe(content.toUpperCase().replaceAll(' ', ''))
  const cutWithin = texts.filter((text) => !/[。！]\n*$/.test(text))
  expect(cutWithin.every((text) => text.includes('没有句号'))).toBe(true)
  expect(texts.length).toBeGreaterThan(3)
  expect(Math.max(...asked.map((path) => path.length))).toBeLessThan(6100)
})
