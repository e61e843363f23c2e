const systems: readonly (readonly [words: RegExp, name: string])[] = [
  [/HarmonyOS|OpenHarmony/, 'harmonyos'],
  [/Android/, 'android'],
  [/iPhone|iPad|iPod/, 'ios'],
  [/Windows/, 'windows'],
  [/Macintosh/, 'macos'],
  [/Linux|CrOS/, 'linux'],
]

/** The system that the browser runs on, in one word. */
export function platformName({ userAgent, maxTouchPoints }: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>): string {
  const name = systems.find(([words]) => words.test(userAgent))?.[1] ?? 'web'
  // An iPad calls itself a Mac, but no Mac has a touch screen.
  return name === 'macos' && maxTouchPoints > 1 ? 'ios' : name
}
