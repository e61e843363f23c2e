import { unzipSync, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { detectEncoding, identify } from '@/core/files/file_kind'
import { inspectZip, zipEntriesCsv } from '@/core/files/zip_directory'
import { deduplicateCsv, detectDelimiter, filterCsvColumns, mergeCsv, splitCsvZip } from './csv_tables'
import { arrayToJsonLines, jsonLinesToArray } from './json_lines'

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
])('a file is what its bytes say', async (bytes, extension, encoding) => {
  const file = new Blob([Uint8Array.from(bytes)])
  expect((await identify(file)).extension).toBe(extension)
  expect(await detectEncoding(file)).toBe(encoding)
})

test('columns and rows of a table', () => {
  expect(detectDelimiter('a;b;c\n"1;2";2;3\n')).toEqual({ delimiter: ';', columns: 3 })
  expect(detectDelimiter('a,b\n"两\n行",2')).toEqual({ delimiter: ',', columns: 2 })
  expect(detectDelimiter('a,b;c,d\n1,2;3')).toEqual({ delimiter: ';', columns: 2 })
  expect(detectDelimiter('省,市,区\n北京市,市辖区')).toEqual({ delimiter: ',', columns: 3 })
  expect(() => detectDelimiter('a;b\n1')).toThrow('无法可靠识别分隔符')
  expect(() => detectDelimiter('a\n"b\nc')).toThrow('存在未闭合引号')
  const table = '姓名,城市,年龄\n张三,北京,20\n李四,上海\n张三,北京,30'
  expect(filterCsvColumns(table, ['年龄', '姓名'])).toBe('年龄,姓名\r\n20,张三\r\n,李四\r\n30,张三')
  expect(filterCsvColumns('ID, Name \n1,a', ['name'])).toBe(' Name \r\na')
  expect(filterCsvColumns('a、b,c,d\n1,2,3', ['a、b', 'c、d'])).toBe('a、b,c,d\r\n1,2,3')
  expect(() => filterCsvColumns(table, ['电话'])).toThrow('选择的列不存在')
  expect(deduplicateCsv(table, ['姓名'])).toBe('姓名,城市,年龄\r\n张三,北京,20\r\n李四,上海')
  expect(deduplicateCsv(table, [])).toContain('30')
  expect(deduplicateCsv('地址\n北京,朝阳\n北京,海淀', [])).toContain('海淀')
})

test('a table is cut into parts and put together again', () => {
  const parts = unzipSync(splitCsvZip('a,b\n1,2\n3,4\n5,6', 2))
  expect(Object.keys(parts)).toEqual(['part-001.csv', 'part-002.csv'])
  const texts = Object.values(parts).map((bytes) => new TextDecoder().decode(bytes))
  expect(texts[1]).toBe('a,b\r\n5,6')
  expect(Array.from(parts['part-001.csv'] ?? []).slice(0, 3)).toEqual([0xef, 0xbb, 0xbf])
  expect(mergeCsv(texts.join('\n---CSV---\n'))).toBe('a,b\r\n1,2\r\n3,4\r\n5,6')
  expect(() => mergeCsv('a,b\n1,2\n---CSV---\na,c\n1,2')).toThrow('CSV 表头不一致')
})

test('JSON Lines keep their numbers and keys', () => {
  const lines = '{"10":1.0,"2":12345678901234567890}\n[]'
  expect(arrayToJsonLines(jsonLinesToArray(`${lines}\n\n`))).toBe(lines)
  expect(() => jsonLinesToArray('1\n\n{')).toThrow('第 3 行不是有效 JSON')
})

test('names in an archive of a Chinese Windows', async () => {
  const zip = Buffer.from(zipSync({ '??1.png': new Uint8Array() }))
  for (let at = zip.indexOf('??'); at >= 0; at = zip.indexOf('??')) zip.set([0xcd, 0xbc], at)
  expect(await inspectZip(new Blob([zip]))).toMatchObject([{ path: '图1.png' }])
})

test('an archive is listed without unpacking it', async () => {
  const zip = zipSync({
    'a/': new Uint8Array(),
    'a/长.txt': [new Uint8Array(1000), { level: 9 }],
    '=1+1.txt': new Uint8Array(),
  }) as Uint8Array<ArrayBuffer>
  const entries = await inspectZip(new Blob(['a program before it', zip]))
  expect(entries).toMatchObject([
    { path: 'a/', isFile: false },
    { path: 'a/长.txt', size: 1000, isFile: true },
    { path: '=1+1.txt' },
  ])
  expect(zipEntriesCsv(entries)).toMatch(
    /^路径,类型,原始大小,压缩大小,压缩率\r\na\/,目录,0,\d,0\.0\r\na\/长.txt,文件,1000,\d+,9\d\.\d\r\n\.\/=1\+1.txt,文件,0,\d,0\.0$/,
  )
  await expect(inspectZip(new Blob(['hello']))).rejects.toThrow('这不是有效的 ZIP 文件')
})
