import { commandOf, encodedSound, type FfmpegTask, ffmpegCommand } from '@/domain/services/media/ffmpeg_command'
import type { MediaSource } from '@/domain/services/media/media_model'
import type { AndroidFfmpegRunner } from './ffmpeg_runner'

/** FFmpeg keeps every picture that it turns around in memory: this many pixels at once are sure to fit. */
const usualPixels = 200_000_000

/** Reverses a clip in pieces and joins them backwards. False: it is short enough for one go. */
export function reverseLongClip(
  runner: AndroidFfmpegRunner,
  task: FfmpegTask,
  onTime: (seconds: number) => void,
  mostPixels = usualPixels,
): boolean {
  const [source] = task.sources
  const pieces = piecesOf(source, mostPixels)
  if (task.operation !== 'reverseVideo' || pieces.length < 2) return false

  const paths = pieces.map((piece, at) => {
    const output = `/piece${at}.mp4`
    runner.execute(ffmpegCommand({ ...task, arguments: { ...task.arguments, reverseAudio: false }, piece, output }))
    onTime(piece.start + piece.seconds)
    return output
  })
  runner.write('/pieces.txt', ['ffconcat version 1.0', ...paths.reverse().map((path) => `file ${path}`)].join('\n'))
  const hasSound = source.hasAudio && task.arguments?.reverseAudio === true
  const inputs = ['-f', 'concat', '-safe', 0, '-i', '/pieces.txt', ...(hasSound ? ['-i', source.path] : [])]
  const sound = hasSound ? ['-map', '1:a', '-af', 'aformat=s16,areverse', ...encodedSound([source])] : []
  runner.execute(commandOf([...inputs, '-map', '0:v', '-c:v', 'copy', ...sound], task.output))
  return true
}

/** Borders lie between two pictures, so that none is lost or comes twice. */
function piecesOf({ width, height, frameRate, durationSeconds }: MediaSource, mostPixels: number) {
  const pictures = Math.max(1, Math.floor(mostPixels / (width * height)))
  const seconds = pictures / frameRate
  return Array.from({ length: Math.ceil(durationSeconds / seconds) }, (_, at) => {
    const start = Math.max(0, at * seconds - 0.5 / frameRate)
    return { start, seconds: (at + 1) * seconds - 0.5 / frameRate - start }
  })
}
