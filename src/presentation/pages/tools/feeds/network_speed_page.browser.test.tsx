import { afterEach, expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** A line of 100 Mbit/s that stays open: each piece takes a tenth of a second, by the clock that the page sees. */
const steadyLine = () => {
  const pull = (line: ReadableStreamDefaultController) => {
    vi.advanceTimersByTime(100)
    line.enqueue(new Uint8Array(1_250_000))
  }
  return new ReadableStream({ pull }, { highWaterMark: 0 })
}

test('a line is measured for as long as the user wants, and a node that refuses is quoted', async () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  const fetch = vi.fn(async () => new Response(steadyLine()))
  vi.stubGlobal('fetch', fetch)
  const screen = await renderTool('download-speed-test')
  await expect.element(screen.getByText('网络状态检测')).toBeVisible()
  await screen.getByText('12秒').click()
  await screen.getByRole('button', { name: '开始测速' }).click()
  await expect.element(screen.getByText(/^测速完成；/)).toBeVisible()
  await expect.element(screen.getByText('高速网络 · 4K 视频与云服务体验流畅')).toBeVisible()
  await expect.element(screen.getByRole('img', { name: '各次采样的速度' })).toBeVisible()
  const figures = screen.getByRole('definition').elements()
  expect(figures.map(({ textContent }) => textContent)).toEqual([
    '100.0 Mbps',
    '100.0 Mbps',
    '100.0 Mbps',
    '151 MB',
    '12.1 秒',
    '2 次',
  ])

  fetch.mockResolvedValue(new Response(null, { status: 404 }))
  await screen.getByRole('button', { name: '开始测速' }).click()
  await expect.element(screen.getByText('测速中断：测速节点返回 404')).toBeVisible()
})
