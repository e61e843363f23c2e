import { FormatError } from '@/core/errors'
import { faded, louder, type SoundChange } from '@/domain/services/audio/sound_changes'
import { readSamples, type SoundPiece } from './browser_codecs/read_samples'
import { growingWav } from './growing_wav'
import { interleaved } from './interleaved'

export type LocalEdit = 'trim' | 'adjustVolume' | 'fade'

interface EditSettings {
  /** As for the operation of this name on WAV files. */
  readonly value: number
  readonly secondary: number
  readonly durationSeconds: number
}

/**
 * Edits any sound that the browser decodes, while it is decoded, into a 16-bit WAV file: long ones too need little memory.
 * Undefined: this browser can't decode it.
 */
export async function editDecoded(
  file: Blob,
  edit: LocalEdit,
  { value, secondary, durationSeconds }: EditSettings,
  report: (done: number) => void,
) {
  let format: { sampleRate: number; channels: number; frames: number } | undefined
  let wav: ReturnType<typeof growingWav> | undefined
  let change: SoundChange | undefined
  let first = 0

  const write = (piece: SoundPiece) => {
    if (!format) {
      const { sampleRate } = piece
      format = { sampleRate, channels: piece.channels.length, frames: Math.round(durationSeconds * sampleRate) }
      wav = growingWav(format)
      if (edit === 'adjustVolume') change = louder(value)
      if (edit === 'fade') change = faded(format, value, secondary)
    }
    const { sampleRate, channels, frames } = format
    const whole = interleaved(piece, channels)
    const [start, end] = edit === 'trim' ? [value, secondary].map((seconds) => seconds * sampleRate - first) : []
    const block = whole.subarray(
      Math.max(0, Math.floor(start ?? 0)) * channels,
      Math.max(0, Math.ceil(end ?? Number.POSITIVE_INFINITY)) * channels,
    )
    change?.(block, first)
    wav?.add(block)
    first += whole.length / channels
    report(Math.min(first / frames, 1))
  }

  if (!(await readSamples(file, write))) return undefined
  if (!wav) throw new FormatError('文件里没有声音')
  return wav.finish()
}
