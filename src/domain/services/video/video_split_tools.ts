import { FormatError } from '@/core/errors'

export interface VideoSegmentPlan {
  /** Counted from 1. */
  readonly index: number
  readonly startSeconds: number
  readonly endSeconds: number
}

const shortest = 0.2
const most = 8
/** Of a clip that isn't longer than so many of them. */
const longest = 60
const halfMinute = 30

/** How long the pieces of a clip may be, in seconds, and are at first. Those of a lecture are chosen in half minutes. */
export function pieceLengths(duration: number) {
  if (!(duration > most * longest)) {
    const within = (seconds: number) => Math.min(longest, Math.max(1, seconds))
    return { start: within(duration / 3), min: 1, max: within(duration), step: 1 }
  }
  const pieces = (count: number) => halfMinute * Math.ceil(duration / count / halfMinute)
  return { start: pieces(3), min: pieces(most), max: pieces(2), step: halfMinute }
}

/** Cuts a clip into pieces of one length; the last has the rest. */
export function plan(duration: number, segmentSeconds: number): VideoSegmentPlan[] {
  if (!(duration > 0 && duration < Infinity)) throw new FormatError('视频时长必须大于 0 秒')
  if (!(segmentSeconds >= shortest && segmentSeconds < Infinity)) throw new FormatError('每段时长至少为 0.2 秒')
  const count = countSegments(duration, segmentSeconds)
  if (count < 2) throw new FormatError('分段时长需小于原视频时长')
  if (count > most) throw new FormatError('单次最多生成 8 段，请增大每段时长')
  return Array.from({ length: count }, (_, at) => ({
    index: at + 1,
    startSeconds: at * segmentSeconds,
    endSeconds: at + 1 === count ? duration : (at + 1) * segmentSeconds,
  }))
}

/** A rest that is too short for a clip of its own belongs to the piece before. */
export function countSegments(duration: number, segmentSeconds: number): number {
  return duration > 0 ? Math.max(1, Math.floor((duration - shortest) / segmentSeconds) + 1) : 0
}
