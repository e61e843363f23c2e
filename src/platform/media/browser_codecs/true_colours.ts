import { VideoSample } from 'mediabunny'
import { canvasOf } from '@/platform/images/canvas'

export const isFirefox = navigator.userAgent.includes('Firefox')
let drawn: ReturnType<typeof canvasOf> | undefined
let planes = new Uint8Array()

/**
 * Firefox encodes pictures of red, green and blue, which its decoder gives, with the colours of BT.601 and calls them
 * BT.709. Planes it leaves as they are.
 */
export async function inTrueColours(sample: VideoSample): Promise<VideoSample> {
  const { format, codedWidth: width, codedHeight: height } = sample
  if (!isFirefox || !format || !/^(RGB|BGR)/.test(format)) return sample
  if (drawn?.canvas.width !== width || drawn.canvas.height !== height) drawn = canvasOf(width, height)
  const { context } = drawn
  // There, copying a picture takes twice as long as drawing it.
  const frame = sample.toVideoFrame()
  context.drawImage(frame, 0, 0, width, height)
  frame.close()
  const { data: pixels } = context.getImageData(0, 0, width, height)
  const halfWidth = Math.ceil(width / 2)
  const second = width * height
  const third = second + halfWidth * Math.ceil(height / 2)
  if (planes.length !== 2 * third - second) planes = new Uint8Array(2 * third - second)
  for (let y = 0; y < height; y++) {
    for (let x = 0, from = 4 * y * width; x < width; x++, from += 4) {
      const r = pixels[from] as number
      const g = pixels[from + 1] as number
      const b = pixels[from + 2] as number
      planes[y * width + x] = 16.5 + 0.1826 * r + 0.6142 * g + 0.062 * b
      if (x % 2 || y % 2) continue
      const at = (y / 2) * halfWidth + x / 2
      planes[second + at] = 128.5 - 0.1006 * r - 0.3386 * g + 0.4392 * b
      planes[third + at] = 128.5 + 0.4392 * r - 0.3989 * g - 0.0403 * b
    }
  }
  const { microsecondTimestamp: timestamp, microsecondDuration: duration } = sample
  const colorSpace = { matrix: 'bt709', primaries: 'bt709', transfer: 'bt709', fullRange: false } as const
  const init = { format: 'I420', codedWidth: width, codedHeight: height, timestamp, duration, colorSpace } as const
  return new VideoSample(new VideoFrame(planes, init))
}
