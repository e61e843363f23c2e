import { expect, test } from 'vitest'
import { fromHex } from '../bytes'
import { textsOfNames } from './zip_names'

// The bytes are those of Python's codecs.
test.each([
  ['GBK', 'cdbc31 c4bfc2bc d5d4c0da', '图1 目录 赵磊'],
  // Alone, the first would be taken for 代刚 in GBK.
  ['Big5', 'b4fab8d5 b7d3a4f9 bb50bb79', '測試 照片 與語'],
  ['Shift-JIS', '8ca990cf8f91 8e67', '見積書 使'],
  ['UTF-8', 'c3a9 e59bbe d0bcd0b8d180', 'é 图 мир'],
])('the names of an archive in %s, which says it nowhere', (_, written, names) => {
  const stored = written.split(' ').map((bytes) => ({ bytes: fromHex(bytes), isUtf8: false, inUnicode: undefined }))
  expect(textsOfNames(stored).join(' ')).toBe(names)
})

test('a name that stands there once more in UTF-8', () => {
  // Packers write a sign in place of what their own code lacks.
  const bytes = fromHex('5f')
  const inUnicode = new DataView(fromHex('000001 e8a3d629 cea9'.replaceAll(' ', '')).buffer, 2)
  expect(textsOfNames([{ bytes, isUtf8: false, inUnicode }])).toEqual(['Ω'])
})
