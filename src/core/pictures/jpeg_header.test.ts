import { expect, test } from 'vitest'
import { readJpegHeader } from './jpeg_header'

test('a camera notes how a photo is turned and its focal length', () => {
  const details = '\0\x01\xa4\x05\0\x03\0\0\0\x01\0\x1a\0\0\0\0\0\0'
  const main = '\0\x02\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\x87\x69\0\x04\0\0\0\x01\0\0\0\x26\0\0\0\0'
  const notes = `Exif\0\0MM\0*\0\0\0\x08${main}${details}`
  const photo = `\xff\xd8\xff\xe1\0${String.fromCharCode(notes.length + 2)}${notes}\xff\xc0\0\x11\x08\0\x0a\x01\x2c\x03`
  const bytes = Uint8Array.from(photo, (character) => character.charCodeAt(0))
  const header = { width: 300, height: 10, components: 3, orientation: 6, filmLength: 26 }
  expect(readJpegHeader(new DataView(bytes.buffer))).toEqual(header)
})
