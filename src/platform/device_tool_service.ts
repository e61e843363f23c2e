import { hostChannel } from './host/host_channel'
import { platformName } from './platform_name'

export type DeviceFacts = readonly (readonly [label: string, value: string])[]

/** What the device tells of itself, in its order. */
export async function inspect(): Promise<DeviceFacts> {
  const told = await hostChannel('tesselpack/device_info')
    .invoke('inspect')
    .catch(() => ({}))
  const facts = Object.entries(told).flatMap(([label, value]) => (value === undefined ? [] : [[label, String(value)]]))
  return facts.length > 0 ? (facts as unknown as DeviceFacts) : fallback()
}

function fallback(): DeviceFacts {
  return [
    ['运行环境', platformName(navigator)],
    ['详细信息', '当前系统未开放详细设备信息'],
  ]
}
