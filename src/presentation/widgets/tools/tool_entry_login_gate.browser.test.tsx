import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import type { ToolItem } from '@/domain/entities/tool_item'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { ToolEntryLoginGate } from './tool_entry_login_gate'

afterEach(() => {
  vi.restoreAllMocks()
})

const navigator = new Navigator()

async function openTool(id = 'color-recognition-game') {
  const screen = await render(<PageStack navigator={navigator} home={<p>首页</p>} />)
  navigator.push(<ToolEntryLoginGate tool={{ id } as ToolItem}>游戏</ToolEntryLoginGate>)
  return screen
}

test('a signed-out user signs in first, or goes back to where the tool was opened', async () => {
  let finish = (_signedIn: boolean) => {}
  const ensure = vi
    .spyOn(AuthSessionController, 'ensureLoginForAction')
    .mockImplementation(() => new Promise((resolve) => (finish = resolve)))

  const screen = await openTool()
  await expect.element(screen.getByLabelText('等待登录')).toBeVisible()
  await expect.poll(() => ensure).toHaveBeenCalledOnce()
  finish(true)
  await expect.element(screen.getByText('游戏')).toBeVisible()
  navigator.pop()

  navigator.push(<ToolEntryLoginGate tool={{ id: 'image-to-link' } as ToolItem}>游戏</ToolEntryLoginGate>)
  await expect.poll(() => ensure).toHaveBeenCalledTimes(2)
  finish(false)
  await expect.element(screen.getByText('首页')).toBeVisible()
})

test('a signed-in user sees the page at once', async () => {
  vi.spyOn(AuthSessionController, 'loggedIn', 'get').mockReturnValue(true)
  const screen = await openTool()
  await expect.element(screen.getByText('游戏')).toBeVisible()
})
