import { expect, test } from 'vitest'
import { decodeUtf8, encodeUtf8 } from './bytes'
import * as FileBase64Tools from './file_base64_tools'

const limit = 20 * 1024 * 1024

test.each([
  ['照片.final.JPG', 'data:image/jpeg;base64,QUJD'],
  ['README', 'data:application/octet-stream;base64,QUJD'],
  ['a.constructor', 'data:application/octet-stream;base64,QUJD'],
])('%s is %s', (name, uri) => {
  const encoded = FileBase64Tools.encode(name, encodeUtf8('ABC'))
  expect(encoded).toMatchObject({ name, size: 3, base64: 'QUJD' })
  expect(FileBase64Tools.dataUri(encoded)).toBe(uri)
})

test.each([
  ['DATA:IMAGE/PNG;BASE64,QUJD', 'ABC', 'image/png', 'png'],
  ['data:image/jpeg;base64,QUJD', 'ABC', 'image/jpeg', 'jpg'],
  [' data:;base64,QU\r\n JD\n', 'ABC', 'application/octet-stream', 'bin'],
  ['data:text/markdown;base64,QQ', 'A', 'text/markdown', 'bin'],
  ['data:text/plain;charset=utf-8;base64,QUJD', 'ABC', 'text/plain', 'txt'],
  ['a { background: url(data:image/png;charset=utf-8;base64,QUJD) no-repeat; }', 'ABC', 'image/png', 'png'],
  ['<img alt="" src="data:image/png;base64,QUJD">', 'ABC', 'image/png', 'png'],
  ['{"icon":"data:image/png;base64,QUJD"}', 'ABC', 'image/png', 'png'],
  ['"QUJD",', 'ABC', 'application/octet-stream', 'bin'],
  ['Pz8_%51UE%3d', '???AA', 'application/octet-stream', 'bin'],
])('%j is read', (text, content, mimeType, extension) => {
  const decoded = FileBase64Tools.decode(text)
  expect([decodeUtf8(decoded.bytes), decoded.mimeType, decoded.extension]).toEqual([content, mimeType, extension])
})

test.each([
  [' \n', '请输入 Base64 内容'],
  ['data:image/png;base64, ', 'Base64 内容为空'],
  ['Q', 'Base64 格式无效，请检查内容是否完整'],
  ['QQ=A', 'Base64 格式无效，请检查内容是否完整'],
  ['QUJD%20', 'Base64 格式无效，请检查内容是否完整'],
])('%j is refused', (text, message) => expect(() => FileBase64Tools.decode(text)).toThrow(message))

test('20 MB and no byte more', () => {
  const largest = FileBase64Tools.encode('a', new Uint8Array(limit))
  expect(FileBase64Tools.decode(largest.base64).bytes).toHaveLength(limit)
  expect(() => FileBase64Tools.encode('a', new Uint8Array(limit + 1))).toThrow('文件不能超过 20 MB')
  expect(() => FileBase64Tools.decode(largest.base64.replace(/=$/, 'A'))).toThrow('还原后的文件不能超过 20 MB')
  expect(() => FileBase64Tools.decode('A'.repeat(27_962_033))).toThrow('还原后的文件不能超过 20 MB')
  expect(() => FileBase64Tools.encode('a', new Uint8Array())).toThrow('文件内容为空')
})
