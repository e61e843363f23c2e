/*
 * Runs the login and registration pages in a real browser against a stubbed `fetch`. Each test
 * opens the page through `openLogin`, fills in the form as a user would, and mostly waits for
 * `closed`, the promise of the pushed page. Navigator, session and remembered login are shared by
 * the tests, so `afterEach` has to bring them back to their start.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { readRememberedLogin, rememberLogin } from '@/application/sign_in/remembered_login'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { noticesFromNow } from '@/presentation/testing/notices'
import { TopNoticeHost } from '@/presentation/widgets/dialogs/top_notice'
import { LoginPage } from './login_page'

// Keeps signing in and out from starting a real sync.
vi.mock('@/application/cloud_sync_controller', () => ({
  CloudSyncController: { connect: vi.fn(), disconnect: vi.fn() },
}))

const navigator = new Navigator()
const success = { code: 0, data: { access_token: 'token', id: 'u1' } }
/**
 * Chooses the answer by path. Being a mock, it lets a test refuse single paths and count the
 * requests.
 */
const account = vi.fn((_path: string): unknown => success)

beforeEach(() => {
  // Builds a new response per request, because a body can be read only once.
  vi.stubGlobal('fetch', async (url: URL) => Response.json(account(url.pathname)))
})

afterEach(async () => {
  // Tests may end with pages still open, and the navigator outlives them.
  while (navigator.layers.some((layer) => layer.open)) navigator.pop()
  // Browser history moves asynchronously; going on before it is back at depth 0 would let a late
  // step disturb the next test.
  await expect.poll(() => history.state).toEqual({ depth: 0 })
  // Signing out comes before the globals are restored, so a request it may send still meets the
  // stub.
  await AuthSessionController.signOut()
  await rememberLogin(undefined)
  vi.useRealTimers()
  vi.unstubAllGlobals()
  // Drops recorded calls and a test's own answers, then makes success the default again.
  account.mockReset().mockReturnValue(success)
})

async function openLogin() {
  const screen = await render(
    <>
      <PageStack navigator={navigator} home={null} />
      <TopNoticeHost />
    </>,
  )
  const closed = navigator.push(<LoginPage />)
  await expect.element(screen.getByRole('heading', { name: '欢迎回来' })).toBeVisible()
  // `closed` is wrapped in an object on purpose: returned bare from an async function it would be
  // awaited, and `openLogin` would not finish until the page closed.
  return { screen, closed }
}

test('the account is remembered as it was typed, until the user unticks it', async () => {
  const first = await openLogin()
  await first.screen.getByRole('button', { name: '账号密码' }).click()
  await first.screen.getByLabelText('请输入账号').fill(' cat ')
  await first.screen.getByLabelText('请输入密码').fill(' secret ')
  await first.screen.getByLabelText('我已阅读并同意').click()
  await first.screen.getByRole('button', { name: '登录', exact: true }).click()
  await first.closed
  await expect.poll(() => readRememberedLogin()).toBeDefined()
  await first.screen.unmount()

  // A newly mounted page has to fill itself from storage. The name has lost its outer spaces, the
  // password has kept them.
  const second = await openLogin()
  await expect.element(second.screen.getByLabelText('请输入账号')).toHaveValue('cat')
  await expect.element(second.screen.getByLabelText('请输入密码')).toHaveValue(' secret ')
  await second.screen.getByLabelText('记住账号密码').click()
  await expect.poll(() => readRememberedLogin()).toBeUndefined()
})

test('whoever mistypes the name learns that a new account was made', async () => {
  // Refuses paths ending in `login` and accepts the rest, so the sign-in can only succeed by way
  // of another request.
  account.mockImplementation((path) => (path.endsWith('login') ? { code: 1, message: '用户不存在' } : success))
  const { screen, closed } = await openLogin()
  const notices = noticesFromNow()
  await screen.getByRole('button', { name: '账号密码' }).click()
  await screen.getByLabelText('请输入账号').fill('xiaomign')
  await screen.getByLabelText('请输入密码').fill('secret')
  await screen.getByLabelText('我已阅读并同意').click()
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await closed
  await expect.poll(() => notices).toContain('已创建新账号“xiaomign”')
})

test('the page also closes when its terms lie over it by the time the user is signed in', async () => {
  let answer = () => {}
  // Holds the answer back until `answer` is called. The executor runs at once, so the real
  // resolver is in place before it is needed, and the terms surely lie on top when the response
  // comes.
  const waiting = new Promise<void>((resolve) => {
    answer = resolve
  })
  vi.stubGlobal('fetch', () => waiting.then(() => Response.json(success)))
  const { screen, closed } = await openLogin()
  await screen.getByRole('button', { name: '账号密码' }).click()
  await screen.getByLabelText('请输入账号').fill('cat')
  await screen.getByLabelText('请输入密码').fill('secret')
  await screen.getByLabelText('我已阅读并同意').click()
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  navigator.push(<h1>用户协议</h1>)
  answer()
  await closed
  // An empty list shows that the terms went together with the login page below them.
  expect(navigator.layers).toEqual([])
})

test('whoever has not agreed to the terms is led to their box, or goes back', async () => {
  const { screen, closed } = await openLogin()
  const box = screen.getByLabelText('我已阅读并同意')
  const said = screen.getByText('请先阅读并同意用户协议与隐私政策')
  for (const way of ['登录', '微信快捷登录']) {
    await screen.getByRole('button', { name: way, exact: true }).click()
    await expect.element(said).toBeVisible()
    await expect.element(box).toHaveFocus()
    // Ticking the box removes the message; the second click unticks it, so that the next way also
    // starts without consent.
    await box.click()
    await expect.element(said).not.toBeInTheDocument()
    await box.click()
  }
  await screen.getByRole('button', { name: '返回' }).click()
  await closed
  expect(account).not.toHaveBeenCalled()
})

test('a new code can be asked for after a minute of the clock, also when timers rested', async () => {
  // Fakes the date alone. Real timers keep running, which the polling below relies on.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { screen } = await openLogin()
  const notices = noticesFromNow()
  await screen.getByLabelText('请输入手机号').fill('13800138000')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect.poll(() => notices).toEqual(['验证码在运行服务器的窗口里'])
  // Clicking during the countdown must send nothing; the single call expected next proves it.
  await screen.getByRole('button', { name: '60s' }).click()
  expect(account).toHaveBeenCalledExactlyOnceWith('/api/auth/sendSmsCode')
  // The clock jumps a minute without 60 seconds of timers having run, so a countdown that counted
  // ticks would fail here.
  vi.setSystemTime(Date.now() + 60_000)
  await expect.element(screen.getByRole('button', { name: '获取验证码' })).toBeVisible()
})

test('a registration whose nickname is refused has signed in all the same', async () => {
  // The stub refuses the nickname whatever its length, while the registration itself succeeds.
  account.mockImplementation((path) => (path.endsWith('updateNickname') ? { code: 1, message: '昵称太长' } : success))
  const { screen, closed } = await openLogin()
  const notices = noticesFromNow()
  await screen.getByRole('button', { name: '去注册' }).click()
  await screen.getByLabelText('请输入账号').fill('cat')
  await screen.getByLabelText('设置登录密码').fill('secret')
  await screen.getByLabelText('昵称').fill('猫'.repeat(99))
  await screen.getByLabelText('我已阅读并同意').click()
  await screen.getByRole('button', { name: '注册', exact: true }).click()
  await closed
  await expect.poll(() => notices).toContain('昵称太长')
  expect(AuthSessionController.loggedIn).toBe(true)
})
