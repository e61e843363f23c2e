import { UnsupportedError } from '@/core/errors'
import { hostChannel } from './host/host_channel'
import type { RecordingSettings } from './host/screen_recorder_channel'

export interface ScreenRecordingResult {
  readonly bytes: Blob
  readonly mimeType: string
  readonly extension: string
  readonly durationSeconds: number
}

export interface ScreenRecording {
  readonly startedAt: number
  /** When the user ends it outside the page, or its window closes. */
  readonly ended: Promise<void>
  stop(): Promise<ScreenRecordingResult>
  /** Ends the recording and drops it, unless it was stopped before. */
  dispose(): void
}

/** Browsers on phones can't. */
export function isSupported(): boolean {
  return 'VideoEncoder' in globalThis && navigator.mediaDevices?.getDisplayMedia !== undefined
}

export function limitation(): string {
  if (isSupported()) return '录制经系统屏幕采集完成并输出 MP4；开始前会弹出系统录制确认'
  return '手机浏览器不能录制屏幕，请使用系统自带的录屏；在电脑的浏览器中打开本页即可录制'
}

const recorder = hostChannel('tesselpack/screen_recorder')

/** Ends when the recording has begun; undefined when the user turned away. */
export async function start(settings: RecordingSettings): Promise<ScreenRecording | undefined> {
  if (!isSupported()) throw new UnsupportedError(limitation())
  const running = await recorder.invoke('start', settings)
  if (!running) return undefined
  const { finish, cancel, ended } = running
  const startedAt = Date.now()
  let stopped = false
  return {
    startedAt,
    ended,
    dispose() {
      if (!stopped) cancel()
    },
    async stop() {
      stopped = true
      const durationSeconds = (Date.now() - startedAt) / 1000
      return { bytes: await finish(), mimeType: 'video/mp4', extension: 'mp4', durationSeconds }
    },
  }
}
