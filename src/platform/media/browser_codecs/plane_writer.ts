import { canvasOf, toBeRead } from '@/platform/images/canvas'

let drawn: ReturnType<typeof canvasOf> | undefined
let planes = new Uint8Array()

/** The same picture as planes of its brightness and its two colours, as BT.709 counts them. The given one is closed. */
export function inPlanes(picture: VideoFrame): VideoFrame {
  const { codedWidth: width, codedHeight: height, timestamp, duration } = picture
  if (drawn?.canvas.width !== width || drawn.canvas.height !== height) drawn = canvasOf(width, height, toBeRead)
  const { context } = drawn
  // In Firefox, copying a picture takes twice as long as drawing it.
  context.drawImage(picture, 0, 0, width, height)
  picture.close()
  const pixels = new Uint32Array(context.getImageData(0, 0, width, height).data.buffer)
  const [halfWidth, halfHeight] = [Math.ceil(width / 2), Math.ceil(height / 2)]
  let blue = width * height
  let red = blue + halfWidth * halfHeight
  if (planes.length !== 2 * red - blue) planes = new Uint8Array(2 * red - blue)
  // In whole numbers, which take half the time of real ones.
  for (let at = 0; at < pixels.length; at++) {
    const pixel = pixels[at] as number
    planes[at] =
      (1_081_344 + 11_967 * (pixel & 255) + 40_252 * ((pixel >> 8) & 255) + 4063 * ((pixel >> 16) & 255)) >> 16
  }
  for (let row = 0; row < height; row += 2) {
    for (let at = row * width; at < (row + 1) * width; at += 2) {
      const pixel = pixels[at] as number
      const r = pixel & 255
      const g = (pixel >> 8) & 255
      const b = (pixel >> 16) & 255
      planes[blue++] = (8_421_376 - 6593 * r - 22_190 * g + 28_783 * b) >> 16
      planes[red++] = (8_421_376 + 28_783 * r - 26_142 * g - 2641 * b) >> 16
    }
  }
  const colorSpace = { matrix: 'bt709', primaries: 'bt709', transfer: 'bt709', fullRange: false } as const
  const size = { codedWidth: width, codedHeight: height }
  return new VideoFrame(planes, { format: 'I420', ...size, timestamp, duration: duration ?? undefined, colorSpace })
}
