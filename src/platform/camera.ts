import { UnsupportedError } from '@/core/errors'

export interface Camera {
  readonly stream: MediaStream
  /** Fails when the camera has no torch. */
  setTorch(on: boolean): Promise<void>
  close(): void
}

/** Opens the camera that looks at the user or away from them; any other one when the device has no such camera. */
export async function openCamera(facing: 'user' | 'environment'): Promise<Camera> {
  if (!window.isSecureContext) throw new UnsupportedError('相机只能在 https 或本机地址下使用，请换用 https 地址打开')
  if (!navigator.mediaDevices) throw new UnsupportedError('当前应用版本尚未接入相机能力，请升级后重试')
  const stream = await start(facing)
  const [track] = stream.getVideoTracks()
  return {
    stream,
    async setTorch(on) {
      const torch: MediaTrackConstraintSet & { torch: boolean } = { torch: on }
      if (!track || !('torch' in track.getCapabilities())) throw new UnsupportedError('当前设备相机不支持闪光灯控制')
      await track.applyConstraints({ advanced: [torch] })
    },
    close: () => track?.stop(),
  }
}

async function start(facing: string): Promise<MediaStream> {
  try {
    return await navigator.mediaDevices.getUserMedia({
      audio: false,
      video: { facingMode: { ideal: facing }, width: { ideal: 1280 }, height: { ideal: 720 } },
    })
  } catch (error) {
    const name = error instanceof DOMException ? error.name : ''
    const words = error instanceof Error ? error.message : ''
    throw new UnsupportedError(
      failures[name] ?? (words ? `无法打开摄像头：${words}` : '无法打开摄像头，请检查应用权限设置'),
    )
  }
}

const failures: Record<string, string> = {
  NotAllowedError: '相机权限被拒绝，请在系统设置中允许后重试',
  NotFoundError: '当前设备没有可用摄像头',
  NotReadableError: '无法打开摄像头：它可能正被其他应用占用',
}
