import { expect, test } from 'vitest'
import { generate, platformsOf, type UserAgentBrowser, type UserAgentPlatform } from './user_agent_generator_tools'
import { parse } from './user_agent_tools'

const webKit = 'AppleWebKit/537.36 (KHTML, like Gecko)'
const windows = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64)'

test.each([
  [`${windows} ${webKit} Chrome/126.0.0.0 Safari/537.36`, 'Chrome 126.0.0.0|Windows 10/11|桌面设备|Blink'],
  [
    `${windows} ${webKit} Chrome/120.0.0.0 Safari/537.36 Edg/120.0.2210.91`,
    'Microsoft Edge 120.0.2210.91|Windows 10/11|桌面设备|Blink',
  ],
  [`${windows} ${webKit} Chrome/70.0 Safari/537.36 Edge/18.1`, 'Chrome 70.0|Windows 10/11|桌面设备|Blink'],
  [`${windows} ${webKit} Chrome/124.0 Safari/537.36 OPR/110.0`, 'Opera 110.0|Windows 10/11|桌面设备|Blink'],
  [
    `Mozilla/5.0 (Windows NT 6.0; rv:125.0) Gecko/20100101 Firefox/125.0`,
    'Firefox 125.0|Windows NT 6.0|桌面设备|Gecko',
  ],
  [
    'Mozilla/5.0 (compatible; MSIE 10.0; Windows NT 6.2; Trident/6.0)',
    'Internet Explorer 10.0|Windows 8|桌面设备|Trident',
  ],
  [
    'Mozilla/5.0 (Windows NT 6.1; Trident/7.0; rv:11.0) like Gecko',
    'Internet Explorer 11.0|Windows 7|桌面设备|Trident',
  ],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) CriOS/126.0 Mobile/15E148 Safari/604.1',
    'Chrome 126.0|iOS 17.5|移动设备|WebKit',
  ],
  [
    'Mozilla/5.0 (iPad; CPU OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.5 Mobile/15E148 Safari/604.1',
    'Safari 17.5|iOS 17.5|平板设备|WebKit',
  ],
  [
    `Mozilla/5.0 (Linux; Android 14; SM-X700) ${webKit} Chrome/126.0 Safari/537.36`,
    'Chrome 126.0|Android 14|移动设备|Blink',
  ],
  [
    `Mozilla/5.0 (Linux; Android 10; K) ${webKit} Chrome/153.0.0.0 Mobile Safari/537.36`,
    'Chrome 153.0.0.0|Android 10 或更高|移动设备|Blink',
  ],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 18_7 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/26.6.1 Mobile/15E148 Safari/604.1',
    'Safari 26.6.1|iOS 26.6.1|移动设备|WebKit',
  ],
  [
    'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/27.0 Safari/605.1.15',
    'Safari 27.0|macOS 10.15 或更高|桌面设备|WebKit',
  ],
  [
    `Mozilla/5.0 (X11; CrOS x86_64 15917.71.0) ${webKit} Chrome/126.0 Safari/537.36`,
    'Chrome 126.0|ChromeOS|桌面设备|Blink',
  ],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148 MicroMessenger/8.0.49',
    '微信 8.0.49|iOS 17.5|移动设备|WebKit',
  ],
  [
    `Mozilla/5.0 (Phone; OpenHarmony 5.0) ${webKit} Chrome/114.0 Safari/537.36 ArkWeb/4.1 Mobile HuaweiBrowser/5.1`,
    '华为浏览器 5.1|HarmonyOS 5.0|移动设备|Blink',
  ],
  [
    `Mozilla/5.0 (Linux; Android 12; HarmonyOS; NOH-AN00) ${webKit} Chrome/99.0 HuaweiBrowser/14.0 Mobile Safari/537.36`,
    '华为浏览器 14.0|HarmonyOS|移动设备|Blink',
  ],
  [
    `Mozilla/5.0 (Linux; Android 10; CUBOT X30) ${webKit} Chrome/120.0 Mobile Safari/537.36 wxwork/4.1 MicroMessenger/7.0`,
    '企业微信 4.1|Android 10|移动设备|Blink',
  ],
  ['Mozilla/5.0 (compatible; heritrix/3.4 +http://a.example)', '未知浏览器 未知|未知操作系统|爬虫/自动程序|未知引擎'],
  [
    'Mozilla/5.0 (X11; Linux x86_64; rv:115.0) Gecko/20100101 Thunderbird/115.0',
    '未知浏览器 未知|Linux|桌面设备|未知引擎',
  ],
  ['curl/8.5.0', '未知浏览器 未知|未知操作系统|爬虫/自动程序|未知引擎'],
  ['PostmanRuntime/7.43.0', '未知浏览器 未知|未知操作系统|爬虫/自动程序|未知引擎'],
  ['  ExampleBOT/2.1 (+http://example.com) Linux  ', '未知浏览器 未知|Linux|爬虫/自动程序|未知引擎'],
])('reads %s', (userAgent, expected) => {
  const { browser, browserVersion, operatingSystem, deviceType, engine, isBot } = parse(userAgent)
  expect([`${browser} ${browserVersion}`, operatingSystem, deviceType, engine].join('|')).toBe(expected)
  expect(isBot).toBe(expected.includes('爬虫'))
})

test('refuses nothing and too much', () => {
  expect(() => parse(' \n ')).toThrow('请输入 User Agent 字符串')
  expect(() => parse('x'.repeat(4097))).toThrow('User Agent 长度不能超过 4096 个字符')
  expect(parse(` ${'x'.repeat(4096)}\n`).browser).toBe('未知浏览器')
})

const names = { chrome: 'Chrome', edge: 'Microsoft Edge', firefox: 'Firefox', safari: 'Safari' }
const systems = { windows: 'Windows 10/11', macos: 'macOS', linux: 'Linux', android: 'Android', ios: 'iOS' }
const combinations = Object.entries(platformsOf).flatMap(([browser, platforms]) =>
  platforms.map((platform) => [browser as UserAgentBrowser, platform] as const),
)

test.each(combinations)('%s on %s is made as what it is', (browser, platform) => {
  const made = generate({ browser, platform, count: 20 })
  expect(new Set(made).size).toBe(20)
  for (const userAgent of made) {
    const report = parse(userAgent)
    expect([report.browser, report.operatingSystem]).toEqual([
      names[browser],
      expect.stringContaining(systems[platform]),
    ])
    expect(report.engine).toBe(
      platform === 'ios' || browser === 'safari' ? 'WebKit' : browser === 'firefox' ? 'Gecko' : 'Blink',
    )
    expect(report.deviceType).toBe(['ios', 'android'].includes(platform) ? '移动设备' : '桌面设备')
    if (browser === 'firefox' && platform === 'android') expect(userAgent).toContain('(Android 1')
    if (platform === 'android') expect(userAgent).toContain('Mobile')
    if (browser === 'edge') expect(userAgent).toMatch(platform === 'android' ? / EdgA\/[\d.]+$/ : / Edg\/[\d.]+$/)
  }
})

test.each<[UserAgentBrowser, UserAgentPlatform, number, string]>([
  ['edge', 'ios', 1, '所选浏览器不支持该操作系统组合'],
  ['chrome', 'windows', 21, '生成数量应在 1 到 20 之间'],
])('%s on %s, %i times: %s', (browser, platform, count, message) => {
  expect(() => generate({ browser, platform, count })).toThrow(message)
})
