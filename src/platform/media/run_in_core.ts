import { isBrokenOff } from '@/domain/services/media/broken_off'
import { type MediaRequest, mediaExtension } from '@/domain/services/media/media_model'
import { openPicture } from '@/platform/images/open_picture'
import { writePicture } from '@/platform/images/write_picture'
import type { MediaInfo } from './browser_codecs/read_info'
import { AndroidFfmpegRunner, inOurWords } from './ffmpeg_runner'
import { openCore } from './open_core'
import { runMediaTask, takePictures } from './run_media_task'

export async function runInCore(code: WebAssembly.Module, request: MediaRequest, report: (done: number) => void) {
  const auxiliary = request.auxiliary && (await plainPicture(request.auxiliary))
  const core = await openCore(code)
  return inOurWords(() => runMediaTask(core, { ...request, auxiliary }, report))
}

/** The same as the browser's reader tells, of containers that it doesn't know. */
export async function readInfoInCore(code: WebAssembly.Module, file: File): Promise<MediaInfo> {
  const runner = new AndroidFfmpegRunner(await openCore(code))
  const [path = ''] = runner.mount([file])
  const { format, byteLength, width, height, codec, frameRate, ...sound } = runner.probe(path, file.size)
  const stated = sound.durationSeconds
  const brokenOff = await isBrokenOff(file)
  const durationSeconds =
    brokenOff || sound.isLengthGuessed || stated === 0 ? runner.countSeconds(path, stated === 0 && width === 0) : stated
  const { audioCodec, sampleRate, channels, audioBitRate } = sound
  return {
    format,
    container: (mediaExtension(file.name) || format).toUpperCase(),
    durationSeconds,
    // Without their end, some only guess how long they are.
    ...(brokenOff && { statedSeconds: stated > 1.1 * durationSeconds ? stated : Number.POSITIVE_INFINITY }),
    byteLength,
    bitRate: durationSeconds > 0 ? Math.round((byteLength * 8) / durationSeconds) : 0,
    ...(width > 0 && { video: { codec, width, height, frameRate } }),
    ...(sound.hasAudio && {
      audio: { codec: audioCodec, sampleRate, channels, ...(audioBitRate > 0 && { bitRate: audioBitRate }) },
    }),
  }
}

export async function captureInCore(
  code: WebAssembly.Module,
  file: File,
  positions: readonly number[],
  width: number | undefined,
  report: (done: number) => void,
) {
  const core = await openCore(code)
  return inOurWords(() => takePictures(core, file, positions, width, report))
}

/** The core reads few kinds of picture, knows nothing of their orientation and fails on large ones. */
async function plainPicture(file: File): Promise<File> {
  const { bitmap } = await openPicture(file, { maxSide: 1920 })
  const { bytes } = await writePicture(bitmap, 'image/png')
  return new File([bytes], 'mark.png')
}
