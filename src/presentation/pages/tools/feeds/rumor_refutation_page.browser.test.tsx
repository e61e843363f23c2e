import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

test('rumours come page by page to the end; a page that failed is asked for again', async () => {
  const path = '/api/v1/tools/rumors'
  const page = ({ searchParams }: URL) => {
    const number = Number(searchParams.get('page'))
    const item = { title: `第${number}条`, content: '<img src=x onerror="alert(1)">真相', link: 'https://a.cn' }
    const source = { name: '甲', at: new Date(2026, 11, 28 + number, 8).getTime(), kept: false }
    return { body: { code: 200, data: number < 3 ? [item] : [] }, source }
  }
  const answers: Record<string, (url: URL) => { body: unknown }> = { [path]: page }
  const asked = playOnlineService(answers)
  const copy = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('rumor-refutation')
  expect(asked).toEqual([])
  await screen.getByRole('button', { name: '获取辟谣信息' }).click()
  await screen.getByText('第1条').click()
  await expect.element(screen.getByText('真相')).toBeVisible()
  await screen.getByRole('button', { name: '复制来源链接' }).click()
  await expect.poll(() => copy).toHaveBeenCalledWith('https://a.cn')

  const more = screen.getByRole('button', { name: '加载下一页' })
  answers[path] = () => ({ body: '<html>' })
  await more.click()
  await expect.element(screen.getByText('加载失败：辟谣数据响应异常')).toBeVisible()
  answers[path] = page
  await more.click()
  await expect.element(screen.getByText('已加载 2 条 · 第 2 页')).toBeVisible()
  await expect.element(screen.getByText('来源：甲 · 12月29日 08:00')).toBeVisible()
  await more.click()
  await expect.element(screen.getByRole('button', { name: '没有更多' })).toBeDisabled()

  await screen.getByRole('button', { name: '刷新首页' }).click()
  await expect.element(screen.getByText('已加载 1 条 · 第 1 页')).toBeVisible()
  expect(asked.map((address) => address.split('=')[1])).toEqual(['1', '2', '2', '3', '1'])
})
