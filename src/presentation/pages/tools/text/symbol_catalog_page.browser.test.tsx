import { afterEach, expect, test, vi } from 'vitest'
import { AuthSessionController } from '@/application/auth_session_controller'
import { symbols } from '@/data/reference/symbols'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.restoreAllMocks())

test('a tap copies a symbol and chooses it, until the list no longer holds it', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('symbol-list')
  const choose = screen.getByRole('button', { name: '选择一个符号' })
  await expect.element(choose).toBeDisabled()

  await screen.getByRole('button', { name: '× 乘号' }).click()
  await expect.element(screen.getByText('× 乘号 已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('×')
  await expect.element(screen.getByText('数学 · U+00D7')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制 ×' })).toBeEnabled()

  await screen.getByLabelText('分类').selectOptions('箭头')
  await expect.element(screen.getByText('找到 10 项，点击即复制')).toBeVisible()
  await expect.element(choose).toBeDisabled()
  await screen.getByLabelText('名称、符号或 U+ 码位').fill('元')
  await expect.element(screen.getByText('没有匹配的特殊符号')).toBeVisible()
  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByText(`找到 ${symbols.length} 项，点击即复制`)).toBeVisible()
})

test('an emoji is copied whole, and only by users who sign in', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('emoji-list')
  const signIn = vi.spyOn(AuthSessionController, 'ensureLoginForAction').mockResolvedValue(false)
  const programmer = screen.getByRole('button', { name: '女程序员' })
  await programmer.click()
  expect(copied).not.toHaveBeenCalled()
  await expect.element(screen.getByRole('button', { name: '选择一个 Emoji' })).toBeDisabled()

  signIn.mockResolvedValue(true)
  await programmer.click()
  await expect.element(screen.getByText(/女程序员 已复制/)).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('\u{1F469}\u200D\u{1F4BB}')
})
