import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import * as FeatureGate from '@/core/env/feature_gate'
import { fillPorts } from '@/core/ports'
import { openLink } from '@/presentation/pages/shell/launch_link'
import { nameOpenPage, openRoute } from './app_router'
import { Navigator } from './navigator'
import { PageStack } from './page_stack'

const navigator = new Navigator()
nameOpenPage(navigator)

beforeEach(() => {
  fillPorts({ openRoute: (name) => openRoute(navigator, name), showNotice: () => {}, askForTap: async () => true })
  vi.stubGlobal('fetch', async () => Response.json({ features: { 'module.feedback_center': { enabled: false } } }))
})
afterEach(() => {
  navigator.popToHome()
  FeatureGate.take({})
  vi.unstubAllGlobals()
})

test.each([
  ['/discover/life', '生活助手', '生活助手 · Tessel'],
  ['/profile/about?from=mail', '关于我们', '关于我们 · Tessel'],
  ['/tool/text-deduplicate', '文本去重', '文本去重 · Tessel'],
])('a link to %s opens its page, whose name the browser shows', async (address, heading, title) => {
  await AuthSessionController.load()
  const screen = await render(<PageStack navigator={navigator} home={null} />)
  openLink(address)
  await expect.element(screen.getByRole('heading', { name: heading, level: 1 })).toBeVisible()
  expect(document.title).toBe(title)
  navigator.popToHome()
  expect(document.title).toBe('Tessel')
})

test('a link to the account offers to sign in', async () => {
  await AuthSessionController.load()
  const screen = await render(<PageStack navigator={navigator} home={null} />)
  openLink('/profile/account')
  await screen.getByRole('button', { name: '去登录' }).click()
  await expect.element(screen.getByRole('heading', { name: '欢迎回来' })).toBeVisible()
})

test('a feedback centre that is switched off opens from within the app only', async () => {
  const screen = await render(<PageStack navigator={navigator} home={null} />)
  openLink('/profile/feedback')
  await expect.poll(() => FeatureGate.moduleEnabled('feedback_center')).toBe(false)
  openLink('/profile/ticket?id=1')
  await new Promise((next) => setTimeout(next, 50))
  expect(navigator.layers).toEqual([])
  openRoute(navigator, '/profile/feedback')
  await expect.element(screen.getByRole('heading', { name: '反馈中心' })).toBeVisible()
})

test('a link to a tool that is switched off says why it stays closed', () => {
  const showNotice = vi.fn()
  fillPorts({ openRoute: async () => {}, showNotice, askForTap: async () => true })
  FeatureGate.take({ 'tool.love-talk': { enabled: false } })
  openLink('/tool/love-talk')
  expect(showNotice.mock.lastCall?.[0]).toContain('暂未开放')
})
