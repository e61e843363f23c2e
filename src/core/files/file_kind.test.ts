import { zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { detectEncoding, identify } from './file_kind'

const gbk = [0xd6, 0xd0, 0xce, 0xc4]
const utf8 = new TextEncoder()

test.each([
  [[0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0, 0, 0, 13], 'png', '未知二进制编码'],
  [[0xff, 0xd8, 0xff, 0x00], 'jpg', '未知二进制编码'],
  [[0, 0, 0, 20, ...utf8.encode('ftypqt  \0\0\0\0')], 'mov', '未知二进制编码'],
  [[0, 0, 0, 24, ...utf8.encode('ftypheic\0\0\0\0mif1')], 'heic', '未知二进制编码'],
  [[...zipSync({ 'xl/workbook.xml': [] as never })], 'xlsx', '未知二进制编码'],
  [[...utf8.encode('BMI 指数')], 'txt', 'UTF-8'],
  [[...utf8.encode('<?xml version="1.0"?>\n<svg/>')], 'xml', 'ASCII / UTF-8'],
  [[...utf8.encode('RIFF1234WEBP')], 'webp', 'ASCII / UTF-8'],
  [[...utf8.encode('RIFF1234WAVE')], 'wav', 'ASCII / UTF-8'],
  [[...utf8.encode('中文')], 'txt', 'UTF-8'],
  [[0xef, 0xbb, 0xbf, ...utf8.encode('中文')], 'txt', 'UTF-8 BOM'],
  [[0xa4, 0xa4, 0xa4, 0xe5, 0xb4, 0xfa, 0xb8, 0xd5, 0xa4, 0xba, 0xae, 0x65], 'txt', 'Big5（推测）'],
  [gbk, 'txt', 'GBK / GB18030（推测）'],
  [[0x82, 0xcd, 0x82, 0xb6, 0x82, 0xdf, 0x82, 0xc9], 'txt', 'Shift-JIS（推测）'],
  [[0x2d, 0x4e, 0x87, 0x65, 0x0a, 0], 'txt', 'UTF-16 LE（推测）'],
  [[0, 0x48, 0, 0x69], 'txt', 'UTF-16 BE（推测）'],
])('a file is what its bytes say', async (bytes, extension, encoding) => {
  const file = new Blob([Uint8Array.from(bytes)])
  expect((await identify(file)).extension).toBe(extension)
  expect(await detectEncoding(file)).toBe(encoding)
})

test('a text of plain letters has the code that every program reads', async () => {
  const { mime, description } = await identify(new Blob(['name,age']))
  expect([mime, description]).toEqual(['text/plain;charset=utf-8', 'UTF-8 文本'])
})
