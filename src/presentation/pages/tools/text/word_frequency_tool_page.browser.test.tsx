import { expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('words are counted, ranked and copied as CSV', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('word-frequency')
  const run = screen.getByRole('button', { name: '统计词频' })
  const copy = screen.getByRole('button', { name: '复制 CSV' })
  await expect.element(copy).toBeDisabled()

  await screen.getByLabelText('统计文本').fill('数据data数据')
  await run.click()
  await expect.element(screen.getByText('统计到 2 个不同词语')).toBeVisible()
  await expect.element(screen.getByText('前 2 项')).toBeVisible()
  await copy.click()
  await expect.element(screen.getByText('词频 CSV 已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('词语,次数\n数据,2\ndata,1')

  await screen.getByLabelText('最小词长').selectOptions('3 个字符')
  await expect.element(screen.getByText('前 2 项')).toBeVisible()
  await run.click()
  await expect.element(screen.getByText('前 1 项')).toBeVisible()
})
