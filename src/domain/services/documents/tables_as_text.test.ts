import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { deduplicateCsv, detectDelimiter, filterCsvColumns, mergeCsv, splitCsvZip } from './csv_tables'
import { arrayToJsonLines, jsonLinesToArray } from './json_lines'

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
  const bill = '账单,,\r\n时间,商户,金额\r\n5月,超市,12'
  expect(deduplicateCsv(`${bill}\r\n5月,超市,12`, ['时间'])).toBe(bill)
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
