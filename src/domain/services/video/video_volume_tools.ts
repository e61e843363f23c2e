import { FormatError } from '@/core/errors'

/** By how much a gain multiplies what one hears. */
export function linearGain(gainDb: number): number {
  if (!(gainDb >= -24 && gainDb <= 12)) throw new FormatError('视频音量增益必须在 -24 dB 到 +12 dB 之间')
  return 10 ** (gainDb / 20)
}
