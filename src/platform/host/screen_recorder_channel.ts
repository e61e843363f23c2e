import {
  canEncodeAudio,
  MediaStreamAudioTrackSource,
  MediaStreamVideoTrackSource,
  Mp4OutputFormat,
  Output,
} from 'mediabunny'
import { FormatError, UnsupportedError } from '@/core/errors'
import { encodableSize } from '@/domain/services/media/video_size'
import { ensureFreshTap } from '../fresh_tap'
import { BlobFile } from '../media/browser_codecs/blob_file'
import { inTrueColours } from '../media/browser_codecs/true_colours'

export interface RecordingSettings {
  readonly includeAudio: boolean
  readonly framesPerSecond: number
  readonly videoBitsPerSecond: number
}

export interface RunningRecording {
  /** Ends by itself too: the browser has a button of its own for that, and a shared window can close. */
  readonly ended: Promise<void>
  /** Gives the MP4 file. */
  finish(): Promise<Blob>
  /** Drops what was recorded. */
  cancel(): void
}

/** Ends once the user has chosen what is recorded. Undefined: they turned away before they were asked. */
export async function start(settings: RecordingSettings): Promise<RunningRecording | undefined> {
  const stream = await askForScreen(settings)
  if (!stream) return undefined
  const tracks = stream.getTracks()
  const stop = () => {
    for (const track of tracks) track.stop()
  }
  try {
    return await record(stream, settings, stop)
  } catch (error) {
    stop()
    throw error
  }
}

async function askForScreen(settings: RecordingSettings): Promise<MediaStream | undefined> {
  const { includeAudio, framesPerSecond } = settings
  if (!(await ensureFreshTap())) return undefined
  try {
    return await navigator.mediaDevices.getDisplayMedia({
      // More pixels would look worse at the same bit rate.
      video: { frameRate: framesPerSecond, width: { max: 1920 }, height: { max: 1080 } },
      audio: includeAudio,
    })
  } catch (error) {
    const reason = error instanceof DOMException ? error.name : undefined
    // Some systems let the screen be recorded, but not what it plays.
    if (reason === 'NotReadableError' && includeAudio) return askForScreen({ ...settings, includeAudio: false })
    const refusal = reason && refusals[reason]
    throw refusal ? new UnsupportedError(refusal) : error
  }
}

const noPicture = '系统没有给出屏幕画面，请在系统设置中允许浏览器录制屏幕后重试'
const refusals: Readonly<Record<string, string>> = {
  NotAllowedError: '没有允许录制屏幕，请重新开始并选择要录制的画面',
  NotReadableError: noPicture,
  // Firefox's word for it.
  NotFoundError: noPicture,
}

async function record(stream: MediaStream, settings: RecordingSettings, stop: () => void): Promise<RunningRecording> {
  const [screen] = stream.getVideoTracks()
  const [sound] = stream.getAudioTracks()
  if (!screen) throw new FormatError('录屏没有生成有效视频数据')
  const written = new BlobFile()
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: false }), target: written.target })

  const { framesPerSecond: frameRate, videoBitsPerSecond: bitrate } = settings
  let hasPicture = false
  const pictures = new MediaStreamVideoTrackSource(
    screen,
    {
      codec: 'avc',
      bitrate,
      // A window may change its size meanwhile.
      sizeChangeBehavior: 'contain',
      transform: { process: inTrueColours },
      onEncoderConfig: (config) => Object.assign(config, encodableSize(config)),
      onEncodedPacket: () => {
        hasPicture = true
      },
    },
    // A screen on which nothing moves gives no pictures by itself.
    { frameRate },
  )
  output.addVideoTrack(pictures, { frameRate })
  const failures = [pictures.errorPromise]
  if (sound) {
    const codec = (await canEncodeAudio('aac')) ? 'aac' : 'opus'
    const source = new MediaStreamAudioTrackSource(sound, { codec, bitrate: 128_000 })
    output.addAudioTrack(source)
    failures.push(source.errorPromise)
  }
  const failed = Promise.race(failures)
  const closed = new Promise<void>((end) => screen.addEventListener('ended', () => end(), { once: true }))
  await output.start()

  return {
    ended: Promise.race([closed, failed.catch(() => {})]),
    async finish() {
      await Promise.race([output.finalize(), failed]).finally(stop)
      if (!hasPicture) throw new FormatError('录屏没有生成有效视频数据')
      return written.asType('video/mp4')
    },
    cancel() {
      stop()
      output.cancel()
    },
  }
}
