import { AppThemeController } from '@/application/app_theme_controller'
import type { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { whenAtRest } from '@/platform/when_idle'
import type { Brightness } from './app_theme_tokens'

export const root = document.documentElement
const systemIsDark = matchMedia('(prefers-color-scheme: dark)')
export const prefersLessMotion = matchMedia('(prefers-reduced-motion: reduce)')

/** The brightness in force: the user's choice, or the system's. */
export function brightnessOf({ themeMode }: AppThemeSettings): Brightness {
  if (themeMode !== 'system') return themeMode
  return systemIsDark.matches ? 'dark' : 'light'
}

/** All that a look depends on. The root names the one that it has. */
export function lookOf(settings: AppThemeSettings): string {
  return JSON.stringify([settings, brightnessOf(settings), prefersLessMotion.matches])
}

/** Ends when the root has the chosen look, and keeps it up to date. Mostly the page was drawn in it before the app began. */
export async function startTheme(): Promise<void> {
  const apply = async () => (await import('./apply_theme')).applyTheme()
  const follow = async () => {
    if (!hasChosenLook()) (await import('./apply_theme')).changeTheme()
  }
  AppThemeController.addListener(follow)
  systemIsDark.addEventListener('change', follow)
  prefersLessMotion.addEventListener('change', follow)
  // An older version may have drawn the same look a little differently.
  if (hasChosenLook()) whenAtRest(apply)
  else await apply()
}

function hasChosenLook(): boolean {
  return lookOf(AppThemeController.settings) === root.dataset.look
}
