import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

const saved: string[] = []

beforeEach(() => {
  saved.length = 0
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    saved.push(this.download)
  })
})

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

const post = {
  title: '海边',
  video: 'http://a.test/x.MOV',
  cover: 'http://a.test/c',
  images: ['http://a.test/1.png', { url: 'http://a.test/2' }, 'http://a.test/3?gone', 'http://a.test/4'],
}

test('video, cover and pictures of a share link are saved under its title', async () => {
  playOnlineService({
    '/api/v1/vantor/vantor-function': () => ({ body: { data: { code: 200, data: post } } }),
    '/api/v1/vantor/media-proxy': ({ search }) => {
      if (search.includes('gone')) throw new Error('gone')
      return { body: new Blob(['GIF8']) }
    },
  })
  const screen = await renderTool('short-video-watermark-remover')
  const field = screen.getByLabelText('分享链接')
  await screen.getByRole('button', { name: '哔哩哔哩' }).click()
  await expect.element(field).toHaveAttribute('placeholder', '请粘贴分享的视频链接，例如：https://b23.tv/xxx')
  await userEvent.keyboard('notdouyin.com{Enter}')
  await expect.element(screen.getByRole('alert')).toHaveTextContent('请粘贴包含 http/https 的分享链接')

  await field.fill('看看 https://v.douyin.com/x/ 😆')
  await expect.element(screen.getByRole('button', { name: '抖音' })).toHaveAttribute('aria-pressed', 'true')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('来源 · 抖音')).toBeVisible()

  for (const name of ['保存视频', '保存封面']) {
    await screen.getByRole('button', { name }).click()
    await expect.element(screen.getByText(/^已导出到 /)).toBeVisible()
  }
  await screen.getByRole('button', { name: '保存全部 3 张' }).click()
  await expect.element(screen.getByText('已保存 2/3 张图片')).toBeVisible()
  expect(saved).toEqual(['海边.mov', '海边-cover.gif', '海边-1.gif', '海边-3.gif'])

  await screen.getByRole('button', { name: /：图片 2$/ }).click()
  await expect.element(screen.getByText(/^保存失败：/)).toBeVisible()
})
