export interface PackedForm {
  readonly sampleRate: number
  readonly channels: number
  /** Bits per second. */
  readonly audioBitrate: number
}

/** What MP3 files get at most. */
export const packedForms = {
  voice: { sampleRate: 24_000, channels: 1, audioBitrate: 48_000 },
  balanced: { sampleRate: 44_100, channels: 2, audioBitrate: 96_000 },
  compact: { sampleRate: 16_000, channels: 1, audioBitrate: 32_000 },
} satisfies Record<string, PackedForm>

/** Less can't be told apart from noise. */
const leastBitrate = 32_000

/**
 * The form in which a packed sound of so many bits per second gets a good deal smaller; a low rate sounds better with one
 * channel. Undefined: it can't.
 */
export function smallerForm(wanted: PackedForm, bitRate: number, channels: number): PackedForm | undefined {
  const audioBitrate = 8000 * Math.floor(Math.min(wanted.audioBitrate, 0.75 * bitRate) / 8000)
  if (audioBitrate < leastBitrate) return undefined
  return audioBitrate < 64_000
    ? { sampleRate: Math.min(24_000, wanted.sampleRate), channels: 1, audioBitrate }
    : { ...wanted, channels: Math.min(channels, wanted.channels), audioBitrate }
}
