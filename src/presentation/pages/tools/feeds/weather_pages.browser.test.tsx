import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const at = new Date(2026, 11, 28, 8).getTime()

test('the cities that answer stand from the warmest to the coldest', async () => {
  const temperatures: Record<string, unknown> = {
    北京: 15,
    上海: '15.0',
    广州: 30,
    成都: 'warm',
    重庆: null,
    哈尔滨: -25,
  }
  const source = { name: '甲', at, kept: false }
  playOnlineService({
    '/ext/board/api/v1/misc/weather': ({ searchParams }) => {
      const city = searchParams.get('city') ?? ''
      return { body: { temperature: temperatures[city] }, status: city === '武汉' ? 500 : 200, source }
    },
  })
  const screen = await renderTool('china-temperature-map')
  await expect.element(screen.getByText('已更新 4 个代表城市的实况气温')).toBeVisible()
  const rows = screen.getByRole('listitem').elements()
  expect(rows.map(({ textContent }) => textContent)).toEqual(['广州30.0℃', '北京15.0℃', '上海15.0℃', '哈尔滨-25.0℃'])
  await expect.element(screen.getByText('来源：甲 · 12月28日 08:00')).toBeVisible()

  vi.unstubAllGlobals()
  playOnlineService({})
  await screen.getByRole('button', { name: '刷新气温' }).click()
  await expect.element(screen.getByText('气象接口暂未返回数据')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '导出图片' })).toBeDisabled()
})

test('the ranking waits for the user, shows fifty places at a time and belongs to the chosen kind', async () => {
  const stations = Array.from({ length: 130 }, (_, index) => ['海南', index ? '三亚' : null, '18°N', 0, 0, 38 - index])
  const asked = playOnlineService({
    '/api/v1/tools/weather-ranking': ({ searchParams }) =>
      searchParams.get('type') === 'min'
        ? { body: { data: [] } }
        : {
            body: {
              data: { data: { formatTime: '10:15', stations: [...stations, ['海南', '海口', '', 0, 0, '热']] } },
            },
          },
  })
  const screen = await renderTool('weather-ranking')
  await expect.element(screen.getByText('点击下方按钮加载实时榜单')).toBeVisible()
  expect(asked).toEqual([])
  await screen.getByRole('button', { name: '获取天气排行' }).click()
  await expect.element(screen.getByRole('heading', { name: '小时榜单 · 10:15' })).toBeVisible()
  await expect.element(screen.getByText('38.0℃')).toBeVisible()
  await screen.getByRole('button', { name: '再加载 50 条（已显示 50 / 130）' }).click()
  await screen.getByRole('button', { name: '再加载 50 条（已显示 100 / 130）' }).click()
  expect(screen.getByText(/℃$/).elements()).toHaveLength(130)

  await screen.getByText('最高温', { exact: true }).click()
  await expect.element(screen.getByRole('heading', { name: '最高气温 · 10:15' })).toBeVisible()
  expect(screen.getByText(/℃$/).elements()).toHaveLength(50)
  await screen.getByText('最低温', { exact: true }).click()
  await expect.element(screen.getByText('加载失败：天气排行缺少站点数据')).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '温度排行' })).toBeVisible()
})
