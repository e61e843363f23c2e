import { expect, test } from 'vitest'
import { isBrokenOff } from './broken_off'

const text = (content: string) => Uint8Array.from(content, (sign) => sign.charCodeAt(0))
/** Each says that it has 100 bytes. */
const films = {
  MKV: text('\x1a\x45\xdf\xa3\x84head\x18\x53\x80\x67\x40\x55'),
  AVI: text('RIFF\x5c\0\0\0AVI LIST'),
  AIFF: text('FORM\0\0\0\x5cAIFF'),
  WMV: text(`0\x26\xb2\x75${'.'.repeat(26)}\xa1\xdc\xab\x8c\x47${'.'.repeat(35)}\x64\0\0\0\0\0\0\0`),
  FLV: text('FLV\x01 onMetaData filesize\0\x40\x59\0\0\0\0\0\0'),
}

test.each(Object.entries(films))('%s tells that it breaks off', async (_, head) => {
  const film = new Uint8Array(101)
  film.set(head)
  expect(await Promise.all([99, 100, 101].map((size) => isBrokenOff(new Blob([film.slice(0, size)]))))).toEqual([
    true,
    false,
    false,
  ])
})

test.each([
  ['a recording that never got its size', text('\x1a\x45\xdf\xa3\x18\x53\x80\x67\x01\xff\xff\xff\xff\xff\xff\xff')],
  ['a film that says nothing', text('FLV\x01')],
])('%s counts as whole', async (_, film) => {
  expect(await isBrokenOff(new Blob([film]))).toBe(false)
})
