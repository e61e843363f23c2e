import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

/** What the page saves, kept from the browser's downloads. */
const saved: File[] = []

beforeEach(() => {
  saved.length = 0
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  vi.spyOn(URL, 'createObjectURL').mockImplementation((file) => `blob:${saved.push(file as File)}`)
})

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

const service = '/api/v1/vantor/vantor-function'
const relay = '/api/v1/vantor/media-proxy'
const picture = (extension: string) => new Blob([extension === 'png' ? '\x89PNG' : 'GIF89a'].map(latin))
const latin = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0))
const text = (link: string) => `4.33 复制打开抖音 😆 看看【海边】 ${link} 09/17 Tju:/`

/** Plain addresses, which only the relay fetches. */
const post = {
  title: `海/边${'😆'.repeat(50)}`,
  images: ['http://a.test/1.image', '', { src: 'http://a.test/3.PNG' }, 'http://a.test/1.image'],
  stream: ['', 'http://a.test/2.mov', 'http://a.test/3'],
  video: 'http://a.test/all.m3u8',
}

async function openPost(body: unknown = { data: JSON.stringify({ code: 200, data: post }) }) {
  const answers: Record<string, (url: URL) => { body: unknown } | Promise<{ body: unknown }>> = {
    [service]: () => ({ body }),
    [relay]: ({ searchParams }) => ({ body: picture(/png/i.test(searchParams.get('url') ?? '') ? 'png' : 'gif') }),
  }
  const asked = playOnlineService(answers)
  const screen = await renderTool('short-video-parser')
  await screen.getByLabelText('分享链接').fill(text('https://v.a.test/x/'))
  await screen.getByRole('button', { name: '提取素材' }).click()
  return { screen, asked, answers }
}

test('a share text brings the post: each part is saved alone, then all', async () => {
  const { screen, asked } = await openPost()
  await expect.element(screen.getByRole('button', { name: '全部保存（4）' })).toBeVisible()
  expect(asked[0]).toBe(`${service}?kind=video&url=https%3A%2F%2Fv.a.test%2Fx%2F`)
  expect(
    screen
      .getByRole('button', { name: /^打开/ })
      .elements()
      .map((tile) => tile.ariaLabel),
  ).toEqual(['打开图片 1', '打开视频 2', '打开动图 3', '打开视频'])

  const base = `海-边${'😆'.repeat(37)}`
  await screen.getByRole('button', { name: /^下载.*：图片 1$/ }).click()
  await expect.element(screen.getByText(/^已导出到 /)).toBeVisible()
  await screen.getByRole('button', { name: /^下载.*：视频$/ }).click()
  await expect.element(screen.getByText(/^该素材只给了流式播放地址/)).toBeVisible()
  await screen.getByRole('button', { name: '打开视频', exact: true }).click()
  const opened = () => vi.mocked(HTMLAnchorElement.prototype.click).mock.contexts.at(-1)
  await expect.poll(opened).toHaveProperty('href', post.video)

  await screen.getByRole('button', { name: '全部保存（4）' }).click()
  await expect.element(screen.getByText('已保存 3/4，1 个流地址已跳过')).toBeVisible()
  expect(saved.map(({ name, type }) => [name, type])).toEqual([
    [`${base}-1.gif`, 'image/gif'],
    [`${base}-1.gif`, 'image/gif'],
    [`${base}-2.mov`, 'video/mp4'],
    [`${base}-3.mp4`, 'video/mp4'],
  ])
})

test('a newer link takes the place of one that is still asked for; a running save keeps its files', async () => {
  const { screen, answers } = await openPost()
  let late = () => {}
  answers[relay] = () => new Promise((send) => (late = () => send({ body: picture('gif') })))
  await screen.getByRole('button', { name: /^下载.*：图片 1$/ }).click()
  await expect.element(screen.getByText('正在下载…')).toBeVisible()

  const first = Promise.withResolvers<{ body: unknown }>()
  const titled = (title: string) => ({ body: { data: { code: 1, data: { title } } } })
  answers[service] = ({ search }) => (search.includes('first') ? first.promise : titled('第二个'))
  const field = screen.getByLabelText('分享链接')
  await field.fill('https://a.test/first')
  await screen.getByRole('button', { name: '提取素材' }).click()
  await expect.element(screen.getByRole('button', { name: '正在解析…' })).toBeDisabled()
  await field.fill('https://a.test/second')
  await screen.getByRole('button', { name: '提取素材' }).click()
  await expect.element(screen.getByRole('heading', { name: '第二个' })).toBeVisible()
  first.resolve(titled('第一个'))
  late()
  await expect.poll(() => saved[0]?.name).toMatch(/^海-边.*-1\.gif$/)
  await expect.element(screen.getByRole('heading', { name: '第二个' })).toBeVisible()
})

test.each([
  [{ data: { code: '200', msg: '作品不存在' } }, '作品不存在'],
  [{ data: [] }, '解析失败'],
])('%j says why nothing came, and the button works again', async (body, message) => {
  const { screen } = await openPost(body)
  await expect.element(screen.getByRole('alert')).toHaveTextContent(message)
  await expect.element(screen.getByRole('button', { name: '提取素材' })).toBeEnabled()
  await screen.getByLabelText('分享链接').fill('v.a.test/x')
  await screen.getByRole('button', { name: '提取素材' }).click()
  await expect.element(screen.getByRole('alert')).toHaveTextContent('请粘贴包含 http/https 的分享链接')
})
