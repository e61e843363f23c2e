import {
  type EncodedAudioPacketSource,
  EncodedPacketSink,
  type EncodedVideoPacketSource,
  type InputAudioTrack,
  type InputVideoTrack,
} from 'mediabunny'

/** In seconds. */
export interface Range {
  readonly start: number
  readonly end: number
}

/** Copies a track as it is encoded. What a decoder needs before the start comes along and isn't played. */
export async function copyPackets<Track extends InputAudioTrack | InputVideoTrack>(
  track: Track,
  source: Track extends InputAudioTrack ? EncodedAudioPacketSource : EncodedVideoPacketSource,
  { start, end }: Range,
  onSecond?: (at: number) => void,
): Promise<void> {
  const sink = new EncodedPacketSink(track)
  const meta = { decoderConfig: (await track.getDecoderConfig()) ?? undefined }
  const lead = track.isAudioTrack() ? await track.getPreRollDuration() : 0
  const first = start > 0 ? await sink.getKeyPacket(start - (lead ?? 0)) : null
  for await (const packet of sink.packets(first ?? undefined)) {
    if (packet.timestamp >= end) break
    await source.add(packet.clone({ timestamp: packet.timestamp - start }), meta as never)
    onSecond?.(packet.timestamp - start)
  }
  source.close()
}
