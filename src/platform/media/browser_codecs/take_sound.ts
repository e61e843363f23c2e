import { type AudioCodec, EncodedAudioPacketSource, EncodedPacketSink, Mp4OutputFormat, Output } from 'mediabunny'
import { BlobFile } from './blob_file'
import { copyPackets } from './copy_packets'
import { withClip } from './open_clip'

/** What the core reads from an MP4 file. */
const copied: readonly AudioCodec[] = ['aac', 'mp3', 'opus', 'flac', 'ac3', 'eac3']

/**
 * A clip's sound as it is encoded, in an MP4 file of its own; the clip itself where that can't hold it. Undefined for a
 * silent clip. With `unlessAac` also for one with AAC, and for one whose pictures this browser can't work on.
 */
export function takeSound(file: Blob, unlessAac: boolean): Promise<Blob | undefined> {
  return withClip(file, async ({ input }) => {
    const track = await input.getPrimaryAudioTrack()
    // Recorders may open a track that nothing comes into.
    if (!track || !(await new EncodedPacketSink(track).getFirstPacket())) return undefined
    const codec = await track.getCodec()
    const video = await input.getPrimaryVideoTrack()
    if (unlessAac && (codec === 'aac' || !(await video?.canDecode()))) return undefined
    if (!codec || !copied.includes(codec)) return file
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
