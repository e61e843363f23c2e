import { deviceVendor } from '../device_vendor'
import { platformName } from '../platform_name'
import { HostError } from './host_error'
import { saveFile, shareFile } from './result_file_exporter_channel'

export interface DeviceProfile {
  readonly manufacturer?: string
  readonly brand?: string
  readonly model?: string
  readonly release?: string
  readonly sdk?: string
  readonly build?: string
}

interface UserAgentData {
  readonly platform: string
  getHighEntropyValues(names: readonly string[]): Promise<{ model?: string; platformVersion?: string }>
}

export async function deviceProfile(): Promise<DeviceProfile> {
  const { userAgentData } = navigator as { userAgentData?: UserAgentData }
  if (userAgentData?.platform !== 'Android') return {}
  const { model, platformVersion } = await userAgentData.getHighEntropyValues(['model', 'platformVersion'])
  return { manufacturer: deviceVendor(), model, release: platformVersion?.replace(/(\.0)+$/, '') }
}

/**
 * Android's album shows what was downloaded. On iPhones that lies elsewhere, and only the share sheet leads to the album.
 * Gives the name under which the photo is found.
 */
export async function saveLivePhoto({ files }: { readonly files: readonly File[] }): Promise<string> {
  for (const file of files) {
    if (platformName(navigator) === 'ios') await shareFile({ file }).catch(orDownload(file))
    else saveFile({ file })
  }
  return files[0]?.name ?? 'saved'
}

function orDownload(file: File) {
  return (error: unknown) => {
    if (!(error instanceof HostError) || error.code !== 'share_unavailable') throw error
    saveFile({ file })
  }
}
