/*
 * Sends computed pictures through the writer and back through the reader. Results are compared as
 * painted pixels or by delays, loops and sizes, since palettes may come back different. Inputs
 * come from fixed numbers, so runs repeat exactly.
 */
import { expect, test } from 'vitest'
import { paint, readGif, writeGif } from './gif_file'
import { startGif } from './gif_writer'
import { quantize } from './quantize'
import { newRaster } from './raster'

const frame = (shade: number, delay: number) => {
  const picture = newRaster(30, 20)
  // Every seventh pixel is transparent and the others have 200 greens. These 201 colours fit one
  // palette, but three shades together don't, so later frames need palettes of their own.
  for (let at = 0; at < 600; at++) picture.data.set(at % 7 ? [shade, at % 200, 3, 255] : [0, 0, 0, 0], 4 * at)
  return { ...quantize(picture), delay }
}

test('an animation comes back with the same pixels, times and loops', () => {
  const frames = [frame(10, 5), frame(200, 50), frame(90, 1000)]
  for (const loop of [undefined, 0, 3]) {
    const read = readGif(writeGif(frames, { loop }))
    expect(read.loop).toBe(loop)
    expect(read.frames.map(({ delay }) => delay)).toEqual([5, 50, 1000])
    // The delays above have proved that there are three frames, so the fallback never compares a
    // frame with itself.
    for (const [at, back] of read.frames.entries()) expect(paint(back).data).toEqual(paint(frames[at] ?? back).data)
  }
})

test('noise fits into its file, and broken files say so', () => {
  let state = 1
  const noise = newRaster(300, 300)
  for (let at = 0; at < noise.data.length; at++) {
    state = (state * 48271) % 2147483647
    noise.data[at] = at % 4 === 3 ? 255 : state
  }
  const bytes = writeGif([{ ...quantize(noise), delay: 0 }])
  expect(readGif(bytes).frames).toHaveLength(1)
  expect(() => readGif(bytes.subarray(0, bytes.length >> 1))).toThrow('动图文件不完整')
  expect(() => readGif(new Uint8Array(20))).toThrow('请选择 GIF 动图')
})

test('what a loss changes stays within its bounds, and makes the file smaller', () => {
  const noise = (seed: number) => {
    const picture = newRaster(60, 60)
    for (let at = 0; at < 3600; at++) {
      const grey = 100 + ((at * 7919 + seed * 104729) % 1009) / 40
      picture.data.set([grey, grey, grey, 255], 4 * at)
    }
    return picture
  }
  const file = (loss: number) => {
    const gif = startGif({ width: 60, height: 60 }, { loss })
    for (const seed of [1, 2, 3]) gif.add(noise(seed), 5)
    return gif.end()
  }
  expect(file(10).length).toBeLessThan(file(0).length)
  for (const [at, frame] of readGif(file(10)).frames.entries()) {
    const wanted = noise(at + 1).data
    // The writer compares each picture with what the file shows so far, so errors don't add up
    // over frames: a pixel left standing is at most 5 off, one swapped while packing at most 10.
    expect(Math.max(...paint(frame).data.map((value, at) => Math.abs(value - (wanted[at] ?? 0))))).toBeLessThanOrEqual(
      10,
    )
  }
})
