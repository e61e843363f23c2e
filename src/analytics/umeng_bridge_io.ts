/**
 * Umeng has no client for browsers and this build no key for it, so nothing is handed over and each call says so. An
 * app that wraps this page in a shell of its own would answer here.
 */
export function setUmengEnabled(_enabled: boolean): boolean {
  return false
}

export function trackUmeng(_name: string, _properties: Readonly<Record<string, unknown>>): boolean {
  return false
}

/** The id under which this device gets push messages. */
export function registerUmengPush(): string | undefined {
  return undefined
}
