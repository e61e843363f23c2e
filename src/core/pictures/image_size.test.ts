import { expect, test } from 'vitest'
import { readImageSize } from './image_size'

const bytes = (text: string) => Uint8Array.from(text, (character) => character.charCodeAt(0))

test.each([
  ['PNG', '\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x20\x01\0\0\0\x0a', [8193, 10]],
  ['GIF', 'GIF89a\x2c\x01\x0a\0', [300, 10]],
  ['BMP, top row first', `BM${'\0'.repeat(12)}\x28\0\0\0\x2c\x01\0\0\xf6\xff\xff\xff`, [300, 10]],
  ['JPEG with metadata', '\xff\xd8\xff\xe1\0\x04ab\xff\xff\xc2\0\x11\x08\0\x0a\x01\x2c\x03', [300, 10]],
  [
    'JPEG with stray bytes between its parts',
    '\xff\xd8ab\xff\xe1\0\x04ab\0\xff\xc2\0\x11\x08\0\x0a\x01\x2c\x03',
    [300, 10],
  ],
  ['lossy WebP', `RIFF\0\0\0\0WEBPVP8 ${'\0'.repeat(10)}\x2c\x01\x0a\0`, [300, 10]],
  ['lossless WebP', 'RIFF\0\0\0\0WEBPVP8L\0\0\0\0\x2f\x2b\x41\x02\0', [300, 10]],
  ['extended WebP', `RIFF\0\0\0\0WEBPVP8X${'\0'.repeat(8)}\x2b\x01\0\x09\0\0`, [300, 10]],
])('%s', (_kind, head, [width, height]) => {
  expect(readImageSize(bytes(head))).toEqual({ width, height })
})

test.each(['', 'text', '\x89PNG\r\n\x1a\n', '\xff\xd8\xff\xe0\0\x10'])('no picture: %j', (head) => {
  expect(readImageSize(bytes(head))).toBeUndefined()
})
