import { EncodedAudioPacketSource, EncodedVideoPacketSource, MPEG_TS, Mp4OutputFormat, Output } from 'mediabunny'
import { BlobFile } from './blob_file'
import { copyPackets } from './copy_packets'
import { inOurWords, withClip } from './open_clip'

/**
 * What a downloaded stream holds, as an MP4 file: browsers play no streams, and their time begins anywhere. Undefined for
 * other clips.
 */
export function fromStream(file: Blob): Promise<Blob | undefined> {
  const made = withClip(file, async ({ input }) => {
    if ((await input.getFormat()) !== MPEG_TS) return undefined
    const video = await input.getPrimaryVideoTrack()
    const audio = await input.getPrimaryAudioTrack()
    const [picture, sound] = [await video?.getCodec(), await audio?.getCodec()]
    if (!video || !picture) return undefined
    const range = { start: await video.getFirstTimestamp(), end: Number.POSITIVE_INFINITY }
    const written = new BlobFile()
    const output = new Output({ format: new Mp4OutputFormat({ fastStart: false }), target: written.target })
    const pictures = new EncodedVideoPacketSource(picture)
    output.addVideoTrack(pictures, { rotation: await video.getRotation() })
    const sounds = audio && sound ? new EncodedAudioPacketSource(sound) : undefined
    if (sounds) output.addAudioTrack(sounds)
    await output.start()
    await Promise.all([copyPackets(video, pictures, range), audio && sounds && copyPackets(audio, sounds, range)])
    await output.finalize()
    return written.asType('video/mp4')
  })
  return inOurWords(made)
}
