import type { ServerResponse } from 'node:http'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

test('a service that the operator brings gets the question and gives the answer unchanged', async () => {
  const service = await standIn({
    '/lines?key=1&word=%E4%BD%A0%E5%A5%BD&page=2': '{"items": [1.0]}',
    '/huge': 'a'.repeat(6e6),
  })
  const { app } = testServer(undefined, { MOVIE_LINES: `${service.address}/lines?key=1` })
  const ask = (word: string) => app.request(`/ext/free/api/media/lines.php?word=${word}&page=2`)
  expect(await (await ask('你好')).text()).toBe('{"items": [1.0]}')
  expect((await ask('你好')).headers.get('content-security-policy')).toContain('sandbox')
  expect((await ask('再见')).status).toBe(404)
  const { app: careless } = testServer(undefined, { QUESTIONS: `${service.address}/huge` })
  expect((await careless.request('/ext/free/api/ruozhiba/')).status).toBe(502)
  service.stop()
  expect((await ask('你好')).status).toBe(502)
  expect(await (await app.request('/ext/free/api/ruozhiba/')).json()).toEqual({
    detail: '这项在线服务还没有设置（SOURCE_QUESTIONS）',
  })
})

test('a sound may lie elsewhere, but not on other machines at home', async () => {
  const home = await standIn({ '/secret': 'secret' })
  const redirect = (location: string) => (response: ServerResponse) => response.writeHead(302, { location }).end()
  const service = await standIn({
    '/duiren/': redirect('/sound'),
    '/greentea/': redirect(`${home.address}/secret`),
    '/yujie/': (response: ServerResponse) => response.writeHead(429).end(),
    '/sound': 'sound',
  })
  const { app } = testServer(undefined, { VOICES: service.address })
  const ask = async (kind: string) => {
    const answer = await app.request(`/ext/free/api/${kind}/`)
    return [answer.status, answer.ok && (await answer.text())]
  }
  expect(await Promise.all(['duiren', 'greentea', 'yujie'].map(ask))).toEqual([
    [200, 'sound'],
    [502, false],
    [429, false],
  ])
  expect(home.asked).toEqual([])
})
