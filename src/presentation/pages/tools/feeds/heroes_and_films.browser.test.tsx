import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const lines = '/ext/free/api/media/lines.php'

test('films are turned page by page; a page that fails can be asked for again or left, and new words begin at the first', async () => {
  const film = { movie: '片子', area: '中国', all_zh_word: ['一', '二', '三'], en_word: 'three' }
  const asked = playOnlineService({
    [lines]: ({ searchParams }) => ({ body: searchParams.get('page') === '2' ? '<html>' : { data: { list: [film] } } }),
  })
  const screen = await renderTool('movie-line-search')
  const words = screen.getByLabelText('搜索电影台词')
  const search = screen.getByRole('button', { name: '查询' })
  await search.click()
  await expect.element(screen.getByText('请输入搜索关键词')).toBeVisible()

  await words.fill('爱情')
  await search.click()
  await screen.getByText('片子', { exact: true }).click()
  await expect.element(screen.getByText('二', { exact: true })).toHaveProperty('tagName', 'STRONG')
  await screen.getByRole('button', { name: '下一页' }).click()
  await expect.element(screen.getByText(/^查询失败：/)).toBeVisible()
  await search.click()
  await expect.element(screen.getByRole('heading', { name: '第 2 页结果' })).toBeVisible()
  await screen.getByRole('button', { name: '上一页' }).click()
  await expect.element(screen.getByText('片子', { exact: true })).toBeVisible()

  await screen.getByRole('button', { name: '下一页' }).click()
  await words.fill('海')
  await search.click()
  await expect.element(screen.getByRole('heading', { name: '第 1 页结果' })).toBeVisible()
  const wanted = asked.map((address) => new URLSearchParams(address.split('?')[1]))
  expect(new Set(wanted.map((query) => `${query.get('word')} ${query.get('page')}`))).toEqual(
    new Set(['爱情 1', '爱情 2', '海 1']),
  )
})

test('the first hero that goes by the words is asked for; unknown ones are not', async () => {
  const asked = playOnlineService({
    '/ext/power/hero/select.php': () => ({ body: { data: { name: '鲁班七号', city: '常州' } } }),
  })
  const screen = await renderTool('honor-power-query')
  await screen.getByLabelText('选择英雄').fill('无此人')
  await screen.getByRole('button', { name: '查询' }).click()
  await expect.element(screen.getByText('查询失败：本地英雄目录中未找到该英雄')).toBeVisible()
  await screen.getByLabelText('选择英雄').fill('鲁班')
  await screen.getByText('微信区').click()
  await screen.getByRole('button', { name: '查询' }).click()
  await expect.element(screen.getByText('常州 · -')).toBeVisible()
  expect(asked).toEqual([`/ext/power/hero/select.php?${new URLSearchParams({ hero: '鲁班七号', type: 'wx' })}`])
})

test('the gallery shows a hero that the name and the role leave', async () => {
  const screen = await renderTool('honor-gallery')
  await expect.element(screen.getByText('亚瑟 · 战士 · 9 张')).toBeVisible()
  await expect.element(screen.getByRole('radiogroup', { name: '选择英雄' })).toHaveTextContent('扁鹊孙悟空心魔六耳白起')
  await screen.getByRole('radiogroup', { name: '英雄定位' }).getByText('法师').click()
  await expect.element(screen.getByText('小乔 · 法师 · 11 张')).toBeVisible()
  await screen.getByLabelText('例如：亚瑟').fill('无此人')
  await expect.element(screen.getByText('没有符合条件的英雄')).toBeVisible()
})
