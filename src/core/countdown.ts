import { FormatError } from './errors'

/** How much of the whole is left, from 0 to 1. */
export function progress(remaining: number, total: number): number {
  return total > 0 ? Math.min(Math.max(remaining / total, 0), 1) : 0
}

/** Times are in milliseconds. */
export interface Countdown {
  readonly status: 'idle' | 'running' | 'paused' | 'completed'
  readonly total: number
  readonly remaining: number
  /** When a running one reaches zero. The clock goes on while the phone sleeps, timers don't. */
  readonly endTime?: number
}

export function ofDuration(total: number): Countdown {
  return { status: 'idle', total, remaining: total }
}

/** Goes on with a paused one, and begins any other anew. */
export function start({ status, total, remaining }: Countdown, now: number): Countdown {
  const left = status === 'paused' ? remaining : total
  if (left <= 0) throw new FormatError('请先设置一个大于 0 秒的时长')
  return { status: 'running', total, remaining: left, endTime: now + left }
}

/** The same countdown at a later moment. Never is more left than before: whoever sets the clock back doesn't wait a day. */
export function at(countdown: Countdown, now: number): Countdown {
  const { total, endTime } = countdown
  if (endTime === undefined) return countdown
  const remaining = Math.min(endTime - now, countdown.remaining)
  return remaining > 0
    ? { ...countdown, remaining, endTime: now + remaining }
    : { status: 'completed', total, remaining: 0 }
}

export function pause(countdown: Countdown, now: number): Countdown {
  const { total, remaining } = at(countdown, now)
  return { status: 'paused', total, remaining }
}
