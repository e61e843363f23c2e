import * as ColorTools from '@/core/color_tools'
import { FormatError } from '@/core/errors'
import type { OpaquePicture } from '@/core/pictures/png_file'
import { randomNumbers } from '@/core/random'

const longestSide = 4096
const mostPixels = 16_000_000

export function requireCanvas(
  width: number,
  height: number,
  tooLarge = '图片最大 4096 × 4096，且不超过 1600 万像素',
): void {
  if (width < 1 || height < 1) throw new FormatError('图片宽高必须大于 0')
  if (Math.max(width, height) > longestSide || width * height > mostPixels) throw new FormatError(tooLarge)
}

export function solid(width: number, height: number, color: string): OpaquePicture {
  requireCanvas(width, height, '图片最大支持 4096 × 4096，且总像素不超过 1600 万')
  const pixel = Uint8Array.from(ColorTools.parseHex(color))
  const data = new Uint8Array(3 * width * height)
  data.set(pixel)
  // What is there already is copied behind itself, twice as much each time.
  for (let filled = 3; filled < data.length; filled *= 2) data.copyWithin(filled, 0, filled)
  return { width, height, data }
}

/** As CSS draws it: 0° runs upwards, 90° to the right, and the corners are reached exactly. */
export function gradient(start: string, end: string, angle: number): OpaquePicture {
  const { width, height } = { width: 1920, height: 1080 }
  const from = ColorTools.parseHex(start)
  const to = ColorTools.parseHex(end)
  const turn = (angle * Math.PI) / 180
  const [right, down] = [Math.sin(turn), -Math.cos(turn)]
  const length = Math.max(1, Math.abs(right) * width + Math.abs(down) * height)
  const data = new Uint8Array(3 * width * height)
  for (let y = 0, at = 0; y < height; y++) {
    const row = ((y - height / 2) * down) / length + 0.5
    for (let x = 0; x < width; x++) {
      const share = Math.min(1, Math.max(0, ((x - width / 2) * right) / length + row))
      for (let channel = 0; channel < 3; channel++, at++) {
        const first = from[channel] as number
        data[at] = first + ((to[channel] as number) - first) * share + 0.5
      }
    }
  }
  return { width, height, data }
}

interface NoiseSettings {
  readonly color: string
  readonly width: number
  readonly height: number
  readonly seed: number
  /** 0 to 1. */
  readonly intensity: number
}

/** A grain that is the same each time for the same seed. */
export function noise({ color, width, height, seed, intensity }: NoiseSettings): OpaquePicture {
  if (width < 8 || height < 8 || width * height > mostPixels || !(intensity >= 0 && intensity <= 1)) {
    throw new FormatError('纹理尺寸或强度无效')
  }
  const digits = color.replace('#', '')
  if (!/^[\da-f]{6}$/i.test(digits)) throw new FormatError('颜色应为 6 位 HEX')
  const base = ColorTools.parseHex(digits)
  const random = randomNumbers(BigInt(seed))
  const data = new Uint8ClampedArray(3 * width * height)
  for (let at = 0; at < data.length; at += 3) {
    const shift = (random(2 ** 32) / 2 ** 31 - 1) * 255 * intensity
    const whole = Math.sign(shift) * Math.round(Math.abs(shift))
    for (let channel = 0; channel < 3; channel++) data[at + channel] = (base[channel] as number) + whole
  }
  return { width, height, data: new Uint8Array(data.buffer) }
}
