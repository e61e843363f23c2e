import { type ReactNode, startTransition, useEffect } from 'react'
import { createRoot, hydrateRoot } from 'react-dom/client'
import { AppPreferencesController } from '@/application/app_preferences_controller'
import { AppThemeController } from '@/application/app_theme_controller'
import { AuthSessionController } from '@/application/auth_session_controller'
import { RecentToolsController } from '@/application/recent_tools_controller'
import { within } from '@/core/within'
import { EarlyCopy } from '@/platform/storage/early_copy'
import { bringIcons } from './design_system/icon_shapes'
import { ShellTabs } from './pages/shell/shell_tabs'

// `index.html` shows the home page before the scripts are here: as the user saw it last, or as the build drew it.

declare global {
  interface Window {
    /** What the user did before the app was there; it is watched until this is aborted. */
    early?: AbortController & { readonly tap?: MouseEvent; readonly scrollTop?: number }
  }
}

/**
 * Puts the app in the place of that page. Nothing moves, and what the user did too early still counts. `firstPage` ends
 * when the code is here of the page that the app was opened with, and its look.
 */
export async function showApp(app: ReactNode, firstPage: Promise<unknown>): Promise<void> {
  const root = document.getElementById('root')
  if (!root) throw new Error('the page has no root element')
  const shown = (
    <>
      {app}
      <Handover />
    </>
  )
  if (root.dataset.shows === 'new') {
    // In small pieces, between which the user's taps are taken.
    startTransition(() => {
      hydrateRoot(root, shown, { onRecoverableError: console.debug })
    })
    return
  }
  // All that the page shows must be there when the app draws it: it is drawn once, and whole.
  const needed =
    root.dataset.shows === 'last'
      ? [AppPreferencesController.loadAndRecordLaunch(), RecentToolsController.restore(), bringIcons()]
      : [firstPage]
  await within(500, Promise.all([AuthSessionController.load(), ...needed])).catch(() => {})
  createRoot(root).render(shown)
}

function Handover() {
  useEffect(() => {
    const { early } = window
    early?.abort()
    const scroller = document.querySelector('main:not([hidden]) [tabindex="-1"]')
    if (scroller && early?.scrollTop) scroller.scrollTop = early.scrollTop
    if (early?.tap) {
      const { clientX, clientY } = early.tap
      document.elementFromPoint(clientX, clientY)?.dispatchEvent(new MouseEvent('click', early.tap))
    }
  }, [])
  return null
}

const key = 'start_page'

/** Remembers how the home page looks whenever the user leaves the app. */
export function keepStartPage(): void {
  document.addEventListener('visibilitychange', () => {
    if (document.hidden && ShellTabs.current === 'home') keep(homePage())
  })
  let user = AuthSessionController.userId
  AuthSessionController.addListener(() => {
    if (user !== AuthSessionController.userId) keep('')
    user = AuthSessionController.userId
  })
}

function keep(html: string): void {
  const { style, dataset } = document.documentElement
  const isDark = matchMedia('(prefers-color-scheme: dark)').matches
  const follows = AppThemeController.settings.themeMode === 'system' ? isDark : undefined
  EarlyCopy.write(key, JSON.stringify({ html, style: style.cssText, dataset, follows }))
}

/** The home page without what lies over it; nothing when the user starts with another tab. */
function homePage(): string {
  const frame = document.getElementById('root')?.firstElementChild
  const home = frame?.firstElementChild?.cloneNode(true)
  if (!frame || !(home instanceof HTMLElement) || AppPreferencesController.defaultTab !== 0) return ''
  home.hidden = false
  home.inert = false
  for (const tab of home.querySelectorAll('main[hidden]')) tab.replaceChildren()
  for (const part of home.querySelectorAll('[data-later]')) part.remove()
  const copy = frame.cloneNode() as Element
  copy.append(home)
  return copy.outerHTML
}
