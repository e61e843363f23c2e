import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

test('shows the sentence of the day, which stays when a refresh fails', async () => {
  const path = '/api/v1/tools/daily-english'
  const answers: Record<string, () => { body: unknown }> = {
    [path]: () => ({ body: { content: 'Be kind.', assign_date: '2026-12-30', poster_img_urls: ['/missing.jpg'] } }),
  }
  playOnlineService(answers)
  const copy = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('daily-english')
  await expect.element(screen.getByText('已更新 2026-12-30')).toBeVisible()
  await expect.element(screen.getByText('— Unknown')).toBeVisible()
  await expect.poll(() => document.querySelector('img[src="/missing.jpg"]')).toBeNull()

  answers[path] = () => ({ body: [] })
  await screen.getByRole('button', { name: '刷新内容' }).click()
  await expect.element(screen.getByText('加载失败：每日英语响应格式异常')).toBeVisible()
  await screen.getByRole('button', { name: '复制英文' }).click()
  await expect.poll(() => copy).toHaveBeenCalledWith('Be kind.')
})
