import type { SoundPiece } from './browser_codecs/read_samples'

/** The channels side by side, frame after frame. A stream may change its form midway: the first piece decides on it. */
export function interleaved({ channels: planes }: SoundPiece, channels: number): Float64Array {
  const samples = new Float64Array((planes[0]?.length ?? 0) * channels)
  for (let channel = 0; channel < channels; channel++) {
    const plane = planes[Math.min(channel, planes.length - 1)]
    if (!plane) break
    for (let frame = 0; frame < plane.length; frame++) samples[frame * channels + channel] = plane[frame] as number
  }
  return samples
}
