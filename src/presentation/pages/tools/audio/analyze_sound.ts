import type { AudioAnalysis, AudioMetadata } from '@/domain/services/audio/audio_analysis_tools'
import type { MediaRun } from '@/domain/services/media/media_model'
import { measureSound } from '@/platform/media/measure_sound'
import { readMediaInfo } from '@/platform/media/media_reader'
import { audioService } from '@/platform/workers/audio/audio_worker'
import type { PickedSound } from './use_sound'

/** What the file itself is: nothing is converted for it, and only its beginning is read. */
export async function inspectSound({ file }: PickedSound, signal?: AbortSignal): Promise<AudioMetadata> {
  const { container, audio, durationSeconds, byteLength, ...whole } = await readMediaInfo(file, signal)
  const { codec = '', sampleRate = 0, channels = 0, bitRate = whole.bitRate } = audio ?? {}
  const bitDepth = /^pcm-[suf](\d+)/.exec(codec)?.[1]
  return {
    format: container,
    codec: codecName(codec, sampleRate),
    durationSeconds,
    sampleRate,
    channels,
    bitRate: Math.round(bitDepth ? sampleRate * channels * Number(bitDepth) : bitRate),
    bitDepth: bitDepth ? Number(bitDepth) : undefined,
    byteLength,
  }
}

function codecName(codec: string, sampleRate: number): string {
  if (codec.startsWith('pcm-f')) return 'IEEE Float PCM'
  if (codec.startsWith('pcm-')) return 'PCM'
  // The later versions are those for low rates.
  if (codec === 'mp3') return sampleRate >= 32_000 ? 'MPEG-1 Layer III' : 'MPEG-2/2.5 Layer III'
  return codec
}

/** The levels of the whole sound, and the loudest sample of each of its `waveformPoints` stretches. */
export async function analyzeSound(sound: PickedSound, waveformPoints: number, run: MediaRun): Promise<AudioAnalysis> {
  const { file, isPlainWav } = sound
  if (isPlainWav) return audioService.run('analyzeWav', [file, waveformPoints], run.signal)
  const metadata = await inspectSound(sound, run.signal)
  return { metadata, ...(await measureSound(file, waveformPoints, run)) }
}
