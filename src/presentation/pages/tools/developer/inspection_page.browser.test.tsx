import { expect, test, vi } from 'vitest'
import { totp } from '@/domain/services/developer/totp'
import { renderTool } from '@/presentation/testing/render_tool'

test.each([
  { id: 'jsonpath-query', text: '[{"a":"x"}]', fill: { 表达式: '$[0].a' }, result: /^x$/ },
  { id: 'yaml-formatter', text: 'a:   1 # b', result: /^a: 1 # b$/ },
  { id: 'toml-json-converter', text: '{"a":1}', choose: ['从 JSON'], result: /^a = 1$/ },
  { id: 'base58-codec', text: 'StV1DL6CwTryKyV', choose: ['解码'], result: 'hello world' },
  { id: 'cidr-range-calculator', text: '::1/128', result: /^IP 地址：::1（前缀 \/128） / },
  {
    id: 'curl-command-parser',
    text: 'curl -d \'{"a":1}\' http://a.example',
    result: /^请求方式：POST .* 请求头： Content-Type：application\/x-www-form-urlencoded 请求体：{"a":1}$/,
  },
  {
    id: 'http-auth-header-generator',
    fill: { 用户名: 'Aladdin', 密码或: 'open sesame' },
    result: '生成的认证头： Authorization: Basic QWxhZGRpbjpvcGVuIHNlc2FtZQ== 复制后添加到请求头即可完成认证',
  },
  {
    id: 'http-auth-header-generator',
    choose: ['Bearer'],
    fill: { Token: 'abc' },
    result: '生成的认证头： Authorization: Bearer abc 复制后添加到请求头即可完成认证',
  },
  { id: 'password-strength-analyzer', fill: { 密码: 'abc' }, result: /^密码强度：弱 密码长度：3 位/ },
])('$id', async ({ id, text, fill = {}, choose = [], result }) => {
  const screen = await renderTool(id)
  for (const label of choose) await screen.getByText(label, { exact: true }).click()
  for (const [label, value] of Object.entries(fill)) await screen.getByLabelText(label).fill(value)
  if (text) await screen.getByLabelText('输入内容').fill(text)
  await screen.getByRole('button', { name: '开始处理' }).click()
  await expect.element(screen.getByText('处理完成')).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent(result)
})

test('a code makes way for the next one while it is shown, and copying takes nothing but the code', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const now = Date.now.bind(Date)
  const ahead = 28_000 - (now() % 30_000)
  vi.spyOn(Date, 'now').mockImplementation(() => now() + ahead)
  const next = totp('MY', Date.now() + 10_000)

  const screen = await renderTool('totp-generator')
  await screen.getByRole('button', { name: '开始处理' }).click()
  await expect.element(screen.getByText('请输入密钥')).toBeVisible()
  await screen.getByLabelText('密钥').fill('my')
  await screen.getByRole('button', { name: '开始处理' }).click()
  await screen.getByLabelText('密钥').fill('')
  const result = screen.getByRole('status').last()
  await expect.element(result).toHaveTextContent(`当前验证码：${next} 有效期：30 秒/次`)
  await screen.getByRole('button', { name: '复制结果' }).click()
  await expect.element(screen.getByText('结果已复制')).toBeVisible()
  expect(copied).toHaveBeenCalledWith(next)
})

const almost = `"${'a'.repeat(40)}!"`

test.each([
  [almost, '{"pattern":"^(a+)+$"}'],
  [almost, '{"\\u0070attern":"^(a+)+$"}'],
  [`{${almost}:1}`, '{"patternProperties":{"^(a+)+$":true}}'],
])('a pattern that would run for years is ended', async (data, schema) => {
  const screen = await renderTool('json-schema-validator')
  await screen.getByLabelText('待校验 JSON').fill(data)
  await screen.getByLabelText('JSON Schema').fill(schema)
  await screen.getByRole('button', { name: '开始处理' }).click()
  await expect.element(screen.getByText(/^正则表达式运行超过 2 秒/)).toBeVisible()
})

test('a path with more matches than there is time for can be stopped, and stays as it was typed', async () => {
  const screen = await renderTool('jsonpath-query')
  const path = `$${'..*'.repeat(12)}`
  await screen.getByLabelText('输入内容').fill('['.repeat(100) + ']'.repeat(100))
  await screen.getByLabelText('表达式').fill(path)
  await screen.getByRole('button', { name: '开始处理' }).click()
  await screen.getByRole('button', { name: '停止' }).click()
  await expect.element(screen.getByText('已停止')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '清空' })).toBeVisible()
  await expect.element(screen.getByLabelText('表达式')).toHaveValue(path)
})

test('without a schema the last verdict goes', async () => {
  const screen = await renderTool('json-schema-validator')
  const run = () => screen.getByRole('button', { name: '开始处理' }).click()
  await screen.getByLabelText('待校验 JSON').fill('1')
  await screen.getByLabelText('JSON Schema').fill('{"type":"integer"}')
  await run()
  await expect.element(screen.getByText('校验通过：数据符合 Schema 约束')).toBeVisible()
  await screen.getByLabelText('JSON Schema').fill(' ')
  await run()
  await expect.element(screen.getByText('请输入 JSON Schema')).toBeVisible()
  await expect.element(screen.getByText('完成操作后在这里查看结果')).toBeVisible()
})
