import { type PackedForm, smallerForm } from '@/domain/services/audio/smaller_sound'
import { isSurroundWav } from '@/domain/services/audio/wav_file'
import type {
  AudioConvertRequest,
  MediaArguments,
  MediaOperation,
  MediaProcessResult,
  MediaRequest,
  MediaRun,
} from '@/domain/services/media/media_model'
import * as AudioMediaService from '@/platform/media/audio_media_service'
import type { LocalEdit } from '@/platform/media/edit_decoded'
import { measureSound } from '@/platform/media/measure_sound'
import { readMediaInfo } from '@/platform/media/media_reader'
import { audioService } from '@/platform/workers/audio/audio_worker'
import type { MadeSound } from './audio_tool'
import type { PickedSound } from './use_sound'

interface SoundEdit {
  readonly engine: readonly [MediaOperation, MediaArguments]
  /** The same without the media engine's core, which is large and slow. */
  readonly local?: readonly [operation: LocalEdit, value: number, secondary?: number]
}

const wav = { extension: 'wav', mimeType: 'audio/wav' }

/** Gives a 16-bit WAV file. */
export async function editSound(
  { file, durationSeconds, isPlainWav }: PickedSound,
  { engine, local }: SoundEdit,
  { signal, report = () => {} }: MediaRun,
): Promise<MadeSound> {
  if (local) {
    const [name, value, secondary = 0] = local
    const settings = { value, secondary }
    const made = isPlainWav
      ? await audioService.run(name, [file, settings], signal)
      : await audioService.run('editDecoded', [file, name, { ...settings, durationSeconds }, report], signal)
    if (made) return { ...made, ...wav }
  }
  const [operation, settings] = engine
  return makeInCore({ file, operation, outputFormat: 'wav', arguments: settings }, { signal, report })
}

/** For browsers that don't decode the sound. The core doesn't tell how loud its work is. */
async function makeInCore(request: MediaRequest, run: MediaRun): Promise<MadeSound> {
  const made = await AudioMediaService.process(request, run)
  const { peakDbfs } = await measureSound(new File([made.bytes], 'sound.wav'), 1, { signal: run.signal })
  return { ...made, peak: 10 ** (peakDbfs / 20) }
}

export function trimSound(sound: PickedSound, start: number, end: number, run: MediaRun): Promise<MadeSound> {
  const engine = ['trimAudio', { startSeconds: start, endSeconds: end }] as const
  return editSound(sound, { engine, local: ['trim', start, end] }, run)
}

/** Only common kinds of WAV become other WAV files without the media engine. */
export function convertSound(
  { file, isPlainWav }: PickedSound,
  { targetFormat, ...form }: Omit<AudioConvertRequest, 'file'>,
  run: MediaRun,
): Promise<MediaProcessResult> {
  if (isPlainWav) return AudioMediaService.convertAudio({ file, targetFormat, ...form }, run)
  const request = { file, operation: 'convertAudio', outputFormat: targetFormat, arguments: form } as const
  return AudioMediaService.process(request, run)
}

/** Makes a packed sound smaller, as an MP3. Undefined: it can't get smaller. */
export async function packSound(
  { file, packed }: PickedSound,
  wanted: PackedForm,
  run: MediaRun,
): Promise<MediaProcessResult | undefined> {
  const form = packed && smallerForm(wanted, packed.bitRate, packed.channels)
  if (!form) return undefined
  return AudioMediaService.process({ file, operation: 'convertAudio', outputFormat: 'mp3', arguments: form }, run)
}

/** One after the other, in the form of the first. */
export async function mergeSounds(sounds: readonly PickedSound[], run: Required<MediaRun>): Promise<MadeSound> {
  const [file, ...additional] = sounds.map((sound) => sound.file)
  if (!file) throw new Error('nothing to merge')
  const seconds = sounds.reduce((sum, { durationSeconds }) => sum + durationSeconds, 0)
  const made = await audioService.run('mergeDecoded', [[file, ...additional], seconds, run.report], run.signal)
  if (made) return { ...made, ...wav }
  return makeInCore({ file, additional, operation: 'mergeAudio', outputFormat: 'wav' }, run)
}

export interface SeparatedSound {
  readonly center: Blob
  readonly side: Blob
  readonly durationSeconds: number
}

/** What both channels share, and what differs between them, each as a WAV file. */
export async function separateSound(
  { file, durationSeconds, isPlainWav }: PickedSound,
  { signal, report = () => {} }: MediaRun,
): Promise<SeparatedSound> {
  if (isPlainWav && !(await isSurroundWav(file))) return audioService.run('separateCenterAndSide', [file], signal)
  const separate = (sound: Blob) => audioService.run('separateDecoded', [sound, durationSeconds, report], signal)
  const made = await separate(file)
  if (made) return made
  const { audio } = await readMediaInfo(file, signal)
  const form = { sampleRate: 44_100, channels: Math.min(2, audio?.channels ?? 2) }
  const request = { file, operation: 'convertAudio', outputFormat: 'wav', arguments: form } as const
  const separated = await separate((await AudioMediaService.process(request, { signal, report })).bytes)
  if (!separated) throw new Error('a WAV file needs no decoder')
  return separated
}
