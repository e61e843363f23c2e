import type { AppThemePalette, AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { blend, contrast, readable, withOpacity } from './colors'

export type Brightness = 'light' | 'dark'

/** The resolved look: colours and shadows as CSS text, radii in CSS pixels. */
export interface AppThemeTokens {
  readonly ink: string
  readonly mutedInk: string
  readonly pageBackground: string
  /** Second stop of the page background, below `surfaceTint`. */
  readonly surface: string
  readonly surfaceTint: string
  readonly card: string
  readonly accent: string
  readonly accentSoft: string
  readonly secondaryAccent: string
  /** The accent where it is text or a thin line: dark or light enough to be read on every ground. */
  readonly accentText: string
  readonly error: string
  /** Filled buttons, with white text, look the same in the dark; the edge shows them where they would vanish on a card. */
  readonly filled: string
  readonly filledEdge: string
  readonly border: string
  readonly softBorder: string
  readonly largeRadius: number
  readonly smallRadius: number
  readonly shadowsEnabled: boolean
  readonly motionEnabled: boolean
  readonly decorationsEnabled: boolean
  readonly cardShadows: string
  readonly barShadows: string
}

interface Palette {
  readonly label: string
  readonly description: string
  readonly accent: string
  /** The accent in the dark, where the palette's own would not be seen. */
  readonly darkAccent?: string
  readonly accentSoft: string
  readonly secondaryAccent: string
  readonly pageBackground: string
  readonly surface: string
  readonly surfaceTint: string
}

export const palettes: Readonly<Record<AppThemePalette, Palette>> = {
  warm: {
    label: '暖橙生活',
    description: '温暖柔和的橙调，贴合当前高保真设计稿',
    accent: '#ff6a2a',
    accentSoft: '#ffe5d4',
    secondaryAccent: '#54c878',
    pageBackground: '#fcf9f4',
    surface: '#fdf9f4',
    surfaceTint: '#fcf8f3',
  },
  minimal: {
    label: '纯白简约',
    description: '真正纯白背景、黑灰强调与克制阴影，专注内容本身',
    accent: '#171717',
    darkAccent: '#d4d4d4',
    accentSoft: '#f2f2f2',
    secondaryAccent: '#525252',
    pageBackground: '#ffffff',
    surface: '#ffffff',
    surfaceTint: '#ffffff',
  },
  green: {
    label: '清新绿色',
    description: '更轻盈的绿色强调，适合学习和生活工具',
    accent: '#54c878',
    accentSoft: '#e6f7ea',
    secondaryAccent: '#ff6a2a',
    pageBackground: '#f4fcf6',
    surface: '#fafffb',
    surfaceTint: '#f0faf3',
  },
  blue: {
    label: '安静蓝色',
    description: '偏效率和办公感的蓝色强调',
    accent: '#4e9cf7',
    accentSoft: '#e8f2ff',
    secondaryAccent: '#ff6a2a',
    pageBackground: '#f4f9ff',
    surface: '#fbfdff',
    surfaceTint: '#f1f7ff',
  },
  purple: {
    label: '灵感紫色',
    description: '柔和紫色强调，适合创作类工具',
    accent: '#8a6bf2',
    accentSoft: '#ece5f6',
    secondaryAccent: '#ff6a2a',
    pageBackground: '#faf7ff',
    surface: '#fffbff',
    surfaceTint: '#f5eeff',
  },
  graphite: {
    label: '石墨灰黑',
    description: '低饱和强调，适合长时间浏览',
    accent: '#2e3338',
    darkAccent: '#aeb8c2',
    accentSoft: '#e9ecef',
    secondaryAccent: '#4e9cf7',
    pageBackground: '#f7f7f5',
    surface: '#fcfcfa',
    surfaceTint: '#f1f0ed',
  },
}

const neutrals = {
  light: { ink: '#2f1c14', mutedInk: '#80756e', card: '#ffffff', border: '#f0ded0', softBorder: '#f8e9d8' },
  lightMinimal: { ink: '#171717', mutedInk: '#737373', card: '#ffffff', border: '#e5e7eb', softBorder: '#f3f4f6' },
  dark: { ink: '#f8eee8', mutedInk: '#c5b8b0', card: '#24201d', border: '#44372f', softBorder: '#342c27' },
}

const radii = {
  small: { largeRadius: 14, smallRadius: 10 },
  standard: { largeRadius: 26, smallRadius: 20 },
  soft: { largeRadius: 32, smallRadius: 26 },
}

const shadows = {
  none: { opacity: 0, accentOpacity: 0, blur: 0, offset: 0 },
  subtle: { opacity: 0.012, accentOpacity: 0.06, blur: 12, offset: 3 },
  light: { opacity: 0.022, accentOpacity: 0.12, blur: 20, offset: 7 },
  medium: { opacity: 0.03, accentOpacity: 0.17, blur: 27, offset: 11 },
  standard: { opacity: 0.035, accentOpacity: 0.22, blur: 32, offset: 16 },
  strong: { opacity: 0.065, accentOpacity: 0.34, blur: 42, offset: 20 },
}

/** The contrast that small text needs to be read with ease. */
const smallText = 4.5

export const AppThemeTokens = { fromSettings }

function fromSettings(settings: AppThemeSettings, brightness: Brightness = 'light'): AppThemeTokens {
  const dark = brightness === 'dark'
  const palette = palettes[settings.palette]
  const neutral = neutrals[dark ? 'dark' : settings.palette === 'minimal' ? 'lightMinimal' : 'light']
  const accent = (dark && palette.darkAccent) || palette.accent
  const backgrounds = dark
    ? { pageBackground: '#171412', surface: '#211c19', surfaceTint: blend(accent, 0.08, '#271e19') }
    : { pageBackground: palette.pageBackground, surface: palette.surface, surfaceTint: palette.surfaceTint }
  const grounds = [...Object.values(backgrounds), neutral.card]
  // White letters stand on it. The product's own orange stays as it is.
  const filled = settings.palette === 'warm' ? palette.accent : readable(palette.accent, ['#ffffff'], smallText)
  const softGround = dark ? blend(accent, 0.18, neutral.card) : palette.accentSoft

  return {
    ...neutral,
    mutedInk: readable(neutral.mutedInk, [...grounds, softGround], smallText),
    ...backgrounds,
    accent,
    accentSoft: dark ? withOpacity(accent, 0.18) : palette.accentSoft,
    secondaryAccent: palette.secondaryAccent,
    accentText: readable(accent, [...grounds, softGround], smallText),
    error: dark ? '#ffb4ab' : '#ba1a1a',
    filled,
    filledEdge: contrast(filled, neutral.card) < 1.5 ? withOpacity(accent, 0.3) : 'transparent',
    ...radii[settings.radiusScale],
    shadowsEnabled: settings.shadowScale !== 'none',
    motionEnabled: settings.motionScale === 'standard',
    decorationsEnabled: settings.decorationsEnabled,
    ...shadowsOf(settings, neutral.ink, accent, dark),
  }
}

function shadowsOf({ shadowScale }: AppThemeSettings, ink: string, accent: string, dark: boolean) {
  const { opacity, accentOpacity, blur, offset } = shadows[shadowScale]
  if (shadowScale === 'none') return { cardShadows: 'none', barShadows: 'none' }
  const shadow = (y: number, size: number, color: string, strength: number) =>
    `0 ${Number(y.toFixed(1))}px ${Number(size.toFixed(1))}px ${withOpacity(color, strength)}`
  return {
    cardShadows: [
      shadow(offset, blur, ink, opacity * (dark ? 2 : 1)),
      shadow(offset * 0.4, blur * 0.6, accent, accentOpacity * (dark ? 0.42 : 1)),
    ].join(', '),
    barShadows: shadow(offset * -0.5, blur, ink, opacity + 0.035),
  }
}
