import type { Environment } from '@/domain/services/developer/browser_fingerprint_tools'
import { platformName } from './platform_name'

/** Names that aren't written in lower case. */
const platformSpellings: Readonly<Record<string, string>> = { ios: 'iOS', macos: 'macOS', harmonyos: 'HarmonyOS' }

/** What the page can see of the device right now. Browsers don't tell whether a screen reader is in use. */
export function readEnvironment(): Environment {
  const platform = platformName(navigator)
  return {
    platform: platformSpellings[platform] ?? platform,
    locale: navigator.language,
    width: innerWidth,
    height: innerHeight,
    devicePixelRatio,
    brightness: matchMedia('(prefers-color-scheme: dark)').matches ? 'dark' : 'light',
    accessibleNavigation: undefined,
    disableAnimations: matchMedia('(prefers-reduced-motion: reduce)').matches,
    logicalProcessors: navigator.hardwareConcurrency,
  }
}
