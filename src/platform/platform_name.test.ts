import { expect, test } from 'vitest'
import { platformName } from './platform_name'

test.each([
  ['Linux; Android 14; Phone', 5, 'android'],
  ['Phone; OpenHarmony 5.0', 5, 'harmonyos'],
  ['iPhone; CPU iPhone OS 17_5 like Mac OS X', 5, 'ios'],
  ['Macintosh; Intel Mac OS X 10_15_7', 5, 'ios'],
  ['Macintosh; Intel Mac OS X 10_15_7', 0, 'macos'],
  ['Windows NT 10.0; Win64; x64', 10, 'windows'],
  ['X11; Linux x86_64', 0, 'linux'],
])('a browser on "%s" with %i touch points runs on %s', (system, maxTouchPoints, name) => {
  expect(platformName({ userAgent: `Mozilla/5.0 (${system})`, maxTouchPoints })).toBe(name)
})
