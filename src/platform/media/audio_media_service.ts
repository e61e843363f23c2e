import { UnsupportedError } from '@/core/errors'
import { isSurroundWav } from '@/domain/services/audio/wav_file'
import {
  type AudioConvertRequest,
  type MediaOperation,
  type MediaProcessResult,
  type MediaRequest,
  type MediaRun,
  mediaCapabilities,
  mediaExtension,
  mimeType,
  needsVideo,
} from '@/domain/services/media/media_model'
import { checkRequest, unsupported } from '@/domain/services/media/media_request'
import { audioService } from '@/platform/workers/audio/audio_worker'
import { processWithBrowserCodecs } from './browser_codecs/process'
import { readMediaInfo } from './media_reader'
import { processInCore } from './process_in_core'

export { mediaCapabilities as capabilities }

/** The one door to the media engine: every operation on a sound or a video. */
export async function process(request: MediaRequest, run: MediaRun = {}): Promise<MediaProcessResult> {
  checkRequest(request)
  const made = await processWithBrowserCodecs(request, run)
  if (made) return made
  const known = await knownToCore(request, run)
  const isConverted = known.file !== request.file
  return (isConverted && (await processWithBrowserCodecs(known, run))) || processInCore(known, run)
}

/** They copy the pictures, unless these are VP8, which only browsers play in an MP4 file. */
const copying: readonly MediaOperation[] = ['muteVideo', 'speedVideo', 'adjustVideoVolume', 'rotateVideo']

/** The core can't decode AV1, and encodes slowly: where the browser can, such clips are made H.264 first. */
async function knownToCore(request: MediaRequest, { signal }: MediaRun): Promise<MediaRequest> {
  const { operation } = request
  if (!needsVideo(operation) || operation === 'convertVideo') return request
  const known = async (file: File) => {
    const { video } = await readMediaInfo(file, signal)
    const isSlow = video?.codec === 'vp8' && copying.includes(operation)
    if (video?.codec !== 'av1' && !isSlow) return file
    const { width, height } = video
    const convert = { file, operation: 'convertVideo', outputFormat: 'mp4', arguments: { width, height } } as const
    const converted = await processWithBrowserCodecs(convert, { signal })
    if (!converted && isSlow) return file
    if (!converted) throw new UnsupportedError('这台设备无法解码 AV1 视频，请先用其他设备转换为 H.264')
    return new File([converted.bytes], file.name)
  }
  const { file, additional } = request
  return { ...request, file: await known(file), additional: additional && (await Promise.all(additional.map(known))) }
}

export async function convertAudio(
  { file, targetFormat, ...options }: AudioConvertRequest,
  run?: MediaRun,
): Promise<MediaProcessResult> {
  const [source, target] = [mediaExtension(file.name), targetFormat.toLowerCase()]
  if (source === 'wav' && target === 'wav' && !(await isSurroundWav(file))) return convertWav(file, options, run)
  const { acceptsAudio, audioOutputFormats } = mediaCapabilities
  if (!acceptsAudio(source) || !audioOutputFormats.includes(target)) throw unsupported(`${source} 转 ${target}`)
  return process({ file, operation: 'convertAudio', outputFormat: target, arguments: options }, run)
}

/** A video's sound as a 16-bit WAV file; by the core where the browser can't decode it. */
export async function extractAudio(file: File, run: MediaRun = {}): Promise<MediaProcessResult> {
  const request = { file, operation: 'extractAudio', outputFormat: 'wav' } as const
  checkRequest(request)
  const { signal, report = () => {} } = run
  const { audio, durationSeconds } = await readMediaInfo(file, signal)
  if (!audio) throw new Error('这段视频没有声音')
  const whole = { value: 0, secondary: durationSeconds, durationSeconds }
  const made = await audioService.run('editDecoded', [file, 'trim', whole, report], signal)
  return made ? { ...made, extension: 'wav', mimeType: mimeType('wav') } : process(request, run)
}

/** Without the core. */
async function convertWav(
  file: File,
  options: Pick<AudioConvertRequest, 'sampleRate' | 'channels' | 'bitDepth'>,
  { signal }: MediaRun = {},
): Promise<MediaProcessResult> {
  const { bytes, durationSeconds } = await audioService.run('convert', [file, options], signal)
  return { bytes, extension: 'wav', mimeType: mimeType('wav'), durationSeconds }
}
