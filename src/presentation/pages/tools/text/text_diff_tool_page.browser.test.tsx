import { expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('texts are compared, copied with marks and swapped; a refusal keeps the last comparison', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('text-diff')
  const left = screen.getByLabelText('原文本')
  const right = screen.getByLabelText('新文本')
  const run = screen.getByRole('button', { name: '逐行对比' })
  const copy = screen.getByRole('button', { name: '复制差异结果' })
  await expect.element(copy).toBeDisabled()

  await left.fill('a b')
  await right.fill('a\u00a0b ')
  await run.click()
  await expect.element(screen.getByText('发现 2 行变化，只有空格、空行或不可见字符不同')).toBeVisible()

  await left.fill('a\nb')
  await right.fill('b\na\nc')
  await run.click()
  await expect.element(screen.getByText('发现 3 行变化')).toBeVisible()
  await expect.element(screen.getByText('新增2')).toBeVisible()
  await expect.element(screen.getByText('删除1')).toBeVisible()
  await copy.click()
  await expect.element(screen.getByText('带差异标记的结果已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('- a\n  b\n+ a\n+ c')

  const clipboardData = new DataTransfer()
  clipboardData.setData('text/plain', '\n'.repeat(5000))
  left.element().dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  await run.click()
  await expect.element(screen.getByText('单侧文本最多支持 5000 行对比')).toBeVisible()
  await expect.element(screen.getByText('新增2')).toBeVisible()

  await screen.getByRole('button', { name: '交换文本' }).click()
  await expect.element(left).toHaveTextContent('bac')
  await expect.element(screen.getByText('等待对比')).toBeVisible()
  await expect.element(screen.getByText('新增0')).toBeVisible()
})
