import type { MediaArguments, MediaOperation, MediaRun } from '@/domain/services/media/media_model'
import * as AudioMediaService from '@/platform/media/audio_media_service'
import { audioService } from '@/platform/workers/audio/audio_worker'
import type { MadeSound } from './audio_tool'
import type { PickedSound } from './use_sound'

interface SoundEdit {
  readonly engine: readonly [MediaOperation, MediaArguments]
  /** The same for plain WAV files, done in a moment without the media engine. */
  readonly local?: readonly [operation: 'trim' | 'adjustVolume' | 'fade', value: number, secondary?: number]
}

/** Gives a 16-bit WAV file. */
export async function editSound(
  { file, isPlainWav }: PickedSound,
  { engine, local }: SoundEdit,
  run: MediaRun,
): Promise<MadeSound> {
  if (isPlainWav && local) {
    const [name, value, secondary = 0] = local
    const { bytes, ...facts } = await audioService.run(name, [file, { value, secondary }], run.signal)
    return { ...facts, bytes: new Blob([bytes], { type: 'audio/wav' }), extension: 'wav', mimeType: 'audio/wav' }
  }
  const [operation, settings] = engine
  return AudioMediaService.process({ file, operation, outputFormat: 'wav', arguments: settings }, run)
}

export function trimSound(sound: PickedSound, start: number, end: number, run: MediaRun): Promise<MadeSound> {
  const engine = ['trimAudio', { startSeconds: start, endSeconds: end }] as const
  return editSound(sound, { engine, local: ['trim', start, end] }, run)
}
