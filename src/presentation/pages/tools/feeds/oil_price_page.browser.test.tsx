import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

test('prices belong to the province that was chosen last; choosing it once more asks anew', async () => {
  const waiting = new Map<string | null, (price: string) => void>()
  const asked = playOnlineService({
    '/api/v1/vantor/oil-price': ({ searchParams }) =>
      new Promise((reply) =>
        waiting.set(searchParams.get('province'), (p92) => reply({ body: { result: { p92, time: '今天' } } })),
      ),
  })
  const screen = await renderTool('oil-price')
  const choose = async (province: string) => {
    await screen.getByRole('button', { name: '地区：' }).click()
    await screen.getByRole('menuitem', { name: province }).click()
  }
  await choose('上海')
  await choose('海南')
  for (const [province, answer] of waiting) answer(`${province}价`)
  await expect.element(screen.getByText('¥ 海南价')).toBeVisible()
  await expect.element(screen.getByText('更新时间：今天')).toBeVisible()

  await choose('海南')
  expect(asked).toHaveLength(4)
  waiting.get('海南')?.('新')
  await expect.element(screen.getByText('¥ 新')).toBeVisible()
})
