import {
  EncodedAudioPacketSource,
  EncodedVideoPacketSource,
  type InputVideoTrack,
  Mp4OutputFormat,
  Output,
  type Rotation,
  type VideoSource,
} from 'mediabunny'
import { optionsOf } from '@/domain/services/media/media_arguments'
import type { MediaRequest } from '@/domain/services/media/media_model'
import { pictureBitrate } from '@/domain/services/media/picture_bitrate'
import { BlobFile } from './blob_file'
import { type ClipEdit, type ClipPictures, clipEdits } from './clip_edits'
import { copyPackets, type Range } from './copy_packets'
import { drawnPictures } from './draw_pictures'
import { encodePictures, h264Source, turned } from './encode_pictures'
import { durationOf, withClips } from './open_clip'
import { planePictures } from './plane_pictures'
import type { ClipOperation } from './process'

/**
 * Gives the clip as an MP4 file, with `newSound` in the place of its own. Undefined: this browser can't do that, or not
 * with this clip.
 */
export function editClip(
  request: MediaRequest,
  report: (done: number) => void,
  newSound?: Blob,
): Promise<Blob | undefined> {
  const { file, operation, auxiliary } = request
  const options = optionsOf(request.arguments)
  return withClips([file, newSound ?? file], async (input, soundInput) => {
    const video = await input.getPrimaryVideoTrack()
    const audio = await soundInput.getPrimaryAudioTrack()
    if (!video || (audio && (await audio.getCodec()) !== 'aac')) return undefined
    const shown = { width: await video.getDisplayWidth(), height: await video.getDisplayHeight() }
    const edit = await clipEdits[operation as ClipOperation]?.(options, shown, auxiliary)
    if (!edit) return undefined
    const range = edit.range ?? { start: 0, end: Number.POSITIVE_INFINITY }
    const whole = await durationOf(input)
    const seconds = Math.min(range.end, whole) - range.start
    if (seconds <= 0) return undefined
    const own = await input.getPrimaryAudioTrack()
    const ownSound = await own?.getAverageBitrate()
    // The core gives the new sound from its first sample on, which may be heard later than the first picture is seen.
    const silence = newSound && own ? Math.max(0, await own.getFirstTimestamp()) / (range.rate ?? 1) : 0
    const codec = (await video.getCodec()) === 'avc' ? 'h264' : undefined
    const source = { ...shown, codec, bitRate: (file.size * 8) / whole - (ownSound ?? 0) }
    const pictures = edit.pictures
      ? await encoded(video, edit.pictures, range, pictureBitrate(operation, options, source, edit.pictures.size))
      : await copied(video, edit, range)
    if (!pictures) return undefined

    const written = new BlobFile()
    const output = new Output({ format: mp4, target: written.target })
    output.addVideoTrack(pictures.source, { rotation: pictures.rotation, flip: pictures.flip })
    const sound = audio && !edit.isSilent && new EncodedAudioPacketSource('aac')
    if (sound) output.addAudioTrack(sound)
    await output.start()
    let hasPicture = false
    const onSecond = (at: number) => {
      hasPicture = true
      report(Math.min(1, Math.max(0, at / seconds)))
    }
    // Both at once: the file holds them side by side.
    await Promise.all([
      pictures.write(onSecond),
      sound && copyPackets(audio, sound, newSound ? { start: range.start - silence, end: range.end - silence } : range),
    ])
    if (!hasPicture) return undefined
    await output.finalize()
    return written.asType('video/mp4')
  })
}

const mp4 = new Mp4OutputFormat({ fastStart: false })

interface Pictures {
  readonly source: VideoSource
  readonly rotation: Rotation
  readonly flip: boolean
  /** Tells the second that it has come to. */
  readonly write: (onSecond: (at: number) => void) => Promise<void>
}

async function copied(track: InputVideoTrack, { degrees = 0 }: ClipEdit, range: Range): Promise<Pictures | undefined> {
  const codec = await track.getCodec()
  // Only browsers play VP8 in an MP4 file.
  if (!codec || codec === 'vp8' || !mp4.getSupportedVideoCodecs().includes(codec)) return undefined
  const source = new EncodedVideoPacketSource(codec)
  const flip = await track.getFlip()
  // Players turn a picture first and mirror it then.
  const rotation = ((await track.getRotation()) + (flip ? 360 - degrees : degrees)) % 360
  return {
    source,
    rotation: rotation as Rotation,
    flip,
    write: (onSecond) => copyPackets(track, source, range, onSecond),
  }
}

async function encoded(
  track: InputVideoTrack,
  wanted: ClipPictures,
  range: Range,
  bitrate: number,
): Promise<Pictures | undefined> {
  if (!(await track.canDecode())) return undefined
  // Drawing brings the brighter colours of newer phones into the range that every screen shows.
  const isRemade = Boolean(wanted.fit || wanted.mark || wanted.colours || (await track.hasHighDynamicRange()))
  const inPlanes = isRemade ? await planePictures(track, wanted) : undefined
  const make = inPlanes ?? (isRemade ? drawnPictures(wanted) : undefined)
  const isUpright = make && !inPlanes
  const rotation = isUpright ? 0 : await track.getRotation()
  const flip = !isUpright && (await track.getFlip())
  const { bestGuessFrameRate } = await track.computeFrameRateMetrics()
  const size = rotation % 180 === 0 ? wanted.size : turned(wanted.size)
  const source = await h264Source(size, bitrate, undefined, bestGuessFrameRate)
  if (!source) return undefined
  const write = async (onSecond: (at: number) => void) => {
    await encodePictures(track, source, range, onSecond, make)
    source.close()
  }
  return { source, rotation, flip, write }
}
