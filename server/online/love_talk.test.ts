import type { ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import { afterEach, expect, test, vi } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

afterEach(() => void vi.unstubAllEnvs())

test('a visitor gets so many answers in a day, and a home with many IPv6 networks four times as many', async () => {
  const service = await standIn({ '/chat/completions': { choices: [{ message: { content: '好' } }] } })
  const { app } = testServer(undefined, { AI: service.address })
  const askedFrom = async (network: number) => {
    const incoming = { socket: { remoteAddress: `2001:db8:0:${network}::1` } }
    const ask = (_: unknown, count: number) =>
      app.request(`/api/v1/tools/love-talk?q=${network}.${count}`, {}, { incoming })
    const answers = await Promise.all(Array.from({ length: 203 }, ask))
    return answers.filter(({ status }) => status === 200).length
  }
  expect(await askedFrom(1)).toBe(200)
  expect(await Promise.all([2, 3, 4].map(askedFrom))).toEqual([200, 200, 200])
  expect(await askedFrom(5)).toBe(0)
})

test('the AI service answers with the operator’s key and model, which no page ever gets', async () => {
  vi.stubEnv('AI_KEY', 'secret-key')
  vi.stubEnv('AI_MODEL', 'small')
  const service = await standIn({
    '/v1/chat/completions': async (response: ServerResponse) => {
      const { headers } = response.req
      const { model, messages } = JSON.parse(await text(response.req))
      const asked = messages.at(-1).content
      if (asked === '钥匙') return response.writeHead(401).end(`wrong ${headers.authorization}`)
      const content = `<think>\n嗯</think>\n\n${asked} · ${model} · ${headers.authorization?.length}`
      response.end(JSON.stringify({ choices: [{ message: { role: 'assistant', content } }] }))
    },
  })
  const { app, printed } = testServer(undefined, { AI: `${service.address}/v1/` })
  const ask = async (situation: string) => {
    const answer = await app.request(`/api/v1/tools/love-talk?q=${encodeURIComponent(situation)}`)
    return [answer.status, await answer.text()]
  }
  expect(await ask(' 晚安? ')).toEqual([
    200,
    JSON.stringify({ code: 200, answer: '晚安? · small · 17', question: '晚安?' }),
  ])
  for (let attempt = 0; attempt < 3; attempt++)
    expect(await ask('钥匙')).toEqual([502, '{"detail":"AI 服务现在不能使用，请稍后再试"}'])
  expect(printed).toEqual(['AI 服务拒绝了请求（401），请检查 SOURCE_AI、AI_KEY 和 AI_MODEL'])
  expect((await ask('长'.repeat(201)))[0]).toBe(400)
  service.stop()
  expect(await ask('早安')).toEqual([502, '{"detail":"暂时连不上「AI 服务」，请稍后重试"}'])
  expect(printed.join()).not.toContain('secret')
})
