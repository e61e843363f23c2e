export interface Size {
  readonly width: number
  readonly height: number
}

const longestSide = 3840
const mostPixels = 3840 * 2160

/** The size that a video really gets when this one is asked for: even, within what phones play, in the same shape. */
export function encodableSize({ width, height }: Size): Size {
  const scale = Math.min(1, longestSide / Math.max(width, height), Math.sqrt(mostPixels / (width * height)))
  const even = (side: number) => Math.max(2, Math.floor((side * scale) / 2 + 1e-6) * 2)
  return { width: even(width), height: even(height) }
}

/** Joined clips get the size of the largest one: none loses its pixels to a smaller one. */
export function largestOf<Picture extends Size>(pictures: readonly [Picture, ...Picture[]]): Picture {
  const pixels = ({ width, height }: Size) => width * height
  return pictures.reduce((largest, picture) => (pixels(picture) > pixels(largest) ? picture : largest))
}
