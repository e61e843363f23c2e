import { afterEach, expect, test, vi } from 'vitest'
import * as ExternalUrl from '@/platform/external_url'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

vi.mock('@/platform/external_url', { spy: true })
afterEach(() => vi.unstubAllGlobals())

const path = '/api/v1/vantor/typhoon'
const point = (step: number) => ({ lng: 130 - step, lat: 15 + step, power: 10, speed: 25.5 })
const storm = (points: number, status = 'active') => ({
  status,
  name: '海燕',
  name_en: 'HAIYAN',
  update_time: '2026-11-07 14:00',
  path: [...Array.from({ length: points }, (_, step) => point(step)), 'text', { lng: null, lat: 3 }],
})

test('of several storms the nearest is shown first, and the others can be chosen', async () => {
  const other = { ...storm(3), name: '木兰', name_en: 'MULAN' }
  const young = { name: '新生', status: 'active', path: [] }
  playOnlineService({ [path]: () => ({ body: { ...storm(36), others: [other, young] } }) })
  const screen = await renderTool('typhoon-tracker')
  await expect.element(screen.getByText('3 个活跃台风的路径已更新')).toBeVisible()
  await expect.element(screen.getByText('HAIYAN')).toBeVisible()
  await screen.getByText('木兰').click({ force: true })
  await expect.element(screen.getByText('MULAN')).toBeVisible()
  await screen.getByText('新生').click({ force: true })
  await expect.element(screen.getByText('暂无可展示的台风路径')).toBeVisible()
})

test('a storm, its end, and a source that has gone', async () => {
  const bodies: unknown[] = [storm(36), storm(1, 'past'), storm(2, 'none')]
  playOnlineService({ [path]: () => ({ body: bodies.length ? bodies.shift() : '<html>' }) })
  const screen = await renderTool('typhoon-tracker')
  const refresh = screen.getByRole('button', { name: '刷新路径' })
  const circles = () => {
    const drawn = screen.getByRole('img', { name: '台风路径' }).element().querySelectorAll('circle')
    return Array.from(drawn, (circle) => `${Math.round(circle.cx.baseVal.value)},${circle.cy.baseVal.value}`)
  }

  await expect.element(screen.getByText('「海燕」路径已更新 · 36 个实况点')).toBeVisible()
  await expect.element(screen.getByText('25.5 m/s')).toBeVisible()
  await expect.element(screen.getByText('- hPa')).toBeVisible()
  // A dot for every third point and one for the latest: from the lower right corner to the upper left one.
  expect([circles().length, circles()[0], circles().at(-1)]).toEqual([13, '312,212', '18,18'])

  await refresh.click()
  await expect.element(screen.getByText('「海燕」为最近一个台风的历史轨迹')).toBeVisible()
  expect(circles()).toEqual(['18,212', '18,212'])

  await refresh.click()
  await expect.element(screen.getByText('当前西太平洋没有活跃台风；可打开中央气象台查看历史路径')).toBeVisible()
  for (const text of ['实时台风路径', '等待数据', '暂无可展示的台风路径'])
    await expect.element(screen.getByText(text, { exact: true })).toBeVisible()

  await refresh.click()
  await expect.element(screen.getByText(/^台风数据暂不可用：.+；可打开中央气象台查看实时路径$/)).toBeVisible()

  const open = vi.mocked(ExternalUrl.openExternalUrl).mockResolvedValue(true)
  await screen.getByRole('button', { name: '权威台风网' }).click()
  expect(open).toHaveBeenCalledWith('https://typhoon.nmc.cn/web.html')
})
