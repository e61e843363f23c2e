/** HarmonyOS proper; its older, Android-based releases count as Android. */
export function isHarmonyOsPlatform(): boolean {
  return /OpenHarmony/i.test(globalThis.navigator?.userAgent ?? '')
}
