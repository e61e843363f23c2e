import { FormatError } from '@/core/errors'
import { type SoundLevels, soundMeter } from '@/domain/services/audio/sound_levels'
import type { SoundPiece } from './browser_codecs/read_samples'
import { interleaved } from './interleaved'

/** Measures a sound that comes in decoded pieces: long ones need no more memory than short ones. */
export function pieceMeter(durationSeconds: number, waveformPoints: number, report?: (done: number) => void) {
  let meter: ReturnType<typeof soundMeter> | undefined
  let channels = 0
  let seconds = 0
  return {
    add(piece: SoundPiece): void {
      const { sampleRate } = piece
      channels ||= piece.channels.length
      const frames = Math.max(1, Math.round(durationSeconds * sampleRate))
      meter ??= soundMeter({ sampleRate, channels, frames }, waveformPoints)
      meter.add(interleaved(piece, channels))
      seconds += (piece.channels[0]?.length ?? 0) / sampleRate
      report?.(Math.min(seconds / durationSeconds, 1))
    },

    levels(): SoundLevels {
      if (!meter) throw new FormatError('文件里没有声音')
      return meter.levels()
    },
  }
}
