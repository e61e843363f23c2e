import { GifWriter } from 'omggif'
import type { IndexedPicture } from './quantize'

export interface GifFrame extends IndexedPicture {
  /** In hundredths of a second. */
  readonly delay: number
}

interface GifOptions {
  /** 0 repeats for ever; without it the file plays once. */
  readonly loop?: number
}

/** Writes frames of one size as an animation. Each has its own colours; at most one of them can be transparent. */
export function writeGif(frames: readonly GifFrame[], { loop }: GifOptions = {}): Uint8Array<ArrayBuffer> {
  const [{ width, height } = { width: 1, height: 1 }] = frames
  // The writer loses what doesn't fit, without an error. Noise needs the most: 1.4 bytes a pixel.
  const room = frames.reduce((sum, { pixels }) => sum + 1.5 * pixels.length + 2000, 1000)
  const bytes = new Uint8Array(Math.ceil(room))
  const writer = new GifWriter(bytes, width, height, frames.length > 1 && loop !== undefined ? { loop } : {})
  for (const { palette, pixels, delay } of frames) {
    const transparent = palette.findIndex(([, , , alpha]) => alpha < 128)
    const colours = palette.map(([red, green, blue]) => (red << 16) | (green << 8) | blue)
    // The format knows palettes of 2, 4 … 256 colours.
    while (colours.length < 2 || (colours.length & (colours.length - 1)) !== 0) colours.push(0)
    writer.addFrame(0, 0, width, height, pixels, {
      palette: colours,
      delay,
      // The next frame begins on an empty ground, so that nothing shines through.
      disposal: 2,
      ...(transparent >= 0 && { transparent }),
    })
  }
  return bytes.slice(0, writer.end())
}
