import { FormatError } from '@/core/errors'

export interface VideoSpeedPlan {
  readonly rate: number
  readonly outputDurationSeconds: number
}

export function plan(duration: number, rate: number): VideoSpeedPlan {
  if (!(duration > 0)) throw new FormatError('源视频时长无效')
  if (!(rate >= 0.5 && rate <= 2)) throw new FormatError('视频速度必须在 0.5x 到 2x 之间')
  return { rate, outputDurationSeconds: duration / rate }
}
