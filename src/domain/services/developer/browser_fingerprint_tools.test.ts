import { expect, test } from 'vitest'
import { readableSections, report } from './browser_fingerprint_tools'

const environment = {
  platform: 'android',
  locale: 'zh-Hans-CN',
  width: 392.7,
  height: 850.9,
  devicePixelRatio: 2.625,
  brightness: 'dark',
  accessibleNavigation: true,
  disableAnimations: false,
  logicalProcessors: 8,
} as const

const values = (change: object) =>
  readableSections({ ...environment, ...change }).flatMap(({ rows }) => rows.map(([, value]) => value))

test('tells what the device shows, in Chinese and as JSON', () => {
  expect(values({}).slice(0, 8)).toEqual([
    'Android',
    '中文（zh-Hans-CN）',
    '393 × 851 逻辑像素',
    '2.63 倍',
    '深色模式',
    '已开启（系统辅助服务在使用）',
    '未开启',
    '8 核',
  ])
  expect(report({ ...environment, devicePixelRatio: 3, accessibleNavigation: undefined })).toBe(`{
  "platform": "android",
  "runtime": "Web",
  "locale": "zh-Hans-CN",
  "viewport": {
    "width": 393,
    "height": 851,
    "devicePixelRatio": 3.0
  },
  "appearance": {
    "brightness": "dark"
  },
  "accessibility": {
    "accessibleNavigation": null,
    "disableAnimations": false
  },
  "hardware": {
    "logicalProcessors": 8
  },
  "privacy": {
    "networkAddressCollected": false,
    "persistentIdentifierCreated": false
  }
}`)
})

test.each([
  ['en', '英语'],
  ['it-IT', 'it-IT（it-IT）'],
  ['sr-Latn-RS', 'sr-Latn（sr-Latn-RS）'],
])('the language %s reads %s', (locale, expected) => {
  expect(values({ locale })).toContain(expected)
})
