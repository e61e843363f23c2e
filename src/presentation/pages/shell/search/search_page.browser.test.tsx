import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { fillPorts } from '@/core/ports'
import '@/presentation/design_system/global.css'
import { renderPage } from '@/presentation/testing/render_page'
import { SearchPage } from './search_page'

test('a search leads to its tool and is offered again', async () => {
  const openRoute = vi.fn(async () => undefined)
  fillPorts({ openRoute, showNotice: () => {}, askForTap: async () => true })
  const open = () => renderPage(<SearchPage />)
  const screen = await open()
  const field = screen.getByRole('searchbox')
  await expect.element(field).toHaveFocus()
  await expect.element(screen.getByText('常用工具')).toBeVisible()

  await userEvent.keyboard(' 没有这个 {Enter}')
  await expect.element(screen.getByText('没有找到“没有这个”')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '反馈要加的功能给作者' })).toBeVisible()

  await field.fill('旋转视频')
  await expect.element(screen.getByRole('heading', { name: '没有完全匹配，您可能在找' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '视频旋转' })).toBeVisible()

  await field.fill('胎压')
  await screen.getByRole('button', { name: '搜索' }).click()
  await screen.getByRole('button', { name: '单位换算中心' }).click()
  expect(openRoute).toHaveBeenCalledWith('/tool/unit-conversion-center')
  await screen.unmount()

  const again = await open()
  await expect.element(again.getByRole('list').first()).toHaveTextContent('胎压没有这个')
  await again.getByRole('button', { name: '删除“没有这个”' }).click()
  await expect.element(again.getByRole('list').first()).toHaveTextContent(/^胎压$/)
  await again.getByRole('button', { name: '胎压', exact: true }).click()
  await expect.element(again.getByRole('button', { name: '单位换算中心' })).toBeVisible()
})
