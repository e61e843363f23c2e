import { hostChannel } from './host/host_channel'
import type { DeviceProfile } from './host/live_photo_channel'

/** The device in three short texts, for a report that the user copies. What isn't known is empty. */
export interface DeviceSummary {
  readonly model: string
  readonly system: string
  readonly rom: string
}

export async function readDeviceSummary(): Promise<DeviceSummary> {
  const fallback = formatSystemLabel(systemText(navigator.userAgent))
  try {
    return summarize(await hostChannel('ostrel_tool/live_photo').invoke('deviceProfile'), fallback)
  } catch {
    return { model: '', system: fallback, rom: '' }
  }
}

export function deviceSummaryLines({ model, system, rom }: DeviceSummary): string[] {
  return [model && `【机型】${model}`, system && `【系统】${system}`, rom && `【版本】${rom}`].filter(Boolean)
}

export function summarize(profile: DeviceProfile, fallbackSystem: string): DeviceSummary {
  const fact = (name: keyof DeviceProfile) => profile[name]?.trim() ?? ''
  const release = fact('release')
  const system = /^android/i.test(release) ? release : release && formatSystemLabel(`Android ${release}`, fact('sdk'))
  return {
    model: [fact('manufacturer') || fact('brand'), fact('model')].filter(Boolean).join(' '),
    system: system || fallbackSystem,
    rom: fact('build'),
  }
}

const systemNames: readonly (readonly [words: RegExp, name: string])[] = [
  [/harmony/i, 'HarmonyOS'],
  [/android/i, 'Android'],
  [/ios/i, 'iOS'],
  [/mac ?os/i, 'macOS'],
  [/windows/i, 'Windows'],
]

/** "Android 14（SDK 34）" from whatever text a system gives about itself. */
export function formatSystemLabel(raw: string, sdk = ''): string {
  const text = raw.trim()
  if (!text) return ''
  const name = systemNames.find(([words]) => words.test(text))?.[1] ?? 'Android'
  const version = (text.match(/\d+(?:\.\d+)+/) ?? text.match(/\d+/))?.[0]
  const level = sdk.trim() || text.match(/SDK\s+(\d+)/)?.[1]
  return `${name}${version ? ` ${version}` : ''}${level ? `（SDK ${level}）` : ''}`
}

/** The system's name and version within a browser's description of itself. */
function systemText(userAgent: string): string {
  const phone = userAgent.match(/(?:OpenHarmony|HarmonyOS|Android|Windows NT) [\d.]+/)?.[0]
  if (phone) return phone
  const [, version, like] = userAgent.match(/OS (?:X )?(\d[\d_]*)( like)?/) ?? []
  return version ? `${like ? 'iOS' : 'macOS'} ${version.replaceAll('_', '.')}` : ''
}
