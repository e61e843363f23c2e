import { expect, test } from 'vitest'
import { optionsOf } from './media_arguments'
import type { MediaOperation } from './media_model'
import { pictureBitrate } from './picture_bitrate'

const source = { width: 1280, height: 720, bitRate: 1_000_000, codec: 'h264' }

test.each<[MediaOperation, chosen: number | undefined, width: number, bitrate: number]>([
  ['trimVideo', 4_000_000, 1280, 1_000_000],
  ['trimVideo', 500_000, 1280, 500_000],
  ['resizeVideo', 4_000_000, 640, 353_553],
  ['resizeVideo', 4_000_000, 2560, 1_000_000],
  ['rotateVideo', undefined, 1280, 1_000_000],
  ['convertVideo', 4_000_000, 1280, 1_000_000],
])('%s with %s chosen, %s wide', (operation, videoBitrate, width, bitrate) => {
  const made = { width, height: (width * 9) / 16 }
  expect(pictureBitrate(operation, optionsOf({ videoBitrate }), source, made)).toBe(bitrate)
})

test('what a newer codec tells may take twice as much', () => {
  const options = optionsOf({ videoBitrate: 4_000_000 })
  expect(pictureBitrate('convertVideo', options, { ...source, codec: 'hevc' })).toBe(2_000_000)
})
