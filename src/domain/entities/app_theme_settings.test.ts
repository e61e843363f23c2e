import { expect, test } from 'vitest'
import { AppThemeSettings } from './app_theme_settings'

test('stored settings are one object in a fixed order, and unknown values take their default', () => {
  const stored =
    '{"themeMode":"light","palette":"warm","textScale":"standard","radiusScale":"small","shadowScale":"subtle","motionScale":"standard","decorationsEnabled":true}'
  expect(JSON.stringify(AppThemeSettings.fromJson({}))).toBe(stored)

  const partlyWrong = { themeMode: 'Dark', palette: 'purple', shadowScale: 'huge', decorationsEnabled: 'no' }
  expect(AppThemeSettings.fromJson(partlyWrong)).toEqual({ ...AppThemeSettings.defaults, palette: 'purple' })

  const all = {
    ...AppThemeSettings.defaults,
    themeMode: 'system',
    textScale: 'relaxed',
    decorationsEnabled: false,
  } as const
  expect(AppThemeSettings.fromJson(JSON.parse(JSON.stringify(all)))).toEqual(all)
})
