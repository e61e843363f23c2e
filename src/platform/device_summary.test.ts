import { expect, test } from 'vitest'
import { deviceSummaryLines, formatSystemLabel, summarize } from './device_summary'

test.each([
  [
    { manufacturer: ' M ', brand: 'B', model: 'N', release: '14', sdk: '34', build: 'R1' },
    ['【机型】M N', '【系统】Android 14（SDK 34）', '【版本】R1'],
  ],
  [{ brand: 'B', release: 'HarmonyOS 4.2', sdk: '12' }, ['【机型】B', '【系统】HarmonyOS 4.2（SDK 12）']],
  [{ model: 'N', release: 'Android 15 beta' }, ['【机型】N', '【系统】Android 15 beta']],
  [{}, ['【系统】iOS 17.0']],
])('a device that answers %j', (profile, lines) => {
  expect(deviceSummaryLines(summarize(profile, 'iOS 17.0'))).toEqual(lines)
})

test.each([
  ['', ''],
  ['Linux 5.10 Android 14.0.1 SDK 34', 'Android 5.10（SDK 34）'],
  ['Windows NT 10.0', 'Windows 10.0'],
  ['Mac OS 15', 'macOS 15'],
])('the system text %j reads %j', (raw, label) => {
  expect(formatSystemLabel(raw)).toBe(label)
})
