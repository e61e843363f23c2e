import { exactDurationText } from '@/core/duration_text'
import type { VideoMetadata } from '../media/media_model'

export { clockText, durationText, exactDurationText as timeText } from '@/core/duration_text'

/** "488 KB", "4.77 MB" */
export function sizeText(bytes: number): string {
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(0)} KB` : `${(bytes / 1024 ** 2).toFixed(2)} MB`
}

/** Said of a clip that isn't all there. */
export function brokenOffText({ durationSeconds, statedSeconds }: VideoMetadata): string | undefined {
  if (statedSeconds === undefined) return undefined
  const whole = Number.isFinite(statedSeconds) ? `${exactDurationText(statedSeconds)} 中` : ''
  return `文件不完整：${whole}只有前 ${exactDurationText(durationSeconds)} 能读取`
}
