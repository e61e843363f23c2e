import { FormatError } from '@/core/errors'
import { type SoundLevels, soundMeter } from '@/domain/services/audio/sound_levels'
import type { MediaRun } from '@/domain/services/media/media_model'
import * as AudioMediaService from './audio_media_service'
import { interleaved } from './interleaved'
import { readMediaInfo, readSamples, type SoundPiece } from './media_reader'

/** Measures a file's whole sound, piece by piece as it is decoded: long files need no more memory than short ones. */
export async function measureSound(
  file: File,
  waveformPoints: number,
  { signal, report }: MediaRun = {},
): Promise<SoundLevels> {
  const { durationSeconds } = await readMediaInfo(file, signal)
  let meter: ReturnType<typeof soundMeter> | undefined
  let channels = 0
  let seconds = 0
  const measure = (piece: SoundPiece) => {
    channels ||= piece.channels.length
    meter ??= soundMeter(
      { sampleRate: piece.sampleRate, channels, frames: Math.max(1, Math.round(durationSeconds * piece.sampleRate)) },
      waveformPoints,
    )
    meter.add(interleaved(piece, channels))
    seconds += (piece.channels[0]?.length ?? 0) / piece.sampleRate
    report?.(Math.min(seconds / durationSeconds, 1))
  }
  if (!(await readSamples(file, measure, signal))) {
    const wav = { file, targetFormat: 'wav', sampleRate: 44_100, channels: 2, bitDepth: 16 }
    const { bytes } = await AudioMediaService.convertAudio(wav, { signal })
    await readSamples(bytes, measure, signal)
  }
  if (!meter) throw new FormatError('文件里没有声音')
  return meter.levels()
}
