import { UnsupportedError } from '@/core/errors'
import { within } from '@/core/within'

export interface Camera {
  readonly stream: MediaStream
  /** Fails when the camera has no torch. */
  setTorch(on: boolean): Promise<void>
  /** A still as large as the camera gives it. `shown` plays the stream: its picture is taken where there are no stills. */
  takePhoto(shown: HTMLVideoElement): Promise<Blob>
  close(): void
}

/** A camera that didn't open. The code is the browser's word for why, such as NotAllowedError. */
export class CameraError extends UnsupportedError {
  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message)
  }
}

type Size = readonly [width: number, height: number]

/** Large enough to look at, and quick. */
const smooth: Size = [1280, 720]
/** More than any camera has: it gives the most it can. */
export const largest: Size = [4096, 3072]

/** Opens the camera that looks at the user or away from them; any other one when the device has no such camera. */
export async function openCamera(facing: 'user' | 'environment', size = smooth): Promise<Camera> {
  if (!window.isSecureContext) throw new UnsupportedError('相机只能在 https 或本机地址下使用，请换用 https 地址打开')
  if (!navigator.mediaDevices) throw new UnsupportedError('当前应用版本尚未接入相机能力，请升级后重试')
  const stream = await start(facing, size)
  const [track] = stream.getVideoTracks()
  return {
    stream,
    async setTorch(on) {
      const torch: MediaTrackConstraintSet & { torch: boolean } = { torch: on }
      if (!track || !(await hasTorch(track))) throw new UnsupportedError('当前设备相机不支持闪光灯控制')
      await track.applyConstraints({ advanced: [torch] })
    },
    async takePhoto(shown) {
      if (!track || !('ImageCapture' in window)) return frameOf(shown)
      // Some phones promise stills and never take one.
      return within(5000, new ImageCapture(track).takePhoto()).catch(() => frameOf(shown))
    },
    close: () => track?.stop(),
  }
}

/** Phones tell of the flash only a moment after the camera has opened. */
async function hasTorch(track: MediaStreamTrack): Promise<boolean> {
  for (let tries = 0; tries < 10; tries++) {
    if ('torch' in track.getCapabilities()) return true
    await new Promise((next) => setTimeout(next, 100))
  }
  return false
}

async function start(facing: string, [width, height]: Size): Promise<MediaStream> {
  try {
    return await navigator.mediaDevices.getUserMedia({
      audio: false,
      video: { facingMode: { ideal: facing }, width: { ideal: width }, height: { ideal: height } },
    })
  } catch (error) {
    const { name, message: words } = error instanceof Error ? error : { name: '', message: '' }
    throw new CameraError(
      failures[name] ?? (words ? `无法打开摄像头：${words}` : '无法打开摄像头，请检查应用权限设置'),
      name,
    )
  }
}

const failures: Record<string, string> = {
  NotAllowedError: '相机权限被拒绝，请在系统设置中允许后重试',
  NotFoundError: '当前设备没有可用摄像头',
  // WebKit's word for it.
  OverconstrainedError: '当前设备没有可用摄像头',
  NotReadableError: '无法打开摄像头：它可能正被其他应用占用',
}

async function frameOf(shown: HTMLVideoElement): Promise<Blob> {
  const canvas = new OffscreenCanvas(shown.videoWidth, shown.videoHeight)
  canvas.getContext('2d')?.drawImage(shown, 0, 0)
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 })
}
