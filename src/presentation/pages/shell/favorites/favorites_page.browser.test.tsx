import { expect, test } from 'vitest'
import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import '@/presentation/design_system/global.css'
import { renderPage } from '@/presentation/testing/render_page'
import { ProfileFavoritesPage } from './favorites_page'
import { FavoritesTab } from './favorites_tab'

test('selected favourites are removed together, a centre with all that it stands for', async () => {
  for (const id of ['md5-digest', 'hmac-generator', 'json-formatter', 'csv-center', 'uuid-generator']) {
    await FavoriteToolsController.toggle(id)
  }
  const screen = await renderPage(<ProfileFavoritesPage />)
  const button = (name: string) => screen.getByRole('button', { name, exact: true })
  await expect.element(screen.getByText('已收藏 4 个工具')).toBeVisible()

  await button('管理').click()
  await button('哈希摘要中心').click()
  await screen.getByRole('searchbox').fill(' json ')
  await expect.element(button('哈希摘要中心')).not.toBeInTheDocument()
  await button('全选').click()
  await button('取消全选').click()
  await button('全选').click()
  await button('清除搜索').click()

  await button('取消收藏 (2)').click()
  await expect.element(screen.getByRole('dialog')).toHaveTextContent('将从收藏中移除 2 个工具')
  await screen.getByRole('dialog').getByRole('button', { name: '返回' }).click()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
  expect(FavoriteToolsController.favoriteIds.size).toBe(5)

  await button('取消收藏 (2)').click()
  await button('取消收藏').click()
  await expect.element(button('管理')).toBeVisible()
  expect([...FavoriteToolsController.favoriteIds].sort()).toEqual(['csv-center', 'uuid-generator'])
})

test('the tab shows favourites that no list offers as their centre, whose star asks before it takes several', async () => {
  await FavoriteToolsController.toggle('text-deduplicate')
  await FavoriteToolsController.toggle('text-sorter')
  const screen = await renderPage(<FavoritesTab />)
  const star = screen.getByRole('button', { name: '取消收藏 文本行处理中心' })
  await star.click()
  await expect.element(screen.getByRole('dialog')).toHaveTextContent('将从收藏中移除 2 个工具')
  await screen.getByRole('button', { name: '返回' }).click()
  expect(FavoriteToolsController.contains('text-deduplicate')).toBe(true)

  await FavoriteToolsController.remove('text-sorter')
  await star.click()
  await expect.element(screen.getByText('文本行处理中心')).not.toBeInTheDocument()
  expect(FavoriteToolsController.contains('text-deduplicate')).toBe(false)
})
