import { hostChannel } from './host/host_channel'

const torch = hostChannel('tesselpack/torch')

/** Whether the device seems to have a camera flash that can shine on. */
export function isAvailable(): Promise<boolean> {
  return torch.invoke('isAvailable').catch(() => false)
}

/** Ends when the flash is switched; fails with the device's reason. */
export function setTorch(enabled: boolean): Promise<void> {
  return torch.invoke('setTorch', { enabled })
}
