import type { CSSProperties } from 'react'
import { AppThemeController } from '@/application/app_theme_controller'
import type { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { whenAtRest } from '@/platform/when_idle'
import { AppThemeTokens, type Brightness } from './app_theme_tokens'

const systemIsDark = matchMedia('(prefers-color-scheme: dark)')
const prefersLessMotion = matchMedia('(prefers-reduced-motion: reduce)')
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

/** The brightness in force: the user's choice, or the system's. */
function currentBrightness(): Brightness {
  const { themeMode } = shownSettings()
  if (themeMode !== 'system') return themeMode
  return systemIsDark.matches ? 'dark' : 'light'
}

/** Gives the root the chosen look and keeps it up to date. Call it before the first view is drawn. */
export function startTheme(): void {
  // It has it where the page was drawn before the app began; an older version may have drawn it a little differently.
  if (root().dataset.look === look()) whenAtRest(applyTheme)
  else applyTheme()
  AppThemeController.addListener(follow)
  systemIsDark.addEventListener('change', follow)
  prefersLessMotion.addEventListener('change', follow)
}

/**
 * Shows everything in another look, for the page that offers to choose it. Without settings the chosen look returns.
 * It doesn't fade, for a fading page takes no taps.
 */
export function tryTheme(settings?: AppThemeSettings): void {
  tried = settings
  applyTheme()
}

function follow(): void {
  if (look() === root().dataset.look) return
  const still = document.hidden || root().dataset.motion === 'reduced'
  // Fades the whole page from the old look to the new one; views aren't redrawn.
  if (still || !document.startViewTransition) applyTheme()
  else document.startViewTransition(applyTheme).ready.catch(() => {})
}

function shownSettings(): AppThemeSettings {
  return tried ?? AppThemeController.settings
}

function look(): string {
  return JSON.stringify([shownSettings(), currentBrightness(), prefersLessMotion.matches])
}

function applyTheme(): void {
  const settings = shownSettings()
  const brightness = currentBrightness()
  const tokens = AppThemeTokens.fromSettings(settings, brightness)
  const { style, dataset } = root()
  for (const [name, value] of Object.entries(themeProperties(tokens))) style.setProperty(name, String(value))
  style.setProperty('--text-size', String(textSizes[settings.textScale]))
  style.setProperty('color-scheme', brightness)
  dataset.look = look()
  dataset.brightness = brightness
  dataset.motion = movesFreely(tokens) ? 'standard' : 'reduced'
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', tokens.surfaceTint)
}

function movesFreely(tokens: AppThemeTokens): boolean {
  return tokens.motionEnabled && !prefersLessMotion.matches
}

function root(): HTMLElement {
  return document.documentElement
}
