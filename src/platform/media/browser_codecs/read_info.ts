import type { InputAudioTrack, InputVideoTrack } from 'mediabunny'
import { isBrokenOff } from '@/domain/services/media/broken_off'
import { inOurWords, readableSeconds, readableSound, statedDuration, withClip } from './open_clip'

export interface MediaInfo {
  /** The container as ffprobe names it. */
  readonly format: string
  /** The container as people know it, such as "MP4" or "M4A". */
  readonly container: string
  /** As much as can be read. */
  readonly durationSeconds: number
  /** What the file says, where it breaks off before; infinite where it doesn't tell. */
  readonly statedSeconds?: number
  readonly byteLength: number
  /** Bits per second of the whole file. */
  readonly bitRate: number
  readonly video?: VideoTrackInfo
  readonly audio?: AudioTrackInfo
}

interface VideoTrackInfo {
  /** As ffprobe names it, such as "h264". */
  readonly codec?: string
  /** As shown: a clip that is stored lying on its side has its sides swapped. */
  readonly width: number
  readonly height: number
  readonly frameRate: number
}

interface AudioTrackInfo {
  /** As ffprobe names it, such as "aac". */
  readonly codec?: string
  readonly sampleRate: number
  readonly channels: number
  /** Absent where the file doesn't tell. */
  readonly bitRate?: number
}

export function readInfo(file: Blob): Promise<MediaInfo> {
  const read = withClip(file, async ({ input, format, container }) => {
    const video = await input.getPrimaryVideoTrack()
    const audio = await input.getPrimaryAudioTrack()
    const statedSeconds = await statedDuration(input)
    const readable = (await isBrokenOff(file))
      ? input.computeDuration()
      : video
        ? readableSeconds(video, statedSeconds)
        : audio && readableSound(file, audio, statedSeconds)
    const durationSeconds = (await readable) ?? statedSeconds
    return {
      format,
      container: container === 'MP4' && !video ? 'M4A' : container,
      durationSeconds,
      ...(durationSeconds < statedSeconds && { statedSeconds }),
      byteLength: file.size,
      bitRate: durationSeconds > 0 ? Math.round((file.size * 8) / durationSeconds) : 0,
      ...(video && { video: await videoInfo(video) }),
      ...(audio && { audio: await audioInfo(audio) }),
    }
  })
  return inOurWords(read)
}

async function videoInfo(track: InputVideoTrack): Promise<VideoTrackInfo> {
  const { bestGuessFrameRate } = await track.computeFrameRateMetrics()
  return {
    codec: await codecOf(track),
    width: await track.getDisplayWidth(),
    height: await track.getDisplayHeight(),
    frameRate: bestGuessFrameRate,
  }
}

async function audioInfo(track: InputAudioTrack): Promise<AudioTrackInfo> {
  return {
    codec: await codecOf(track),
    sampleRate: await track.getSampleRate(),
    channels: await track.getNumberOfChannels(),
    bitRate: (await track.getAverageBitrate()) ?? undefined,
  }
}

async function codecOf(track: InputVideoTrack | InputAudioTrack): Promise<string | undefined> {
  const codec = await track.getCodec()
  if (codec === 'avc') return 'h264'
  if (codec) return codec
  const internal = await track.getInternalCodecId()
  return typeof internal === 'string' ? internal : undefined
}
