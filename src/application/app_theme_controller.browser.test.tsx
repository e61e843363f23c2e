import { expect, test } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { AppThemeController } from './app_theme_controller'

test('the stored look returns, and a choice made meanwhile is kept', async () => {
  await LocalToolStateStore.write('theme_settings_v1', '{"palette":"green"}')
  await AppThemeController.load()
  expect(AppThemeController.settings).toMatchObject({ palette: 'green', themeMode: 'light' })

  const loading = AppThemeController.load()
  const storing = AppThemeController.update({ ...AppThemeController.settings, palette: 'blue' })
  await Promise.all([loading, storing])
  expect(AppThemeController.settings.palette).toBe('blue')
  expect(await LocalToolStateStore.read('theme_settings_v1')).toContain('"palette":"blue"')

  await LocalToolStateStore.write('theme_settings_v1', '["not an object"]')
  await AppThemeController.load()
  expect(AppThemeController).toMatchObject({ loaded: true, settings: { palette: 'blue' } })
})
