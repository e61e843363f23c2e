import { expect, test } from 'vitest'
import { AppThemeSettings, themeChoices } from '@/domain/entities/app_theme_settings'
import { AppThemeTokens } from './app_theme_tokens'
import { blend, contrast } from './colors'

const { defaults } = AppThemeSettings

test('the default look', () => {
  expect(AppThemeTokens.fromSettings(defaults)).toMatchObject({
    accent: '#ff6a2a',
    pageBackground: '#fcf9f4',
    mutedInk: '#716761',
    largeRadius: 14,
    smallRadius: 10,
    cardShadows: '0 3px 12px rgb(47 28 20 / 0.012), 0 1.2px 7.2px rgb(255 106 42 / 0.06)',
    barShadows: '0 -1.5px 12px rgb(47 28 20 / 0.047)',
    motionEnabled: true,
  })
})

test('a dark look without shadows and motion', () => {
  const settings = { ...defaults, palette: 'graphite', shadowScale: 'none', motionScale: 'reduced' } as const
  expect(AppThemeTokens.fromSettings(settings, 'dark')).toMatchObject({
    ink: '#f8eee8',
    accent: '#aeb8c2',
    accentSoft: 'rgb(174 184 194 / 0.18)',
    surfaceTint: '#322a27',
    filled: '#2e3338',
    shadowsEnabled: false,
    cardShadows: 'none',
    motionEnabled: false,
  })
})

const looks = themeChoices.palette.flatMap((palette) =>
  (['light', 'dark'] as const).map((brightness) => ({ palette, brightness })),
)

test.each(looks)('every text can be read on every ground: $palette, $brightness', ({ palette, brightness }) => {
  const look = AppThemeTokens.fromSettings({ ...defaults, palette }, brightness)
  const soft = brightness === 'dark' ? blend(look.accent, 0.18, look.card) : look.accentSoft
  const grounds = [look.pageBackground, look.surface, look.surfaceTint, look.card, soft]
  const texts = [look.ink, look.mutedInk, look.accentText, look.error]
  const pairs = texts.flatMap((text) => grounds.map((ground) => [text, ground]))
  if (palette !== 'warm') pairs.push(['#ffffff', look.filled])
  const unreadable = pairs.filter(([text = '', ground = '']) => contrast(text, ground) < 4.5)
  expect(unreadable).toEqual([])
})
