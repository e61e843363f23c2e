import { dateTimeText, parseDateTime } from '@/core/dates'
import { plainObjectsIn } from '@/core/plain_object'

export interface CoinFlip {
  /** Heads. */
  readonly front: boolean
  /** "2026-12-30T08:30:00.000" in local time. */
  readonly time: string
}

/** The newest first. */
export type CoinFlips = readonly CoinFlip[]

export const mostFlips = 30

/** Throws when it is no list; what isn't a flip in it is left out. */
export function decode(text: string): CoinFlips {
  const stored: unknown = JSON.parse(text)
  if (!Array.isArray(stored)) throw new Error('not a list')
  return plainObjectsIn(stored)
    .slice(0, mostFlips)
    .map(({ front, time }) => ({
      front: front === true,
      time: typeof time === 'string' && parseDateTime(time) ? time : dateTimeText(new Date()),
    }))
}

export function put(flips: CoinFlips, flip: CoinFlip): CoinFlips {
  return [flip, ...flips].slice(0, mostFlips)
}

export interface CoinCounts {
  readonly front: number
  readonly back: number
  /** In whole percent. */
  readonly frontShare: number
}

export function count(flips: CoinFlips): CoinCounts {
  const front = flips.filter((flip) => flip.front).length
  return {
    front,
    back: flips.length - front,
    frontShare: flips.length > 0 ? Math.round((front * 100) / flips.length) : 0,
  }
}

/** "08:30:00" */
export function timeOfDay({ time }: CoinFlip): string {
  return dateTimeText(parseDateTime(time) ?? new Date(Number.NaN)).slice(11, 19)
}
