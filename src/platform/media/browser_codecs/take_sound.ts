import { EncodedAudioPacketSource, Mp4OutputFormat, Output } from 'mediabunny'
import { BlobFile } from './blob_file'
import { copyPackets } from './copy_packets'
import { withClip } from './open_clip'

/** A clip's sound as it is encoded, in an MP4 file of its own; undefined for a silent clip. */
export function takeSound(file: Blob): Promise<Blob | undefined> {
  return withClip(file, async ({ input }) => {
    const track = await input.getPrimaryAudioTrack()
    if (!track) return undefined
    const codec = await track.getCodec()
    if (!codec) throw new Error('unknown sound')
    const written = new BlobFile()
    const output = new Output({ format: new Mp4OutputFormat({ fastStart: false }), target: written.target })
    const source = new EncodedAudioPacketSource(codec)
    output.addAudioTrack(source)
    await output.start()
    await copyPackets(track, source, { start: 0, end: Number.POSITIVE_INFINITY })
    await output.finalize()
    return written.asType('audio/mp4')
  })
}
