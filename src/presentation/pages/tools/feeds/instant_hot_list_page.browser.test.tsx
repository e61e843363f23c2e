import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.unstubAllGlobals())

const path = '/ext/board/api/v1/misc/hotboard'
const topics = (platform: string) =>
  Array.from({ length: 50 }, (_, index) => ({
    title: `${platform}<b>${index + 1}</b>`,
    hot_value: index && 98 - index,
  }))

test('heading, topics and file name belong to the platform that was tapped last', async () => {
  const late = Promise.withResolvers<void>()
  const asked = playOnlineService({
    [path]: async ({ searchParams }) => {
      const platform = searchParams.get('type') ?? ''
      if (platform === 'baidu') await late.promise
      return { body: { list: [...topics(platform), 'else'] } }
    },
  })
  const screen = await renderTool('instant-hot-list')
  await expect.element(screen.getByText('微博 热榜已更新')).toBeVisible()
  await screen.getByText('百度', { exact: true }).click()
  await expect.element(screen.getByText('正在加载…')).toBeVisible()
  await screen.getByText('知乎', { exact: true }).click()
  late.resolve()

  await expect.element(screen.getByText('知乎 热榜已更新')).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '知乎 实时热点' })).toBeVisible()
  const rows = screen.getByRole('listitem')
  expect(rows.elements()).toHaveLength(30)
  await expect.element(rows.nth(1)).toHaveTextContent('2zhihu<b>2</b>97')

  await screen.getByText('知乎', { exact: true }).click()
  await expect.poll(() => asked.map((address) => address.split('=')[1])).toEqual(['weibo', 'baidu', 'zhihu', 'zhihu'])
  vi.unstubAllGlobals()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出图片' }))
  expect(file.name).toMatch(/^hot-list-zhihu-\d{13}\.png$/)
})

test('a platform whose list does not come says why', async () => {
  playOnlineService({ [path]: () => ({ body: [] }) })
  const screen = await renderTool('instant-hot-list')
  await expect.element(screen.getByText('热榜加载失败：服务返回的数据格式不正确')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '导出图片' })).toBeDisabled()
})
