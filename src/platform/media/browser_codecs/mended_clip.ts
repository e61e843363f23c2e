import {
  EncodedAudioPacketSource,
  type EncodedPacket,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  type InputVideoTrack,
  MATROSKA,
  MkvOutputFormat,
  MPEG_TS,
  Mp4OutputFormat,
  Output,
} from 'mediabunny'
import { BlobFile } from './blob_file'
import { copyPackets } from './copy_packets'
import { inOurWords, withClip } from './open_clip'

/**
 * The same clip in a form that browsers and the tools can work on: they play no streams, whose time begins anywhere, as that
 * of a recording's later pieces does. Undefined for clips that are fine as they are.
 */
export function mendedClip(file: Blob): Promise<Blob | undefined> {
  const made = withClip(file, async ({ input }) => {
    const video = await input.getPrimaryVideoTrack()
    const audio = await input.getPrimaryAudioTrack()
    const [picture, sound] = [await video?.getCodec(), await audio?.getCodec()]
    if (!video) return undefined
    const format = await input.getFormat()
    const first = await video.getFirstTimestamp()
    // The core takes times before 0 for times after it, and half of the film would be missing.
    if (!picture && format === MATROSKA && first < -0.5) throw new Error('begins before its start')
    if (!picture) return undefined
    const isStream = format === MPEG_TS
    const isLaterPiece = first > 0 && first >= ((await input.getDurationFromMetadata()) ?? Number.POSITIVE_INFINITY)
    const encoder = await oldEncoder(video)
    if (!isStream && !isLaterPiece && !encoder) return undefined

    const range = { start: isStream || isLaterPiece ? first : 0, end: Number.POSITIVE_INFINITY }
    const written = new BlobFile()
    const container = isLaterPiece ? new MkvOutputFormat() : new Mp4OutputFormat({ fastStart: false })
    const output = new Output({ format: container, target: written.target })
    const pictures = new EncodedVideoPacketSource(picture)
    output.addVideoTrack(pictures, { rotation: await video.getRotation() })
    const sounds = audio && sound ? new EncodedAudioPacketSource(sound) : undefined
    if (sounds) output.addAudioTrack(sounds)
    await output.start()
    const named = encoder ? withName(pictures, encoder) : pictures
    await Promise.all([copyPackets(video, named, range), audio && sounds && copyPackets(audio, sounds, range)])
    await output.finalize()
    return written.asType(isLaterPiece ? 'video/x-matroska' : 'video/mp4')
  })
  return inOurWords(made)
}

/**
 * Until 2017 an encoder wrote full colours (4:4:4) in a way of its own. Decoders know it by the encoder's name, which only the
 * first picture bears: from the middle on they would give coloured noise. This is the part of that picture with the name.
 */
async function oldEncoder(video: InputVideoTrack): Promise<Uint8Array | undefined> {
  if (!(await video.getCodecParameterString())?.startsWith('avc1.f4')) return undefined
  const { data } = (await new EncodedPacketSink(video).getFirstPacket()) ?? { data: new Uint8Array() }
  const view = new DataView(data.buffer, data.byteOffset, data.length)
  for (let at = 0, end = 0; at + 4 < data.length; at = end) {
    end = at + 4 + view.getUint32(at)
    const part = data.subarray(at, end)
    if (/x264 - core (\d\d|1[0-4]\d|150) /.test(new TextDecoder('latin1').decode(part))) return part
  }
  return undefined
}

/** Gives the name to each picture that a decoder may begin with. */
function withName(pictures: EncodedVideoPacketSource, name: Uint8Array) {
  const add = (packet: EncodedPacket, meta: EncodedVideoChunkMetadata) => {
    if (packet.type !== 'key') return pictures.add(packet, meta)
    const data = new Uint8Array(name.length + packet.data.length)
    data.set(name)
    data.set(packet.data, name.length)
    return pictures.add(packet.clone({ data }), meta)
  }
  return { add, close: () => pictures.close() }
}
