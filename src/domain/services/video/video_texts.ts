import { roundHalfAway } from '@/core/number_text'

/** "1:02.5": minutes are never folded into hours. */
export function timeText(seconds: number): string {
  const tenths = roundHalfAway(seconds * 10)
  return `${Math.floor(tenths / 600)}:${((tenths % 600) / 10).toFixed(1).padStart(4, '0')}`
}

/** "62:05" */
export function durationText(seconds: number): string {
  const whole = roundHalfAway(seconds)
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}

/** "488 KB", "4.77 MB" */
export function sizeText(bytes: number): string {
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(0)} KB` : `${(bytes / 1024 ** 2).toFixed(2)} MB`
}
