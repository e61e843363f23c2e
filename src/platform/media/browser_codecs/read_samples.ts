import { type AudioSample, AudioSampleSink, EncodedPacketSink } from 'mediabunny'
import { FormatError } from '@/core/errors'
import { needsCore } from '../needs_core'
import { unlessDecoderFails, withClip } from './open_clip'

/** Some decoded sound: as many samples of each channel, between −1 and 1. */
export interface SoundPiece {
  readonly sampleRate: number
  readonly channels: readonly Float32Array[]
}

/**
 * Decodes a file's sound from its start to its end, in pieces of about a second. False: this browser can't decode it, or
 * not to its end or without the pauses in it, and the pieces given don't count.
 */
export async function readSamples(file: Blob, onPiece: (piece: SoundPiece) => void): Promise<boolean> {
  if (await needsCore(file)) return false
  const read = withClip(file, async ({ input }) => {
    const track = await input.getPrimaryAudioTrack()
    if (!track) throw new FormatError('文件里没有声音')
    if (!(await track.canDecode())) return false

    let pending: SoundPiece[] = []
    let length = 0
    let end: number | undefined
    const give = () => {
      if (length > 0) onPiece(joined(pending, length))
      pending = []
      length = 0
    }
    for await (const sample of new AudioSampleSink(track).samples(0)) {
      const piece = pieceOf(sample)
      const samples = piece.channels[0]?.length ?? 0
      end = (end ?? Math.max(0, sample.timestamp)) + samples / piece.sampleRate
      sample.close()
      // A stream may change its form midway.
      const [before] = pending
      if (before && (before.sampleRate !== piece.sampleRate || before.channels.length !== piece.channels.length)) give()
      pending.push(piece)
      length += samples
      if (length >= piece.sampleRate) give()
    }
    give()
    // Decoders close up the pauses of recordings, and what packets were lost.
    const last = await new EncodedPacketSink(track).getPacket(Number.POSITIVE_INFINITY, { metadataOnly: true })
    return !last || !end || last.timestamp - end < 0.1
  })
  return (await unlessDecoderFails(read)) ?? false
}

/** As it is decoded: what a file says of itself may be half the rate. Undefined: this browser can't decode it. */
export async function decodedForm(file: Blob): Promise<{ sampleRate: number; channels: number } | undefined> {
  if (await needsCore(file)) return undefined
  const read = withClip(file, async ({ input }) => {
    const track = await input.getPrimaryAudioTrack()
    if (!track || !(await track.canDecode())) return undefined
    const sample = await new AudioSampleSink(track).getSample(await track.getFirstTimestamp())
    if (!sample) return undefined
    const { sampleRate, numberOfChannels: channels } = sample
    sample.close()
    return { sampleRate, channels }
  })
  return unlessDecoderFails(read)
}

/** Encoders put some silence before the start, which players leave out. */
function pieceOf(sample: AudioSample): SoundPiece {
  const frameOffset = Math.min(sample.numberOfFrames, Math.max(0, Math.round(-sample.timestamp * sample.sampleRate)))
  const frameCount = sample.numberOfFrames - frameOffset
  const channels = Array.from({ length: sample.numberOfChannels }, (_, planeIndex) => {
    const samples = new Float32Array(frameCount)
    if (frameCount > 0) sample.copyTo(samples, { planeIndex, format: 'f32-planar', frameOffset, frameCount })
    return samples
  })
  return { sampleRate: sample.sampleRate, channels }
}

function joined(pieces: readonly SoundPiece[], length: number): SoundPiece {
  const [first] = pieces
  const channels = (first?.channels ?? []).map((_, channel) => {
    const whole = new Float32Array(length)
    let at = 0
    for (const piece of pieces) {
      const part = piece.channels[channel]
      if (part) whole.set(part, at)
      at += part?.length ?? 0
    }
    return whole
  })
  return { sampleRate: first?.sampleRate ?? 0, channels }
}
