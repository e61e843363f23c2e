import { writeJson } from '@/core/json'
import { roundHalfAway } from '@/core/number_text'
import { record } from './report'

/** What every page can see of the device without asking. */
export interface Environment {
  readonly platform: string
  /** A language tag, such as "zh-Hans-CN". */
  readonly locale: string
  readonly width: number
  readonly height: number
  readonly devicePixelRatio: number
  readonly brightness: 'light' | 'dark'
  /** Undefined where the system keeps it from pages, as browsers do. */
  readonly accessibleNavigation: boolean | undefined
  readonly disableAnimations: boolean
  readonly logicalProcessors: number
}

export interface FingerprintSection {
  readonly title: string
  readonly icon: 'devices' | 'contrast' | 'accessibility' | 'shield'
  readonly rows: readonly (readonly [label: string, value: string])[]
}

const platformNames: Readonly<Record<string, string>> = {
  android: 'Android',
  windows: 'Windows',
  linux: 'Linux',
  fuchsia: 'Fuchsia',
}

const languageNames: Readonly<Record<string, string>> = {
  zh: '中文',
  en: '英语',
  ja: '日语',
  ko: '韩语',
  fr: '法语',
  de: '德语',
  es: '西班牙语',
  ru: '俄语',
  pt: '葡萄牙语',
  ar: '阿拉伯语',
}

export function readableSections(environment: Environment): FingerprintSection[] {
  const { platform, locale, devicePixelRatio, brightness, accessibleNavigation, disableAnimations } = environment
  const { width, height } = roundedSize(environment)
  const ratio = Number.isInteger(devicePixelRatio) ? String(devicePixelRatio) : devicePixelRatio.toFixed(2)
  const assistance = accessibleNavigation ? '已开启（系统辅助服务在使用）' : '未开启'
  return [
    {
      title: '运行环境',
      icon: 'devices',
      rows: [
        ['操作系统', platformNames[platform] ?? platform],
        ['界面语言', languageText(locale)],
        ['窗口大小', `${width} × ${height} 逻辑像素`],
      ],
    },
    {
      title: '屏幕显示',
      icon: 'contrast',
      rows: [
        ['屏幕缩放', `${ratio} 倍`],
        ['外观模式', brightness === 'dark' ? '深色模式' : '浅色模式'],
      ],
    },
    {
      title: '辅助功能',
      icon: 'accessibility',
      rows: [
        ['辅助导航', accessibleNavigation === undefined ? '浏览器不提供' : assistance],
        ['减少动画', disableAnimations ? '已开启（系统要求减少动效）' : '未开启'],
      ],
    },
    {
      title: '硬件与隐私',
      icon: 'shield',
      rows: [
        ['处理器核心', `${environment.logicalProcessors} 核`],
        ['采集 IP 地址', '否'],
        ['生成持久标识', '否'],
        ['数据上传', '检测结果仅保存在本机，不会上传'],
      ],
    },
  ]
}

/** The same as JSON, for whoever helps with a problem. */
export function report(environment: Environment): string {
  const { platform, locale, devicePixelRatio, brightness, accessibleNavigation, disableAnimations } = environment
  const { width, height } = roundedSize(environment)
  return writeJson(
    record({
      platform,
      runtime: 'Web',
      locale,
      viewport: record({ width: BigInt(width), height: BigInt(height), devicePixelRatio }),
      appearance: record({ brightness }),
      accessibility: record({ accessibleNavigation: accessibleNavigation ?? null, disableAnimations }),
      hardware: record({ logicalProcessors: BigInt(environment.logicalProcessors) }),
      privacy: record({ networkAddressCollected: false, persistentIdentifierCreated: false }),
    }),
    2,
  )
}

function roundedSize({ width, height }: Environment) {
  return { width: roundHalfAway(width), height: roundHalfAway(height) }
}

/** "中文（zh-CN）", or the tag itself for languages that have no name here. */
function languageText(locale: string): string {
  const [language = '', ...regions] = locale.split('-')
  const name = languageNames[language] ?? [language, ...regions.slice(0, 1)].join('-')
  return regions.length > 0 ? `${name}（${locale}）` : name
}
