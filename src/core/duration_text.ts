import { roundHalfAway } from './number_text'

/** "62:05": minutes are never folded into hours. */
export function durationText(seconds: number): string {
  const whole = roundHalfAway(seconds)
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}

/** "1:02.5" */
export function exactDurationText(seconds: number): string {
  const tenths = roundHalfAway(seconds * 10)
  return `${Math.floor(tenths / 600)}:${((tenths % 600) / 10).toFixed(1).padStart(4, '0')}`
}

/** "0:03.2" below ten seconds, "1:15" from there on. */
export function shortDurationText(seconds: number): string {
  return seconds < 10 ? exactDurationText(seconds) : durationText(seconds)
}

/** "01:30:09" */
export function clockText(seconds: number): string {
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60]
  return parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')
}
