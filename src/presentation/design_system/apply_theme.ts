import type { CSSProperties } from 'react'
import { AppThemeController } from '@/application/app_theme_controller'
import type { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { AppThemeTokens } from './app_theme_tokens'
import { brightnessOf, lookOf, prefersLessMotion, root } from './start_theme'

const textSizes = { compact: 0.94, standard: 1, relaxed: 1.08 }

/** A look that the page shows without having it chosen. */
let tried: AppThemeSettings | undefined

function themeProperties(tokens: AppThemeTokens): CSSProperties {
  return {
    '--ink': tokens.ink,
    '--muted-ink': tokens.mutedInk,
    '--page-background': tokens.pageBackground,
    '--surface': tokens.surface,
    '--surface-tint': tokens.surfaceTint,
    '--card': tokens.card,
    '--accent': tokens.accent,
    '--accent-soft': tokens.accentSoft,
    '--accent-text': tokens.accentText,
    '--secondary-accent': tokens.secondaryAccent,
    '--filled': tokens.filled,
    '--filled-edge': tokens.filledEdge,
    '--border': tokens.border,
    '--soft-border': tokens.softBorder,
    '--error': tokens.error,
    '--large-radius': `${tokens.largeRadius}px`,
    '--small-radius': `${tokens.smallRadius}px`,
    '--card-shadow': tokens.cardShadows,
    '--bar-shadow': tokens.barShadows,
    '--motion': movesFreely(tokens) ? 1 : 0,
    // The plain white page stays plain.
    '--decorations': tokens.decorationsEnabled && tokens.pageBackground !== '#ffffff' ? 1 : 0,
  } as CSSProperties
}

/**
 * Shows everything in another look, for the page that offers to choose it. Without settings the chosen look returns.
 * It doesn't fade, for a fading page takes no taps.
 */
export function tryTheme(settings?: AppThemeSettings): void {
  tried = settings
  applyTheme()
}

/** Fades the whole page from the old look to the new one; views aren't redrawn. */
export function changeTheme(): void {
  if (lookOf(shownSettings()) === root.dataset.look) return
  const still = document.hidden || root.dataset.motion === 'reduced'
  if (still || !document.startViewTransition) applyTheme()
  else document.startViewTransition(applyTheme).ready.catch(() => {})
}

function shownSettings(): AppThemeSettings {
  return tried ?? AppThemeController.settings
}

export function applyTheme(): void {
  const settings = shownSettings()
  const brightness = brightnessOf(settings)
  const tokens = AppThemeTokens.fromSettings(settings, brightness)
  const { style, dataset } = root
  for (const [name, value] of Object.entries(themeProperties(tokens))) style.setProperty(name, String(value))
  style.setProperty('--text-size', String(textSizes[settings.textScale]))
  style.setProperty('color-scheme', brightness)
  dataset.look = lookOf(settings)
  dataset.brightness = brightness
  dataset.motion = movesFreely(tokens) ? 'standard' : 'reduced'
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', tokens.surfaceTint)
}

function movesFreely(tokens: AppThemeTokens): boolean {
  return tokens.motionEnabled && !prefersLessMotion.matches
}
