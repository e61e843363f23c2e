import type { FfmpegCore } from '@ffmpeg/core'
import { FormatError } from '@/core/errors'
import { plainHeaderOf } from '@/domain/services/audio/wav_codec'
import {
  expectedSeconds,
  type FfmpegTask,
  ffmpegCommand,
  lastPictureCommand,
  picturesCommand,
} from '@/domain/services/media/ffmpeg_command'
import {
  type MediaOperation,
  type MediaRequest,
  type MediaSource,
  mimeType,
  needsVideo,
} from '@/domain/services/media/media_model'
import { AndroidFfmpegRunner, nothingMade } from './ffmpeg_runner'
import { reverseClip } from './reverse_clip'
import { takenOutput } from './taken_output'

/** Does one request in a fresh core. */
export function runMediaTask(
  core: FfmpegCore,
  { file, auxiliary, additional = [], ...request }: MediaRequest,
  report: (done: number) => void,
): { bytes: Blob; durationSeconds?: number } {
  const runner = new AndroidFfmpegRunner(core)
  const inputs = [file, ...additional]
  const paths = runner.mount(auxiliary ? [...inputs, auxiliary] : inputs)
  const [main, ...others] = inputs.map((input, at) => probed(runner, request.operation, input, paths[at]))
  if (!main) throw new Error('an operation needs a file')

  const output = `/out.${request.outputFormat}`
  const task: FfmpegTask = { ...request, sources: [main, ...others], picture: paths[inputs.length], output }
  const seconds = expectedSeconds(task)
  const tell = (written: number) => report(seconds > 0 ? Math.min(1, Math.max(0, written / seconds)) : 0)
  const blobOf = (...parts: BlobPart[]) => new Blob(parts, { type: mimeType(request.outputFormat) })
  if (request.operation === 'screenshotVideo') return { bytes: blobOf(takePicture(runner, task)) }

  if (!hasPicture(request.outputFormat)) {
    const taken = takenOutput(core, output)
    runner.execute(ffmpegCommand(task), tell)
    if (taken.size() === 0) throw new Error(nothingMade)
    if (request.outputFormat !== 'wav') return { bytes: blobOf(taken.content()) }
    const { header, dataAt, durationSeconds } = plainHeaderOf(taken.beginning(), taken.size())
    if (durationSeconds === 0) throw new FormatError('文件里没有声音')
    return { bytes: blobOf(header, taken.content(dataAt)), durationSeconds }
  }
  if (task.operation === 'reverseVideo') reverseClip(runner, task, tell)
  else {
    const sources = [{ ...main, pictureEnd: runner.pictureEnd(main) }, ...others] as const
    runner.execute(ffmpegCommand({ ...task, sources }), tell)
  }
  if (request.outputFormat === 'mp4' && runner.probe(output, 0).width === 0) throw new Error(nothingMade)
  return { bytes: blobOf(made(runner, output)) }
}

const hasPicture = (format: string) => ['mp4', 'gif'].includes(format)

/** Several pictures of one clip, as PNG files, no wider than asked for. */
export function takePictures(
  core: FfmpegCore,
  file: File,
  positions: readonly number[],
  width?: number,
  report: (done: number) => void = () => {},
): Uint8Array<ArrayBuffer>[] {
  const runner = new AndroidFfmpegRunner(core)
  const source = probed(runner, 'screenshotVideo', file, runner.mount([file])[0])
  const task: FfmpegTask = {
    ...{ operation: 'screenshotVideo', sources: [source], outputFormat: 'png', output: '/out.png' },
    arguments: { width },
  }
  const seconds = (positions.at(-1) ?? 0) - (positions[0] ?? 0)
  // Each run looks for its place anew, and a core doesn't stand many.
  if (positions.length > mostRuns || (seconds > 0 && seconds < 2 * positions.length)) {
    runner.execute(picturesCommand(task, positions), (written) => report(Math.min(1, written / seconds)))
  }
  return positions.map((positionSeconds, at) => {
    const picture = runner.read(`/picture${at + 1}.png`)
    if (picture.length > 0) return picture
    const alone = takePicture(runner, { ...task, arguments: { width, positionSeconds } })
    report((at + 1) / positions.length)
    return alone
  })
}

const mostRuns = 24

function takePicture(runner: AndroidFfmpegRunner, task: FfmpegTask): Uint8Array<ArrayBuffer> {
  runner.execute(ffmpegCommand(task))
  if (!runner.has(task.output)) runner.execute(lastPictureCommand(task))
  return made(runner, task.output)
}

function made(runner: AndroidFfmpegRunner, path: string): Uint8Array<ArrayBuffer> {
  const bytes = runner.read(path)
  if (bytes.length === 0) throw new Error(nothingMade)
  return bytes
}

function probed(runner: AndroidFfmpegRunner, operation: MediaOperation, { name, size }: File, path = ''): MediaSource {
  const source = runner.probe(path, size)
  const isSound = !needsVideo(operation) || operation === 'extractAudio'
  if (!isSound && source.width === 0) throw new FormatError('媒体文件没有视频轨道')
  if (isSound && !source.hasAudio) throw new Error(`${name} 没有声音`)
  const isHeard = !silentOperations.includes(operation)
  return isHeard && source.audioCodec?.startsWith('amr') ? withWholeVoice(runner, source) : source
}

const silentOperations: readonly MediaOperation[] = ['screenshotVideo', 'videoToGif', 'muteVideo']

/**
 * Phones put several frames of a voice into one packet, of which FFmpeg decodes the first alone. In a plain AMR file, and
 * in a film that is made with it, each has its own.
 */
function withWholeVoice(runner: AndroidFfmpegRunner, source: MediaSource): MediaSource {
  const voice = `${source.path.replace('/in/', '/voice')}.amr`
  runner.execute(['-i', source.path, '-map', '0:a:0', '-c', 'copy', '-f', 'amr', voice])
  if (source.width === 0) return { ...source, path: voice }
  const film = `${voice}.mov`
  runner.execute(['-i', source.path, '-i', voice, '-map', '0:v:0', '-map', '1:a:0', '-c', 'copy', film])
  return { ...source, path: film }
}
