import type { InputVideoTrack } from 'mediabunny'

const television = { matrix: 'smpte170m', primaries: 'smpte170m', transfer: 'smpte170m' } as const

/**
 * Small pictures that don't tell how they hold their colours do it as old television did. Players know that, but a
 * decoder has to be told: its greens would be darker than they are.
 */
export function withUsualColours(track: InputVideoTrack): void {
  const read = track.getDecoderConfig.bind(track)
  track.getDecoderConfig = async () => {
    const config = await read()
    const { codedHeight = Number.POSITIVE_INFINITY, colorSpace } = config ?? {}
    if (!config || colorSpace?.matrix || codedHeight >= 720) return config
    return { ...config, colorSpace: { fullRange: false, ...colorSpace, ...television } }
  }
}
