import { type EncodedPacket, EncodedPacketSink, type InputTrack } from 'mediabunny'

/** In seconds. */
export interface Range {
  readonly start: number
  readonly end: number
  /** It plays so many times as fast. */
  readonly rate?: number
}

interface PacketSource<Config> {
  add(packet: EncodedPacket, meta: { decoderConfig?: Config }): Promise<void>
  close(): void
}

/** Copies a track as it is encoded. What a decoder needs before the start comes along and isn't played. */
export async function copyPackets<Config>(
  track: InputTrack & { getDecoderConfig(): Promise<Config | null> },
  source: PacketSource<Config>,
  { start, end, rate = 1 }: Range,
  onSecond?: (at: number) => void,
): Promise<void> {
  const sink = new EncodedPacketSink(track)
  const meta = { decoderConfig: (await track.getDecoderConfig()) ?? undefined }
  const lead = track.isAudioTrack() ? await track.getPreRollDuration() : 0
  const first = start > 0 ? await sink.getKeyPacket(start - (lead ?? 0)) : null
  for await (const packet of sink.packets(first ?? undefined)) {
    if (packet.timestamp >= end) break
    const timestamp = (packet.timestamp - start) / rate
    await source.add(packet.clone({ timestamp, duration: packet.duration / rate }), meta)
    onSecond?.(packet.timestamp - start)
  }
  source.close()
}
