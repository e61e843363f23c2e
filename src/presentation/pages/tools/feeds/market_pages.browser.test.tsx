import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const gateway = '/api/v1/tools/gold-kline'
const market = '/ext/market/api/qt/stock/kline/get'
const answer = (prices: readonly number[], name: string, hour: number, kept = false) => ({
  body: { data: { klines: prices.map((price, day) => `2026-08-${10 + day},1,${price},2,1,`) } },
  source: { name, at: new Date(2026, 7, 20, hour).getTime(), kept },
})
const exchange = (hour: number, kept?: boolean) => () => answer([800, 790.5, 810], '上海黄金交易所', hour, kept)
const service = (hour: number, kept?: boolean) => () => answer([800, 790.5, 811], '东方财富', hour, kept)

test.each([
  ['the gateway', { [gateway]: exchange(9), [market]: service(9) }, '已更新 3 个交易日 · 最新 810.00 元/克'],
  ['the market service, when the gateway fails', { [market]: service(9) }, '已更新 3 个交易日 · 最新 811.00 元/克'],
  ['the one that is not away', { [gateway]: exchange(9, true), [market]: service(8) }, /最新 811.00/],
  ['the newer old answer', { [gateway]: exchange(9, true), [market]: service(8, true) }, /8月20日 09:00 的内容/],
  ['the only old answer', { [gateway]: exchange(9, true) }, /8月20日 09:00 的内容/],
  ['nobody', {}, /^加载失败：.*暂时连不上/],
])('gold prices are those of %s', async (_whose, answers, notice) => {
  playOnlineService(answers)
  const screen = await renderTool('gold-price-history')
  await expect.element(screen.getByText(notice)).toBeVisible()
})

test('quick changes of the days show the chart of the last one, and a failed refresh keeps it', async () => {
  const waiting = new Map<string | null, () => void>()
  const prices: Record<string, number[]> = { 30: [1, 2], 60: [3, 5, 4], 120: [700] }
  const asked = playOnlineService({
    [gateway]: async ({ searchParams }) => {
      const days = searchParams.get('days') ?? ''
      await new Promise<void>((done) => waiting.set(days, done))
      return answer(prices[days] ?? [], '上海黄金交易所', 9)
    },
  })
  const screen = await renderTool('gold-price-history')
  const days = screen.getByRole('combobox', { name: '交易日' })
  await days.selectOptions('120日')
  await days.selectOptions('60日')
  await expect.poll(() => waiting.size).toBe(3)
  for (const day of ['60', '120', '30']) waiting.get(day)?.()
  await expect.element(screen.getByText('已更新 3 个交易日 · 最新 4.00 元/克')).toBeVisible()
  await expect.element(screen.getByText('+1.00')).toBeVisible()
  await expect.element(screen.getByText(/截至 2026-08-12$/)).toBeVisible()

  prices[60] = []
  await screen.getByRole('button', { name: '刷新行情' }).click()
  await expect.poll(() => asked.length).toBe(4)
  waiting.get('60')?.()
  await expect.element(screen.getByText('加载失败：行情服务暂未返回数据')).toBeVisible()
  await expect.element(screen.getByText('+1.00')).toBeVisible()

  await days.selectOptions('120日')
  await expect.element(screen.getByText('正在加载…')).toBeVisible()
  await expect.poll(() => asked.length).toBe(5)
  waiting.get('120')?.()
  await expect.element(screen.getByText('已更新 1 个交易日 · 最新 700.00 元/克')).toBeVisible()
  const dot = screen.getByRole('img', { name: '收盘价走势' }).element().querySelector('circle')
  expect([dot?.getAttribute('cx'), dot?.getAttribute('cy')]).toEqual(['165', '105'])
})

test('shares stand as the reply has them, and nothing in it runs', async () => {
  const diff = [
    { f12: '300001', f14: '<img src=x>', f2: 12.5, f3: 20.01 },
    'text',
    { f12: '300002', f14: '乙', f2: '-' },
    { f3: -1 },
  ]
  playOnlineService({ '/api/v1/tools/stock-ranking': () => ({ body: { data: { diff } } }) })
  const screen = await renderTool('stock-ranking')
  await expect.element(screen.getByText('榜单已更新，公开行情可能存在延迟')).toBeVisible()
  const rows = screen.getByRole('listitem').elements()
  expect(rows.map((row) => row.textContent)).toEqual(['1<img src=x>30000112.520.01%', '2乙300002-—%', '3—-1%'])
})

test('the reserves are there without any network', async () => {
  const asked = playOnlineService({})
  const screen = await renderTool('gold-reserve-ranking')
  await screen.getByRole('button', { name: '查看排行' }).click()
  expect(screen.getByRole('listitem').elements().at(-1)).toHaveTextContent('10土耳其624.1 吨')
  expect(asked).toEqual([])
})
