import {
  ADTS,
  BlobSource,
  EncodedPacketSink,
  FLAC,
  Input,
  type InputFormat,
  type InputTrack,
  MATROSKA,
  MP3,
  MP4,
  MPEG_TS,
  OGG,
  QTFF,
  WAVE,
  WEBM,
} from 'mediabunny'
import { FormatError } from '@/core/errors'
import { cutFlacSeconds } from '@/domain/services/audio/flac_length'
import { isMisstatedMp3 } from '@/domain/services/audio/mp3_header'
import { withUsualColours } from './usual_colours'

/** How ffprobe names each container, and how people do. */
const containers = new Map<InputFormat, readonly [format: string, container: string]>([
  [MP4, ['mov,mp4,m4a,3gp,3g2,mj2', 'MP4']],
  [QTFF, ['mov,mp4,m4a,3gp,3g2,mj2', 'MOV']],
  [WEBM, ['matroska,webm', 'WebM']],
  [MATROSKA, ['matroska,webm', 'MKV']],
  [MPEG_TS, ['mpegts', 'TS']],
  [WAVE, ['wav', 'WAV']],
  [OGG, ['ogg', 'OGG']],
  [FLAC, ['flac', 'FLAC']],
  [MP3, ['mp3', 'MP3']],
  [ADTS, ['aac', 'AAC']],
])

interface OpenedClip {
  readonly input: Input
  readonly format: string
  readonly container: string
}

/** The reader's own words about a spoiled file tell the user nothing. */
export function inOurWords<Result>(work: Promise<Result>): Promise<Result> {
  return work.catch((error) => {
    throw error instanceof Error && error.name === 'Error' ? new FormatError(damaged, { cause: error }) : error
  })
}

/** Opens a clip or sound file for the time of the work. Only what the work asks for is read. */
export async function withClip<Result>(file: Blob, work: (clip: OpenedClip) => Promise<Result>): Promise<Result> {
  const formatOptions = { isobmff: { resolveKeyId: refuseLocked } }
  const input = new Input({ source: new BlobSource(file), formats: [...containers.keys()], formatOptions })
  try {
    if (!(await input.canRead())) throw new FormatError('无法识别该文件，请选择视频或音频文件')
    const [format, container] = containers.get(await input.getFormat()) ?? ['unknown', '未知']
    const tracks = await input.getTracks().catch(() => [])
    if (tracks.length === 0) throw new FormatError(damaged)
    for (const track of tracks) if (track.isVideoTrack()) withUsualColours(track)
    return await work({ input, format, container })
  } finally {
    input.dispose()
  }
}

/** The same with a clip and the file that its sound is in, often the same one. */
export function withClips<Result>(
  [file, sound]: readonly [Blob, Blob],
  work: (clip: Input, sound: Input) => Promise<Result>,
): Promise<Result> {
  return withClip(file, ({ input }) =>
    sound === file ? work(input, input) : withClip(sound, (other) => work(input, other.input)),
  )
}

const givesUp = ['EncodingError', 'NotSupportedError', 'OperationError']

/** Undefined: the browser's decoder gave up, as it does over a damaged packet or a rare rate, which the media core reads. */
export function unlessDecoderFails<Result>(work: Promise<Result>): Promise<Result | undefined> {
  return work.catch((error) => {
    if (error instanceof DOMException && givesUp.includes(error.name)) return undefined
    throw error
  })
}

function refuseLocked(): never {
  throw new FormatError('这个文件受版权保护（已加密），只能在原来的应用里播放')
}

const damaged = '文件不完整或已损坏，请重新选择'

/** How much of a clip is there: a download that broke off still tells the whole length, a recording that did tells none. */
export async function readableSeconds(track: InputTrack, stated: number): Promise<number> {
  const sink = new EncodedPacketSink(track)
  if (await sink.getPacket(stated)) return stated
  let [readable, missing] = [0, stated]
  while (missing - readable > 0.05) {
    const middle = Number.isFinite(missing) ? (readable + missing) / 2 : 2 * readable + 1
    if (await sink.getPacket(middle)) readable = middle
    else missing = middle
  }
  if (readable === 0) throw new FormatError(damaged)
  return readable
}

/** The same of a sound file. Going through an hour of sound takes a second, so only what surely differs is looked at. */
export async function readableSound(file: Blob, track: InputTrack, stated: number): Promise<number> {
  if (!Number.isFinite(stated)) return readableSeconds(track, stated)
  const isMisstated = (await track.input.getFormat()) === MP3 && (await isMisstatedMp3(file))
  if (!isMisstated) return (await cutFlacSeconds(file)) ?? stated
  const last = await new EncodedPacketSink(track).getPacket(Number.POSITIVE_INFINITY, { metadataOnly: true })
  if (!last) throw new FormatError(damaged)
  return last.timestamp + last.duration
}

/** As the file says it, or counted where it doesn't. Infinite for one whose last packet isn't whole: it has no end then. */
export async function statedDuration(input: Input): Promise<number> {
  const seconds = (await input.getDurationFromMetadata()) ?? (await input.computeDuration())
  const [track] = await input.getTracks()
  if (seconds > 0 || !track) return seconds
  const sink = new EncodedPacketSink(track)
  const hasEnd = await sink.getPacket(Number.POSITIVE_INFINITY, { metadataOnly: true })
  return hasEnd || !(await sink.getFirstPacket()) ? seconds : Number.POSITIVE_INFINITY
}

/** The same of what is there. */
export async function durationOf(input: Input): Promise<number> {
  const stated = await statedDuration(input)
  const track = (await input.getPrimaryVideoTrack()) ?? (await input.getPrimaryAudioTrack())
  return Number.isFinite(stated) || !track ? stated : readableSeconds(track, stated)
}
