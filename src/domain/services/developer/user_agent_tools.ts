import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

/** What a browser's description of itself tells. Its members are written as JSON in this order. */
export interface UserAgentReport {
  readonly browser: string
  readonly browserVersion: string
  readonly operatingSystem: string
  readonly deviceType: string
  readonly engine: string
  readonly isBot: boolean
}

const longest = 4096

/** The first one that is found decides: most browsers also name those that they are like. */
const browsers: readonly (readonly [name: string, version: RegExp])[] = [
  ['企业微信', /wxwork\/([\d.]+)/],
  ['微信', /MicroMessenger\/([\d.]+)/],
  ['支付宝', /AlipayClient\/([\d.]+)/],
  ['钉钉', /DingTalk\/([\d.]+)/],
  ['抖音', /aweme_([\d.]+)/],
  ['QQ 浏览器', /QQBrowser\/([\d.]+)/],
  ['UC 浏览器', /UC?Browser\/([\d.]+)/],
  ['夸克', /Quark\/([\d.]+)/],
  ['百度', /baidubox(?:app|lite)\/([\d.]+)/],
  ['华为浏览器', /HuaweiBrowser\/([\d.]+)/],
  ['小米浏览器', /MiuiBrowser\/([\d.]+)/],
  ['vivo 浏览器', /VivoBrowser\/([\d.]+)/],
  ['OPPO 浏览器', /HeyTapBrowser\/([\d.]+)/],
  ['三星浏览器', /SamsungBrowser\/([\d.]+)/],
  ['Microsoft Edge', /Edg(?:A|iOS)?\/([\d.]+)/],
  ['Opera', /OPR\/([\d.]+)/],
  ['Firefox', /(?:Firefox|FxiOS)\/([\d.]+)/],
  ['Chrome', /(?:Chrome|CriOS)\/([\d.]+)/],
  ['Internet Explorer', /(?:MSIE\s|Trident\/.*rv:)([\d.]+)/],
  ['Safari', /Version\/([\d.]+).*Safari\//],
]

const windowsNames: Readonly<Record<string, string>> = {
  '10.0': 'Windows 10/11',
  '6.3': 'Windows 8.1',
  '6.2': 'Windows 8',
  '6.1': 'Windows 7',
}

/**
 * Again the first one: Android also calls itself Linux, and iOS says "like Mac OS X". Browsers stopped telling newer versions
 * of most systems; on iPhones that of Safari is the same.
 */
const systems: readonly (readonly [pattern: RegExp, name: (version: string) => string])[] = [
  [/Windows NT ([\d.]+)/, (version) => windowsNames[version] ?? `Windows NT ${version}`],
  [/OpenHarmony ([\d.]+)/, (version) => `HarmonyOS ${version}`],
  // Up to version 4 it also ran programs for Android, and named the version of that.
  [/HarmonyOS/, () => 'HarmonyOS'],
  [/Android 10; K\)/, () => 'Android 10 或更高'],
  [/Android\s([\d.]+)/, (version) => `Android ${version}`],
  [/CPU (?:iPhone )?OS 18_.*Version\/((?:2[6-9]|[3-9]\d)\.[\d.]+)/, (version) => `iOS ${version}`],
  [/(?:CPU (?:iPhone )?OS|iPhone OS) ([\d_]+)/, (version) => `iOS ${version.replaceAll('_', '.')}`],
  [/Mac OS X 10[_.]15(?:_7)?\b/, () => 'macOS 10.15 或更高'],
  [/Mac OS X\s([\d_.]+)/, (version) => `macOS ${version.replaceAll('_', '.')}`],
  [/CrOS/, () => 'ChromeOS'],
  [/Linux/, () => 'Linux'],
]

const devices: readonly (readonly [words: RegExp, name: string])[] = [
  [/tablet|ipad/i, '平板设备'],
  [/mobile|iphone|android/i, '移动设备'],
]

/** Search engines, previews of links, and programs that fetch pages by themselves. Most name a page about themselves. */
const bots =
  /(?<!cu)bot|\+https?:|crawler|spider|slurp|bingpreview|headless|facebookexternalhit|^(?:curl|wget|python|aiohttp|httpx|scrapy|go-http|java|okhttp|apache-httpclient|axios|node|undici|got|postmanruntime|insomnia|httpie|libwww|php|guzzlehttp|ruby|dart)\b/i

/** Every browser on iOS runs on WebKit, also those that bring their own engine elsewhere. */
const engines: readonly (readonly [pattern: RegExp, name: string])[] = [
  [/Trident\//, 'Trident'],
  [/Gecko\/.*Firefox\//s, 'Gecko'],
  [/AppleWebKit\/.*(?:Chrome|Edg)\//s, 'Blink'],
  [/AppleWebKit\//, 'WebKit'],
]

export function parse(text: string): UserAgentReport {
  const userAgent = trim(text)
  if (userAgent === '') throw new FormatError('请输入 User Agent 字符串')
  if (userAgent.length > longest) throw new FormatError(`User Agent 长度不能超过 ${longest} 个字符`)

  const firstOf = <Rule extends readonly [RegExp, unknown]>(rules: readonly Rule[]) =>
    rules.find(([pattern]) => pattern.test(userAgent))
  const isBot = bots.test(userAgent)
  const [browser, version] = browsers.find(([, version]) => version.test(userAgent)) ?? ['未知浏览器']
  const [system, systemName] = firstOf(systems) ?? []
  return {
    browser,
    browserVersion: version?.exec(userAgent)?.[1] ?? '未知',
    operatingSystem: systemName?.(system?.exec(userAgent)?.[1] ?? '') ?? '未知操作系统',
    deviceType: isBot ? '爬虫/自动程序' : (firstOf(devices)?.[1] ?? '桌面设备'),
    engine: firstOf(engines)?.[1] ?? '未知引擎',
    isBot,
  }
}
