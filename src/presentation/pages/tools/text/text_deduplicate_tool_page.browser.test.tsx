import { expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('lines are deduplicated, counted and copied', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('text-deduplicate')
  const input = screen.getByLabelText('待去重文本')
  const run = screen.getByRole('button', { name: '按行去重' })
  const copy = screen.getByRole('button', { name: '复制结果' })

  await run.click()
  await expect.element(screen.getByText('请输入需要去重的文本行')).toBeVisible()
  await expect.element(copy).toBeDisabled()

  await input.fill('b\nB\n b \n\nb')
  await run.click()
  await expect.element(screen.getByText('已移除 3 行')).toBeVisible()
  await expect.element(screen.getByText('5原始行数')).toBeVisible()
  await expect.element(screen.getByText('2保留行数')).toBeVisible()
  await copy.click()
  await expect.element(screen.getByText('去重结果已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('b\nB')

  await screen.getByLabelText('忽略字母大小写').click()
  await expect.element(screen.getByText('2保留行数')).toBeVisible()
  await run.click()
  await expect.element(screen.getByText('1保留行数')).toBeVisible()
})
