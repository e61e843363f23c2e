/**
 * Sound that gives its samples when asked, block by block: 100 MB are cut, joined and converted without ever lying in
 * memory as numbers.
 */
export interface Sound {
  readonly sampleRate: number
  readonly channels: number
  /** A frame is one sample of each channel. */
  readonly frames: number
  /** Fills the block with the frames from `first` on, their channels side by side, each sample from -1 to 1. */
  read(block: Float64Array, first: number): void
}
