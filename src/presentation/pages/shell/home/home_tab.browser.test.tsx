import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { AuthSessionController } from '@/application/auth_session_controller'
import { fillPorts } from '@/core/ports'
import '@/presentation/design_system/global.css'
import { renderPage } from '@/presentation/testing/render_page'
import { HomeTab } from './home_tab'

const openRoute = vi.fn(async () => {})
const replies: Record<string, unknown> = {
  '/api/v1/announcements': [
    { id: 'sync', title: '同步', content: '登录后可自动同步收藏' },
    { id: 'first', title: '第一条', content: '甲' },
    { id: 'second', title: '第二条', content: '乙' },
  ],
  '/api/v1/tools/rankings': { favorites: [{ tool_id: 'image-merge' }], usage: [{ tool_id: 'text-statistics' }] },
}

let answer = Promise.resolve()

beforeEach(() => {
  fillPorts({ openRoute, showNotice: () => {}, askForTap: async () => true })
  vi.stubGlobal('fetch', async (url: string) => {
    await answer
    const reply = replies[new URL(url, location.origin).pathname]
    return reply ? Response.json(reply) : new Response('', { status: 404 })
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

const show = () => renderPage(<HomeTab />)

test('nothing moves when the announcement comes, nor when it is known from the beginning', async () => {
  let arrive = () => {}
  answer = new Promise((resolve) => (arrive = resolve))
  const screen = await show()
  const below = screen.getByRole('region', { name: '精品工具' }).element()
  const { top } = below.getBoundingClientRect()
  arrive()
  await expect.element(screen.getByRole('button', { name: '查看公告' })).toBeVisible()
  expect(below.getBoundingClientRect().top).toBe(top)

  await screen.unmount()
  const again = await show()
  expect(again.getByRole('region', { name: '精品工具' }).element().getBoundingClientRect().top).toBe(top)
})

test('a tablet shows the whole page at once, and asks for every picture in sight', async () => {
  await page.viewport(820, 1180)
  const screen = await show()
  await expect.element(screen.getByText('大家都在用'), { timeout: 2000 }).toBeVisible()
  screen.getByText('探索工具').element().scrollIntoView()
  await expect.poll(() => screen.container.querySelectorAll('img:not([src])').length).toBe(0)
  await page.viewport(390, 844)
})

test('a tool that was opened stands first among the recent ones', async () => {
  const screen = await show()
  await screen.getByRole('button', { name: '汇率换算' }).click()
  expect(openRoute).toHaveBeenCalledWith('/tool/currency')
  await expect.element(screen.getByTestId('recent-activity-currency')).toHaveTextContent('刚刚使用')

  await screen.getByRole('button', { name: '文本统计' }).click()
  await expect.element(screen.getByTestId(/^recent-activity-/).first()).toHaveTextContent('文本统计')
})

test('a closed announcement makes room for the next one that concerns the user', async () => {
  vi.spyOn(AuthSessionController, 'loggedIn', 'get').mockReturnValue(true)
  const screen = await show()
  const panel = screen.getByRole('button', { name: '查看公告' })
  await expect.element(panel).toHaveTextContent('第一条')
  await screen.getByRole('button', { name: '关闭公告' }).click()
  await expect.element(panel).toHaveTextContent('第二条')

  await screen.unmount()
  const again = await show()
  await expect.element(again.getByRole('button', { name: '查看公告' })).toHaveTextContent('第二条')
})

test('the recommended tools pass by themselves, but not out of sight', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const screen = await show()
  const track = screen.getByRole('region', { name: '精品工具' }).element().firstElementChild
  if (!(track instanceof HTMLElement)) throw new Error('no carousel')
  const scroll = vi.spyOn(track, 'scrollTo')

  await vi.waitFor(() => {
    vi.advanceTimersByTime(3500)
    expect(scroll).toHaveBeenCalledWith({ left: track.clientWidth, behavior: 'smooth' })
  })
  screen.container.hidden = true
  await expect.poll(() => vi.getTimerCount()).toBe(0)
})
