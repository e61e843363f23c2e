import { FormatError } from '@/core/errors'
import { secureBelow } from '@/core/secure_random'
import { distinctTexts } from './distinct_texts'

export type UserAgentBrowser = 'chrome' | 'edge' | 'firefox' | 'safari'
export type UserAgentPlatform = 'windows' | 'macos' | 'linux' | 'android' | 'ios'

interface UserAgentGeneratorOptions {
  readonly browser: UserAgentBrowser
  readonly platform: UserAgentPlatform
  readonly count: number
}

/** The systems that each browser runs on, the most usual one first. */
export const platformsOf: Readonly<Record<UserAgentBrowser, readonly UserAgentPlatform[]>> = {
  chrome: ['windows', 'macos', 'linux', 'android', 'ios'],
  edge: ['windows', 'macos', 'linux', 'android'],
  firefox: ['windows', 'macos', 'linux', 'android', 'ios'],
  safari: ['macos', 'ios'],
}

/** Different descriptions, as browsers of the last years give them of themselves. */
export function generate({ browser, platform, count }: UserAgentGeneratorOptions): string[] {
  if (count < 1 || count > 20) throw new FormatError('生成数量应在 1 到 20 之间')
  if (!platformsOf[browser].includes(platform)) throw new FormatError('所选浏览器不支持该操作系统组合')
  return distinctTexts(count, () => userAgent(browser, platform), '无法生成足够的不重复 User Agent')
}

const between = (first: number, last: number) => first + secureBelow(last - first + 1)

/** Of Chrome, Edge and Firefox, at the end of 2026. */
const newest = 156

/** Browsers stopped telling newer versions of these systems, and which phone it is. */
const systems: Readonly<Record<UserAgentPlatform, string>> = {
  windows: 'Windows NT 10.0; Win64; x64',
  macos: 'Macintosh; Intel Mac OS X 10_15_7',
  linux: 'X11; Linux x86_64',
  android: 'Linux; Android 10; K',
  ios: 'iPhone; CPU iPhone OS 18_7 like Mac OS X',
}

function userAgent(browser: UserAgentBrowser, platform: UserAgentPlatform): string {
  const system = systems[platform]
  const webKit = (version: string) => `Mozilla/5.0 (${system}) AppleWebKit/${version} (KHTML, like Gecko)`
  const major = between(newest - 19, newest)

  if (browser === 'firefox') {
    const version = `${major}.0`
    if (platform === 'ios') return `${webKit('605.1.15')} FxiOS/${version} Mobile/15E148 Safari/605.1.15`
    if (platform === 'android')
      return `Mozilla/5.0 (Android ${between(13, 16)}; Mobile; rv:${version}) Gecko/${version} Firefox/${version}`
    return `Mozilla/5.0 (${system.replace('10_15_7', '10.15')}; rv:${version}) Gecko/20100101 Firefox/${version}`
  }
  if (browser === 'safari') {
    const [year, update] = [[17, 18, 26][secureBelow(3)], between(0, 6)]
    const end = platform === 'ios' ? 'Mobile/15E148 Safari/604.1' : 'Safari/605.1.15'
    const made = `${webKit('605.1.15')} Version/${year}.${update} ${end}`
    // Up to 18 it has the version of the phone's system.
    return year === 26 ? made : made.replace('18_7', `${year}_${update}`)
  }
  const version = `${major}.0.0.0`
  if (platform === 'ios') return `${webKit('605.1.15')} CriOS/${version} Mobile/15E148 Safari/604.1`
  const chrome = `${webKit('537.36')} Chrome/${version}${platform === 'android' ? ' Mobile' : ''} Safari/537.36`
  if (browser === 'chrome') return chrome
  return `${chrome} ${platform === 'android' ? 'EdgA' : 'Edg'}/${version}`
}
