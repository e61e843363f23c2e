import { afterEach, expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.restoreAllMocks())

test('a tap copies a row, and the main button copies it again until the search changes', async () => {
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('phone-code-list')
  const choose = screen.getByRole('button', { name: '选择一个地区' })
  await expect.element(choose).toBeDisabled()

  await screen.getByRole('searchbox').fill('1264')
  await screen.getByTitle('复制 +1 264').click()
  await expect.element(screen.getByText('安圭拉 +1 264 已复制')).toBeVisible()
  await screen.getByRole('button', { name: '复制 +1 264', exact: true }).click()
  expect(written.mock.calls).toEqual([['+1264'], ['+1264']])

  await screen.getByRole('searchbox').fill('xx')
  await expect.element(screen.getByText('没有匹配的国家或地区')).toBeVisible()
  await expect.element(choose).toBeDisabled()
  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByText('共 242 项，复合区号已包含地区前缀')).toBeVisible()
})

test('the rows that were found are copied as CSV', async () => {
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('country-code-list')
  await screen.getByRole('searchbox').fill('15')
  await screen.getByRole('button', { name: '复制当前 CSV' }).click()
  await expect.element(screen.getByText('已复制 3 行 CSV')).toBeVisible()
  expect(written.mock.lastCall?.[0]).toContain('\n"中国",CN,CHN,156')
})
