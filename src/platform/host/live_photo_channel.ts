import { deviceVendor } from '../device_vendor'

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
