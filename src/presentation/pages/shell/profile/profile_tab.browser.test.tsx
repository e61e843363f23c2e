import { expect, test, vi } from 'vitest'
import { AuthSessionController } from '@/application/auth_session_controller'
import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { renderPage } from '@/presentation/testing/render_page'
import { ProfileTab } from './profile_tab'

async function open({ loggedIn }: { loggedIn: boolean }) {
  vi.spyOn(AuthSessionController, 'loggedIn', 'get').mockReturnValue(loggedIn)
  return renderPage(<ProfileTab />)
}

test('the figures are those of the signed-in user; the collection belongs to the device', async () => {
  // Earlier tests of the same browser may have left some.
  await FavoriteToolsController.remove(...FavoriteToolsController.favoriteIds)
  await FavoriteToolsController.toggle('qr')
  const signedOut = await open({ loggedIn: false })
  await expect.element(signedOut.getByText('点击登录')).toBeVisible()
  await expect.element(signedOut.getByText('0 个')).toBeVisible()
  await expect.element(signedOut.getByText('1 / 385')).toBeVisible()
  expect(signedOut.getByText('账号资料').query()).toBeNull()
  await signedOut.unmount()

  const signedIn = await open({ loggedIn: true })
  await expect.element(signedIn.getByText('1 个')).toBeVisible()
  await expect.element(signedIn.getByText('统一账号已登录')).toBeVisible()
  await expect.element(signedIn.getByText('账号资料')).toBeVisible()
})
