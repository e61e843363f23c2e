import { afterEach, expect, test, vi } from 'vitest'
import { ports } from '@/core/ports'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
})

test.each([
  ['live-avatar', '/web/live_avatar/index.html', true],
  ['emoji-sticker-maker', '/emojiall/', false],
])('%s is someone else’s page; the camera is for it: %s', async (id, path, mayUseCamera) => {
  vi.stubEnv('VITE_EMOJI_TOOLS_ORIGIN', 'https://site.test')
  vi.stubGlobal('fetch', async () => new Response())
  const screen = await renderTool(id)
  const frame = () => screen.getByTitle(/^Emoji6 · /).element() as HTMLIFrameElement
  const first = frame()
  expect([first.src, first.allow.includes('camera')]).toEqual([`https://site.test${path}`, mayUseCamera])
  await screen.getByText(/^内容由 Emoji6/).click()
  await expect.element(screen.getByText(/内容与授权归原站所有。$/)).toBeVisible()
  expect(frame()).toBe(first)
  await screen.getByRole('button', { name: '刷新来源页面' }).click()
  await expect.poll(frame).not.toBe(first)
})

test('a share link is found in what was pasted, and its page has no rights of the app', async () => {
  vi.stubGlobal('fetch', async () => new Response())
  vi.spyOn(navigator.clipboard, 'readText').mockResolvedValue(' 分享 HTTPS://wwx.Lanzoux.com/iAbc 密码:1234 ')
  const notice = vi.spyOn(ports, 'showNotice')
  const screen = await renderTool('lanzou-link-parser')
  const parse = screen.getByRole('button', { name: '开始解析' })
  await screen.getByLabelText('分享链接').fill('http://wwx.lanzoux.com/iAbc')
  await parse.click()
  expect(notice.mock.lastCall?.[0]).toBe('请输入有效的蓝奏云 HTTPS 分享链接')
  expect(document.querySelector('iframe[title]')).toBeNull()

  await screen.getByRole('button', { name: '粘贴' }).click()
  await expect.element(screen.getByLabelText('分享链接')).toHaveFocus()
  await parse.click()
  const frame = screen.getByTitle('蓝奏云解析').element() as HTMLIFrameElement
  expect(new URL(frame.src).searchParams.get('target')).toBe('HTTPS://wwx.Lanzoux.com/iAbc')
  expect(frame.getAttribute('sandbox')).not.toContain('same-origin')
})
