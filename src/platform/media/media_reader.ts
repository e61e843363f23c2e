import type { MediaRun, VideoFrameResult } from '@/domain/services/media/media_model'
import { nextTask } from '@/platform/next_task'
import { codecsService } from './browser_codecs/codecs_worker'
import type { MediaInfo } from './browser_codecs/read_info'
import type { PictureOptions } from './browser_codecs/read_pictures'
import type { SoundPiece } from './browser_codecs/read_samples'
import { compiledCore } from './compiled_core'
import { ffmpegService } from './ffmpeg_worker'
import { needsCore } from './needs_core'

export type { MediaInfo } from './browser_codecs/read_info'

/**
 * Reads clips and sound files with what the browser has: a clip of any size answers within a second, and the media core
 * isn't loaded. Files that are none, or damaged, are refused with a sentence.
 */
export async function readMediaInfo(file: Blob, signal?: AbortSignal): Promise<MediaInfo> {
  if (await needsCore(file)) {
    const named = file instanceof File ? file : new File([file], '')
    return ffmpegService.run('readInfo', [await compiledCore(), named], signal)
  }
  return codecsService.run('readInfo', [file], signal)
}

/**
 * The pictures seen at these seconds, upright and in the order asked for; at the very end it is the last one. Undefined:
 * this browser can't decode the clip, and the media core has to.
 */
export async function readPictures(
  file: Blob,
  positions: readonly number[],
  { signal, report, width }: PictureOptions & MediaRun = {},
): Promise<VideoFrameResult[] | undefined> {
  if (await needsCore(file)) return undefined
  return codecsService.run('readPictures', [file, positions, { width }, report], signal)
}

const mostSamplesAtOnce = 150_000_000
const mostBytesAtOnce = 512 * 1024 * 1024

/**
 * For browsers without a decoder for pieces: decodes a file's whole sound at once. False: this browser can't, no piece was
 * given, and the media core has to convert the file first.
 */
export async function decodeWhole(
  file: Blob,
  onPiece: (piece: SoundPiece) => void,
  signal?: AbortSignal,
): Promise<boolean> {
  const { audio, durationSeconds } = await readMediaInfo(file, signal)
  if (!audio) return false
  const { channels, sampleRate } = audio
  if (file.size > mostBytesAtOnce || channels * sampleRate * durationSeconds > mostSamplesAtOnce) return false
  const data = await file.arrayBuffer()
  // At the file's own rate nothing is resampled.
  const sound = await new OfflineAudioContext(channels, 1, sampleRate).decodeAudioData(data).catch(() => undefined)
  // Pauses are closed up.
  if (!sound || sound.duration < durationSeconds - 0.2) return false
  for (let from = 0; from < sound.length; from += sampleRate) {
    signal?.throwIfAborted()
    const planes = Array.from({ length: sound.numberOfChannels }, (_, channel) => sound.getChannelData(channel))
    onPiece({ sampleRate, channels: planes.map((plane) => plane.subarray(from, from + sampleRate)) })
    await nextTask()
  }
  return true
}
