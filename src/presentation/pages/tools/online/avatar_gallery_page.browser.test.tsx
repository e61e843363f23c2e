import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const categories = [
  { _id: 7, name: '线条', img: '7/1', author: '甲，CC0 1.0' },
  { _id: 8 },
  { name: '无', img: 'x' },
  9,
]
const page = ({ searchParams }: URL) => {
  const first = Number(searchParams.get('skip')) + 1
  return { body: { res: { avatar: [{ id: first, thumb: `7/${first}` }, { id: 'x' }] } } }
}

test('a category is browsed page by page; a page that fails is asked for again', async () => {
  const answers: Record<string, (url: URL) => { body: unknown }> = {
    '/api/v1/vantor/avatar-categories': () => ({ body: { res: { category: categories } } }),
    '/api/v1/vantor/avatars': page,
  }
  const asked = playOnlineService(answers)
  const screen = await renderTool('avatar-gallery')
  await expect.element(screen.getByText('已加载 1 个头像分类')).toBeVisible()
  await screen.getByRole('button', { name: '线条' }).click()
  await expect.element(screen.getByText('已显示 1 个线条头像')).toBeVisible()

  const more = screen.getByRole('button', { name: '加载更多' })
  answers['/api/v1/vantor/avatars'] = () => ({ body: {} })
  await more.click()
  await expect.element(screen.getByText('头像加载失败：头像列表响应格式异常')).toBeVisible()
  answers['/api/v1/vantor/avatars'] = page
  await more.click()
  await expect.element(screen.getByText('已显示 2 个线条头像')).toBeVisible()
  expect(asked.slice(1).map((address) => address.split('skip=')[1])).toEqual(['0', '30', '30'])

  await screen.getByRole('button', { name: '返回分类' }).first().click()
  await screen.getByRole('button', { name: '线条' }).click()
  await expect.element(screen.getByText('已显示 1 个线条头像')).toBeVisible()
})

test('an avatar is saved as what it is', async () => {
  const gif = new Blob(['GIF89a'])
  const asked = playOnlineService({
    '/api/v1/vantor/avatar-categories': () => ({ body: { res: { category: categories } } }),
    '/api/v1/vantor/avatars': page,
    '/api/v1/vantor/avatar-image': () => ({ body: gif }),
  })
  const screen = await renderTool('avatar-gallery')
  await screen.getByRole('button', { name: '线条' }).click()
  await screen.getByRole('button', { name: '头像 1' }).click()
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await screen.getByRole('button', { name: '下载头像' }).click()
  await expect.element(screen.getByText(/^头像已导出到 .*（avatar-1.gif）$/)).toBeVisible()
  expect(save).toHaveBeenCalledOnce()
  expect(asked.at(-1)).toBe('/api/v1/vantor/avatar-image?url=7%2F1')
})
