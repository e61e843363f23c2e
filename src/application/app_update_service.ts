import { decodeUtf8 } from '@/core/bytes'
import { appVersionCode } from '@/core/env/app_version'
import { BuildChannel, ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { platform } from '@/data/remote/tessel_backend_api'
import { deviceVendor } from '@/platform/device_vendor'
import { openExternalUrl } from '@/platform/external_url'
import { exchange } from '@/platform/http/exchange'

const vendorChannels: Readonly<Record<string, string>> = {
  xiaomi: 'xiaomi',
  redmi: 'xiaomi',
  poco: 'xiaomi',
  oppo: 'oppo',
  oneplus: 'oppo',
  realme: 'oppo',
  vivo: 'vivo',
  iqoo: 'vivo',
  honor: 'honor',
  huawei: 'huawei',
  meizu: 'meizu',
}

export interface AppUpdateInfo {
  readonly hasUpdate: boolean
  readonly updateRequired: boolean
  readonly versionName: string
  readonly changelog: readonly string[]
  readonly targets: readonly { readonly url: string }[]
}

/** The message is the text that the user reads. */
export class AppUpdateException extends Error {
  override readonly name = 'AppUpdateException'
}

/** Asks the gateway for a newer version of this build. */
export async function check(): Promise<AppUpdateInfo> {
  const data = await requestUpdate().catch(() => {
    throw new AppUpdateException('网络异常，请检查网络后重试')
  })
  if (!data) throw new AppUpdateException('更新服务暂时不可用')
  return data
}

async function requestUpdate(): Promise<AppUpdateInfo | undefined> {
  const channel = resolveUpdateChannel(deviceVendor())
  const query = new URLSearchParams({ platform, channel, current_version_code: String(appVersionCode) })
  const { answer, bytes } = await exchange(
    `${ServiceOrigins.gateway}/api/v1/app/update?${query}`,
    {},
    { headTime: 8000 },
  )
  const reply: unknown = JSON.parse(decodeUtf8(bytes))
  return answer.status === 200 && isPlainObject(reply) && isPlainObject(reply.data) ? infoOf(reply.data) : undefined
}

/** Fails for lists and numbers that are none. */
function infoOf(data: PlainObject): AppUpdateInfo {
  for (const code of [data.version_code, data.minimum_supported_code]) {
    if (code != null && typeof code !== 'number') throw new TypeError('a version code must be a number')
  }
  return {
    hasUpdate: data.has_update === true,
    updateRequired: data.update_required === true,
    versionName: String(data.version_name ?? ''),
    changelog: listOf(data.changelog)
      .map(String)
      .filter((line) => line.trim() !== ''),
    targets: listOf(data.targets)
      .filter(isPlainObject)
      .map(({ url }) => ({ url: String(url ?? '') }))
      .filter(({ url }) => url !== ''),
  }
}

function listOf(value: unknown): readonly unknown[] {
  if (value != null && !Array.isArray(value)) throw new TypeError('not a list')
  return value ?? []
}

/** The store of the build, else that of the phone's maker: browsers don't tell which store an app came from. */
export function resolveUpdateChannel(vendor: string): string {
  return BuildChannel.registrationChannel ?? vendorChannels[vendor.toLowerCase().replace(/[\s_-]/g, '')] ?? 'official'
}

/** Opens the first of the update's web addresses that can be opened. */
export async function openUpdate({ targets }: AppUpdateInfo): Promise<boolean> {
  for (const { url } of targets) {
    if (/^https?:/i.test(url) && (await openExternalUrl(url).catch(() => false))) return true
  }
  return false
}
