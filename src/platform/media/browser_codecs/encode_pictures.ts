import { canEncodeVideo, type InputVideoTrack, type VideoSample, VideoSampleSink, VideoSampleSource } from 'mediabunny'
import type { Size } from '@/domain/services/media/video_size'
import type { Range } from './copy_packets'
import { inTrueColours, isFirefox } from './true_colours'

/** The size of a picture that lies on its side. */
export function turned({ width, height }: Size): Size {
  return { width: height, height: width }
}

/** H.264's levels for 60 pictures a second, by the pixels of one. */
const levels = [
  [1280 * 720, '20'],
  [1920 * 1088, '2a'],
  [Number.POSITIVE_INFINITY, '33'],
] as const

/**
 * Encodes pictures of any size as H.264 in this size. The encoder itself brings them to it, several times faster than
 * drawing would. Undefined: this browser can't.
 */
export async function h264Source(
  { width, height }: Size,
  bitrate: number,
  /** Left out: as the pictures come. */
  frameRate?: number,
  /** How many of them come in a second. Encoders plan for 30: of 60 the file would be twice as large. */
  comingRate = frameRate,
): Promise<VideoSampleSource | undefined> {
  if (!(await canEncodeVideo('avc', { width, height, bitrate }))) return undefined
  const level = levels.find(([pixels]) => width * height <= pixels)?.[1] ?? '33'
  return new VideoSampleSource({
    codec: 'avc',
    bitrate,
    sizeChangeBehavior: 'passThrough',
    transform: { frameRate },
    onEncoderConfig: (config) => {
      const codec = config.codec.slice(0, -2) + level
      Object.assign(config, { codec, width, height, displayWidth: width, displayHeight: height })
      if (comingRate && comingRate > usualRate) config.framerate = comingRate
    },
  })
}

const usualRate = 30

/** Where other threads make the pictures. */
const atOnce = isFirefox ? 6 : 1

/** Gives the picture that is encoded in place of this one. */
export type MakePicture = (sample: VideoSample) => VideoSample | Promise<VideoSample>

/** Encodes the pictures shown in that time, the first one from the very start, and leaves the source open. */
export async function encodePictures(
  track: InputVideoTrack,
  source: VideoSampleSource,
  { start, end }: Range,
  onSecond: (at: number) => void,
  make: MakePicture = (sample) => sample,
  /** How much stands before them. */
  before = 0,
): Promise<void> {
  const encode = async (sample: VideoSample, at: number, until: number, earlier?: Promise<void>) => {
    const made = await inTrueColours(await make(sample))
    try {
      // A screen that rests is one picture, which may be seen far beyond the end.
      made.setDuration(until - start - at)
      made.setTimestamp(before + at)
      // The track says how its pictures are turned.
      made.setRotation(0)
      made.setFlip(false)
      await earlier
      await source.add(made)
    } finally {
      made.close()
      sample.close()
    }
    onSecond(before + at)
  }
  const encoding: Promise<void>[] = []
  for await (const sample of new VideoSampleSink(track).samples(start, end)) {
    const at = Math.max(0, sample.timestamp - start)
    // Sums of shares miss the last digits of the end.
    if (end - sample.timestamp < 0.001) {
      sample.close()
      continue
    }
    // Where only the sound goes on, the last picture is still seen.
    const last = sample.timestamp + sample.duration
    const until = last <= start ? end : Math.min(end, last)
    encoding.push(encode(sample, at, until, encoding.at(-1)))
    if (encoding.length >= atOnce) await encoding.shift()
  }
  await Promise.all(encoding)
}
