import { afterEach, expect, test, vi } from 'vitest'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('a file is compared with the digest that its maker names, an empty one too', async () => {
  const screen = await renderTool('hash-file-checker')
  const calculate = screen.getByRole('button', { name: '选择文件并计算' })
  chooseFiles(new File(['abc'.repeat(100_000)], 'long.bin'))
  await calculate.click()
  await expect.element(screen.getByText('293.0 KB')).toBeVisible()
  await expect.element(screen.getByText(/^a77aedfe2e4a7232ea628a71745a9662/)).toBeVisible()

  await screen.getByText('MD5', { exact: true }).click()
  await expect.element(screen.getByText('738099772b5a9e6727a93949be623917')).toBeVisible()
  chooseFiles(new File([], 'empty.txt'))
  await calculate.click()
  await expect.element(screen.getByText('d41d8cd98f00b204e9800998ecf8427e')).toBeVisible()
  await screen.getByLabelText('期望摘要（可选）').fill(' D41D8CD98F00B204E9800998ECF8427E ')
  await expect.element(screen.getByText('摘要一致')).toBeVisible()
  await screen.getByLabelText('期望摘要（可选）').fill('d41d8cd98f00b204e9800998ecf8427e *empty.txt')
  await expect.element(screen.getByText('摘要一致')).toBeVisible()
  await screen.getByLabelText('期望摘要（可选）').fill('d41d')
  await expect.element(screen.getByText(/^粘贴的不是/)).toBeVisible()
  await screen.getByLabelText('期望摘要（可选）').fill('a'.repeat(32))
  await expect.element(screen.getByText('摘要不一致')).toBeVisible()
  await screen.getByLabelText('期望摘要（可选）').fill('a'.repeat(40))
  await expect.element(screen.getByText(/^粘贴的是 SHA-1 摘要/)).toBeVisible()
})

test('a request goes out as it was put together, and a failure says why', async () => {
  const sent = vi.fn(async (_url: URL, _request: RequestInit) => new Response('{"a":[1.0]}', { statusText: 'Fine' }))
  vi.stubGlobal('fetch', sent)
  const screen = await renderTool('http-debugger')
  const send = screen.getByRole('button', { name: '发送请求' })
  await send.click()
  await expect.element(screen.getByText('200 Fine')).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent('{ "a": [ 1.0 ] }')
  expect(sent.mock.lastCall?.[0].pathname).toBe('/echo/get')
  expect(sent.mock.lastCall?.[1]).toMatchObject({ method: 'GET', body: undefined })

  await screen.getByText('PUT', { exact: true }).click()
  await screen.getByLabelText('Headers', { exact: true }).fill('{"X-Number": 5, "X-Text": "a"}')
  await screen.getByLabelText('请求 Body', { exact: true }).fill('你好')
  sent.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await screen.getByLabelText('请求 URL').fill('“https://other.example/”')
  await send.click()
  await expect.element(screen.getByText(/^请求被浏览器或目标服务阻止/)).toBeVisible()
  await expect.element(screen.getByText('200 Fine')).not.toBeInTheDocument()
  const { method, headers, body } = sent.mock.lastCall?.[1] ?? {}
  expect([method, ...new Headers(headers)]).toEqual(['PUT', ['x-number', '5'], ['x-text', 'a']])
  expect(new TextDecoder().decode(body as Uint8Array)).toBe('你好')

  await screen.getByLabelText('Headers', { exact: true }).fill('[]')
  await send.click()
  await expect.element(screen.getByText('Headers 必须是 JSON 对象')).toBeVisible()
})

test('each browser offers the systems that it runs on, and another choice takes the old strings away', async () => {
  const screen = await renderTool('user-agent-generator')
  const generate = screen.getByRole('button', { name: /生成 User Agent|重新生成/ })
  await screen.getByText('Safari', { exact: true }).click()
  await expect.element(screen.getByLabelText('操作系统')).toHaveValue('macos')
  await screen.getByRole('button', { name: '减少数量' }).click()
  await generate.click()
  await expect.element(screen.getByText('已生成 2 个不重复 User Agent')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制第 2 项' })).toBeVisible()
  await screen.getByLabelText('操作系统').selectOptions('iOS')
  await expect.element(screen.getByText('选择浏览器和平台后生成结果')).toBeVisible()
  await screen.getByText('Edge', { exact: true }).click()
  await expect.element(screen.getByLabelText('操作系统')).toHaveValue('windows')
})

test('addresses are copied one by one and all at once', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('mac-generator')
  await screen.getByText('组播', { exact: true }).click()
  await screen.getByRole('button', { name: '生成 MAC 地址' }).click()
  await screen.getByRole('button', { name: '复制第 5 个地址' }).click()
  await expect.element(screen.getByText('地址已复制', { exact: true })).toBeVisible()
  await screen.getByRole('button', { name: '复制全部' }).click()
  await expect.element(screen.getByText('全部地址已复制')).toBeVisible()
  const [[last], [all]] = copied.mock.calls as [[string], [string]]
  expect(all).toMatch(/^(?:[\dA-F][37BF](?::[\dA-F]{2}){5}\n?){5}$/)
  expect(all.split('\n').at(-1)).toBe(last)
})

test('the environment is read when asked, and again', async () => {
  const screen = await renderTool('browser-fingerprint')
  await screen.getByRole('button', { name: '检测当前环境' }).click()
  await expect.element(screen.getByText(`${innerWidth} × ${innerHeight} 逻辑像素`)).toBeVisible()
  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByRole('button', { name: '检测当前环境' })).toBeVisible()
})
