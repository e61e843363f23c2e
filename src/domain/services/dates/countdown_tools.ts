import { clockText } from '@/core/duration_text'
import { FormatError } from '@/core/errors'

const second = 1000
const minute = 60 * second
const hour = 60 * minute

export interface DurationParts {
  readonly hours: number
  readonly minutes: number
  readonly seconds: number
}

/** Milliseconds. */
export function fromParts({ hours, minutes, seconds }: DurationParts): number {
  if (hours < 0 || hours > 99) throw new FormatError('小时应在 0 到 99 之间')
  if (Math.min(minutes, seconds) < 0 || Math.max(minutes, seconds) > 59) {
    throw new FormatError('分钟和秒数应在 0 到 59 之间')
  }
  return hours * hour + minutes * minute + seconds * second
}

export function partsOf(duration: number): DurationParts {
  return {
    hours: Math.floor(duration / hour),
    minutes: Math.floor(duration / minute) % 60,
    seconds: Math.floor(duration / second) % 60,
  }
}

/** "01:30:09" */
export function format(duration: number): string {
  return clockText(Math.min(Math.max(duration, 0), 100 * hour - 1) / second)
}
