export { clockText, durationText, exactDurationText as timeText } from '@/core/duration_text'

/** "488 KB", "4.77 MB" */
export function sizeText(bytes: number): string {
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(0)} KB` : `${(bytes / 1024 ** 2).toFixed(2)} MB`
}
