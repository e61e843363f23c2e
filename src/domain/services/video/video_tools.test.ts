import { expect, test } from 'vitest'
import { baseName } from '@/core/file_names'
import { newRaster } from '@/core/pictures/raster'
import * as VideoCompressionTools from './video_compression_tools'
import * as VideoConversionTools from './video_conversion_tools'
import * as VideoGeometryTools from './video_geometry_tools'
import * as VideoGifTools from './video_gif_tools'
import * as VideoMetadataTools from './video_metadata_tools'
import * as VideoSplitTools from './video_split_tools'
import { durationText, sizeText, timeText } from './video_texts'

test.each([
  [10, 3, [0, 3, 6, 9, 10]],
  [8, 1, [0, 1, 2, 3, 4, 5, 6, 7, 8]],
  // Too little is left for a piece of its own.
  [9.1, 3, [0, 3, 6, 9.1]],
  [7.3, 7.3 / 3, [0, 7.3 / 3, (2 * 7.3) / 3, 7.3]],
])('%d s in pieces of %d s', (duration, length, cuts) => {
  const plan = VideoSplitTools.plan(duration, length)
  expect([0, ...plan.map(({ endSeconds }) => endSeconds)]).toEqual(cuts)
  expect(plan.map(({ startSeconds }) => startSeconds)).toEqual(cuts.slice(0, -1))
})

test.each([
  [10, 10 / 3, 1, 10],
  [480, 60, 1, 60],
  [601, 210, 90, 330],
  [3600, 1200, 450, 1800],
])('pieces of %d s have %d s at first, and from %d s to %d s', (duration, ...expected) => {
  const { start, min, max } = VideoSplitTools.pieceLengths(duration)
  expect([start, min, max]).toEqual(expected)
  if (duration > 480) expect(VideoSplitTools.plan(duration, min).length).toBeLessThanOrEqual(8)
})

test('sizes are even and keep their shape', () => {
  expect(VideoGeometryTools.aspectCanvas('16:9', 361)).toEqual({ width: 642, height: 362 })
  expect(VideoGeometryTools.aspectCanvas('9:16', 1080)).toEqual({ width: 1080, height: 1920 })
  const hd = { width: 1920, height: 1080 }
  expect(VideoGeometryTools.resize(true, { width: 1281, height: 90 }, hd)).toEqual({ width: 1282, height: 722 })
  const upright = { width: 2160, height: 3840 }
  expect(VideoGeometryTools.resize(false, upright, hd)).toEqual(upright)
  const compressed = (source: typeof hd & { hasAudio?: true }, scale: number) =>
    VideoCompressionTools.plan({ ...source, durationSeconds: 60 }, { bitrate: 2_000_000, scale })
  expect(compressed(hd, 0.5)).toEqual({ width: 960, height: 540, bitrate: 2_000_000, estimatedBytes: 15_000_000 })
  expect(compressed({ ...hd, hasAudio: true }, 0.5).estimatedBytes).toBe(16_440_000)
  expect(compressed({ width: 1081, height: 1081 }, 1)).toMatchObject({ width: 1080, height: 1080 })
  expect(compressed({ width: 7680, height: 1000 }, 1)).toMatchObject({ width: 3840, height: 500 })
  expect(compressed({ width: 4096, height: 2160 }, 1)).toMatchObject({ width: 3840, height: 2024 })
})

test('what cannot be done has its sentence', () => {
  const source = { width: 1920, height: 1080, durationSeconds: 10 }
  const refusals: [() => unknown, string][] = [
    [() => VideoSplitTools.plan(10, 1), '单次最多生成 8 段，请增大每段时长'],
    [() => VideoSplitTools.plan(3, 3), '分段时长需小于原视频时长'],
    [() => VideoSplitTools.plan(Number.NaN, 3), '视频时长必须大于 0 秒'],
    [() => VideoGeometryTools.aspectCanvas('3:2', 720), '当前支持 1:1、4:3、16:9 与 9:16'],
    [
      () => VideoGeometryTools.resize(false, { width: 3842, height: 90 }, source),
      '输出画面不能超过 3840 × 2160 或 829 万像素',
    ],
    [() => VideoGeometryTools.resize(false, { width: Number.NaN, height: 90 }, source), '输出尺寸不能小于 160 × 90'],
    [
      () => VideoCompressionTools.plan({ ...source, width: 4000, height: 3000 }, { bitrate: 2_000_000, scale: 1 }),
      '输出画面不能超过 829 万像素',
    ],
    [() => VideoConversionTools.validateOutput(' WebM ', ['mp4']), '当前浏览器不能编码 WEBM 视频'],
    [() => VideoConversionTools.validateOutput('mkv', ['mp4']), '当前轻量转换只允许 WebM 或 MP4'],
    [() => VideoGifTools.plan({ frameCount: 25, fps: 8, width: 480 }, source), 'GIF 需要 2 到 24 帧画面'],
  ]
  for (const [act, sentence] of refusals) expect(act).toThrow(sentence)
})

test.each([
  [2.8, 22],
  [600, 42],
])('%d s of a clip play as long as an animation', (seconds, frames) => {
  const source = { width: 1080, height: 1920 }
  const { frameCount, delay } = VideoGifTools.planAtOwnSpeed(seconds, { fps: 8, width: 480 }, source)
  expect(frameCount).toBe(frames)
  expect(Math.abs((frameCount * delay) / 100 / seconds - 1)).toBeLessThan(0.03)
})

test('an animation never enlarges or squashes its frames', async () => {
  const plan = VideoGifTools.plan({ frameCount: 2, fps: 12, width: 800 }, { width: 1080, height: 1920 })
  expect(plan).toEqual({ width: 450, height: 800, delay: 8 })
  const small = VideoGifTools.plan({ frameCount: 2, fps: 2, width: 800 }, { width: 320, height: 180 })
  const bytes = await VideoGifTools.create([newRaster(320, 180), newRaster(640, 360)], small)
  expect([...new Uint16Array(bytes.slice(6, 10).buffer)]).toEqual([320, 180])
})

test('texts', () => {
  expect([0, 12.5, 59.94, 59.97, 75.34, 3725].map(timeText)).toEqual([
    '0:00.0',
    '0:12.5',
    '0:59.9',
    '1:00.0',
    '1:15.3',
    '62:05.0',
  ])
  expect([0, 59.5, 3725].map(durationText)).toEqual(['0:00', '1:00', '62:05'])
  expect([1000, 1_048_575, 1_048_576, 5_000_000].map(sizeText)).toEqual(['1 KB', '1024 KB', '1.00 MB', '4.77 MB'])
  expect(['a/b\\clip.final.mp4', '.hidden', 'name'].map(baseName)).toEqual(['clip.final', '.hidden', 'name'])
  const metadata = { format: 'mp4', durationSeconds: 12, width: 1920, height: 1080, byteLength: 5, hasAudio: true }
  expect(VideoMetadataTools.report(metadata, 'a.mp4').split('\n')).toEqual([
    '{',
    '  "fileName": "a.mp4",',
    '  "format": "mp4",',
    '  "codec": null,',
    '  "durationSeconds": 12.0,',
    '  "width": 1920,',
    '  "height": 1080,',
    '  "aspectRatio": 1.7778,',
    '  "byteLength": 5',
    '}',
  ])
})
