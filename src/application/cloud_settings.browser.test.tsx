import { afterEach, expect, test, vi } from 'vitest'
import { AppThemeController } from './app_theme_controller'
import { applyCloudSettings } from './cloud_settings'
import { CloudSyncController } from './cloud_sync_controller'

const connected = vi.spyOn(CloudSyncController, 'connected', 'get')
const preferences = vi.spyOn(CloudSyncController, 'preferences', 'get')

async function hear(values: Record<string, unknown>): Promise<string> {
  connected.mockReturnValue(true)
  preferences.mockReturnValue(values)
  await applyCloudSettings()
  return AppThemeController.settings.palette
}

afterEach(async () => {
  connected.mockReturnValue(false)
  await applyCloudSettings()
})

test('the look of another device is taken over once; a choice made here since then stays', async () => {
  expect(await hear({ themeColor: 'green', fontSize: 'relaxed' })).toBe('green')
  expect(AppThemeController.settings).toMatchObject({ textScale: 'relaxed', themeMode: 'light' })

  await AppThemeController.update({ ...AppThemeController.settings, palette: 'blue' })
  expect(await hear({ themeColor: 'green', fontSize: 'relaxed' })).toBe('blue')
  expect(await hear({ themeColor: 'purple' })).toBe('purple')
})

test('a look that the user keeps out of the cloud stays as it is', async () => {
  const before = AppThemeController.settings.palette
  expect(await hear({ themeColor: 'graphite', syncSettings: false })).toBe(before)
  expect(await hear({ defaultTab: 2, themeColor: null })).toBe(before)
})
