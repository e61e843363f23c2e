import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AppThemeController } from '@/application/app_theme_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { noticesFromNow } from '@/presentation/testing/notices'
import { TopNoticeHost } from '@/presentation/widgets/dialogs/top_notice'
import { ThemeAppearancePage } from './theme_page'

const navigator = new Navigator()
const { dataset } = document.documentElement

async function openPage() {
  await AppThemeController.update(AppThemeSettings.defaults)
  const screen = await render(
    <>
      <PageStack navigator={navigator} home={null} />
      <TopNoticeHost />
    </>,
  )
  navigator.push(<ThemeAppearancePage />)
  return screen
}

test('a look is shown while it is chosen, and gone with the page unless it was saved', async () => {
  const screen = await openPage()
  await screen.getByRole('button', { name: '深色模式' }).click()
  await screen.getByRole('switch', { name: '柔和圆角' }).click()
  const radii = screen.getByRole('radiogroup', { name: '圆角大小' })
  await expect.element(radii.getByRole('radio', { name: '标准' })).toBeChecked()
  expect(dataset.brightness).toBe('dark')
  expect(AppThemeController.settings).toEqual(AppThemeSettings.defaults)

  navigator.pop()
  await expect.poll(() => dataset.brightness).toBe('light')
})

test.each([
  { connected: false, outcome: async () => false, notice: '主题设置已保存' },
  { connected: true, outcome: async () => true, notice: '主题设置已保存' },
  { connected: true, outcome: async () => false, notice: '本地已保存，云同步稍后重试' },
  { connected: true, outcome: () => Promise.reject(new Error('refused')), notice: '本地已保存，云同步稍后重试' },
])('one notice tells how saving went: $notice', async ({ connected, outcome, notice }) => {
  vi.spyOn(CloudSyncController, 'connected', 'get').mockReturnValue(connected)
  const send = vi.spyOn(CloudSyncController, 'updatePreferences').mockImplementation(outcome)
  const screen = await openPage()
  const notices = noticesFromNow()
  await screen.getByRole('button', { name: '清新绿色' }).click()
  await screen.getByRole('button', { name: '保存设置' }).click()

  await expect.poll(() => notices).toEqual([notice])
  expect(AppThemeController.settings.palette).toBe('green')
  expect(send).toHaveBeenLastCalledWith(expect.objectContaining({ themeColor: 'green', fontSize: 'standard' }))
  navigator.pop()
})
