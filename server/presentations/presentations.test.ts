import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { standIn } from '../online/stand_in'
import { testServer } from '../test_server'
import { slidesOf } from './outline'

test('an outline becomes slides, and nothing of it is left out', () => {
  const long = Array.from({ length: 23 }, (_, index) => `- 要点${index}`)
  const slides = slidesOf(
    ['# 年度总结', '王小明', '## 回顾', '### 业绩', '**增长** 3 成', '### 团队', '## 计划', '开头', ...long].join(
      '\r\n',
    ),
  )
  expect(
    slides.map((slide) => [slide.kind, slide.title, slide.kind === 'points' ? slide.points.length : slide.text]),
  ).toEqual([
    ['cover', '年度总结', '王小明'],
    ['points', '目录', 2],
    ['section', '回顾', '01'],
    ['points', '业绩', 1],
    ['points', '回顾', 1],
    ['points', '计划', 10],
    ['points', '计划（续）', 10],
    ['points', '计划（续）', 4],
  ])
  expect(slidesOf('## 没有标题\n- 也行').map(({ title }) => title)).toEqual(['演示文稿', '没有标题'])
})

test('who signed in gets a file with the texts; each design has a picture', async () => {
  const server = testServer()
  const { access_token } = await server.register('甲')
  const session = await server.connect(access_token)
  const call = (path: string, body: unknown) =>
    server.call('POST', `/api/v1/ppt/${path}`, { body, token: session.access_token })
  const { data: templates } = await server.call('GET', '/api/v1/ppt/templates')
  expect(templates).toHaveLength(3)
  expect((await server.call('POST', '/api/v1/ppt/create', { body: {} })).status).toBe(401)
  expect(await call('create', { id: 'toString', content: '# 甲' })).toMatchObject({ code: 404 })

  for (const { id } of templates) {
    const picture = await server.app.request(`/api/v1/ppt/banner?id=${id}`)
    expect(picture.headers.get('content-type')).toBe('image/png')
    const { data } = await call('create', { id, content: '# 甲 & <乙>\n## 丙\u0001\n丁😀' })
    const query = `task_id=${data.task_id}`
    await expect.poll(async () => (await server.call('GET', `/api/v1/ppt/query?${query}`)).data.status).toBe('success')
    const file = await server.app.request(`/api/v1/ppt/download?${query}`)
    const parts = unzipSync(new Uint8Array(await file.arrayBuffer()))
    const slide = (number: number) => new TextDecoder().decode(parts[`ppt/slides/slide${number}.xml`])
    expect(slide(1)).toContain('甲 &amp; &lt;乙&gt;')
    expect(slide(2)).toMatch(/丙<.*丁😀/s)
  }
})

test('an outline comes from the AI service on one line, as the page reads it', async () => {
  const ai = await standIn({ '/chat/completions': { choices: [{ message: { content: '# 甲\n## 乙' } }] } })
  const { app, register, connect } = testServer(undefined, { AI: ai.address })
  const { access_token } = await connect((await register('甲')).access_token)
  const headers = { Authorization: `Bearer ${access_token}` }
  const body = JSON.stringify({ topic: '五个字的题' })
  const answer = await app.request('/api/v1/ppt/outline', { method: 'POST', headers, body })
  expect(await answer.text()).toBe('# 甲\\n## 乙')
})
