import {
  commandOf,
  encodedSound,
  evenRate,
  type FfmpegTask,
  ffmpegCommand,
} from '@/domain/services/media/ffmpeg_command'
import type { MediaSource } from '@/domain/services/media/media_model'
import type { AndroidFfmpegRunner } from './ffmpeg_runner'

/** FFmpeg keeps every picture that it turns around in memory: this many pixels at once are sure to fit. */
const usualPixels = 200_000_000

/** Reverses a clip in pieces and joins them backwards. Each picture is seen for as long as it was. */
export function reverseClip(
  runner: AndroidFfmpegRunner,
  task: FfmpegTask,
  onTime: (seconds: number) => void,
  mostPixels = usualPixels,
): void {
  const [source] = task.sources
  const whole = source.isLengthGuessed ? runner.countSeconds(source.path) : source.durationSeconds
  const paths = piecesOf(source, whole, mostPixels).map((piece, at) => {
    const output = `/piece${at}.mp4`
    runner.execute(ffmpegCommand({ ...task, piece, output }), (seconds) => onTime(piece.start + seconds))
    return output
  })
  runner.write('/pieces.txt', ['ffconcat version 1.0', ...paths.reverse().map((path) => `file ${path}`)].join('\n'))
  const hasSound = source.hasAudio && task.arguments?.reverseAudio === true
  const inputs = ['-f', 'concat', '-safe', 0, '-i', '/pieces.txt', ...(hasSound ? ['-i', source.path] : [])]
  // As long as the pictures, so that it stays with them.
  const backwards = `aresample=async=1:first_pts=0,apad,atrim=duration=${whole},aformat=s16,areverse`
  const sound = hasSound ? ['-map', '1:a', '-af', backwards, ...encodedSound([source])] : []
  runner.execute(commandOf([...inputs, '-map', '0:v', '-c:v', 'copy', ...sound], task.output))
}

function piecesOf(source: MediaSource, whole: number, mostPixels: number) {
  const rate = evenRate(source)
  const seconds = Math.max(1, Math.floor(mostPixels / (source.width * source.height))) / rate
  // Of less than half a picture there would be none.
  const count = Math.max(1, Math.ceil((whole - 0.5 / rate) / seconds))
  return Array.from({ length: count }, (_, at) => {
    const start = at * seconds
    return { start, seconds: Math.min(seconds, whole - start) }
  })
}
