import { expect, test } from 'vitest'
import * as StructuredDataTools from './structured_data_tools'

test('a pasted table becomes CSV with all its cells', () => {
  const { tableToCsv } = StructuredDataTools
  expect(tableToCsv('\n \n\t一月\t二月\r\n收入\t1,200\t\n\n', '\t')).toEqual({
    text: ',一月,二月\r\n收入,"1,200",',
    lineCount: 2,
    isUncut: false,
  })
  expect(tableToCsv('a|b', '\t').isUncut).toBe(true)
  expect(tableToCsv('a|b||c\n\n单列', '|').text).toBe('a,b,,c\r\n\r\n单列')
  expect(tableToCsv('+---+----+\n| a |  b |\n+---+----+\n|   |  2 |\n+---+----+', '|').text).toBe('a,b\r\n,2')
  expect(tableToCsv('a | b\n:--- | ---\n1 | -', '|').text).toBe('a,b\r\n1,-')
  expect(tableToCsv('|a|b|\n|:-:|-|\n|x \\| y|\\||\n|-|-|', '|').text).toBe('a,b\r\nx | y,|\r\n-,-')
  expect(tableToCsv('"一\r\n""二"""\t"三"\r\n"四\t五', '\t').text).toBe('"一\n""二""","""三"""\r\n"""四",五')
  expect(() => tableToCsv('\n\t\n', '\t')).toThrow('请粘贴表格内容')
})

test('CSV becomes objects by its header, or lists without one', () => {
  const convert = (text: string, hasHeader = true) => {
    const json = StructuredDataTools.csvToJson(text, hasHeader)
    expect(String(json.text).split('\n')).toHaveLength(json.lineCount)
    return JSON.parse(String(json.text))
  }
  expect(convert(' name ,age,10\n 张三 ,007\n李四,,x,surplus')).toEqual([
    { name: ' 张三 ', age: '007', 10: '' },
    { name: '李四', age: '', 10: 'x' },
  ])
  expect(convert(',mpg\nMazda,21')).toEqual([{ 列1: 'Mazda', mpg: '21' }])
  expect(convert('账单\n时间,单号,备注,\n5月,123\t,,')).toEqual([{ 时间: '5月', 单号: '123', 备注: '' }])
  expect(convert('订单\n="0123"\n"=""4"""\n="a"&"b"')).toEqual([{ 订单: '0123' }, { 订单: '4' }, { 订单: '="a"&"b"' }])
  expect(convert('a,b', false)).toEqual([['a', 'b']])
  expect(StructuredDataTools.csvToJson('a\n1,\n2,3', true).cutRows).toBe(1)
})

test.each([
  [',,\n,', 'CSV 中没有可转换的数据'],
  ['a,b', 'CSV 至少需要表头和一行数据'],
  ['账单,,\na,b,\n1,2,', '请先删去表头上方的说明'],
  ['a,a \n1,2', 'CSV 表头不能重复（第 2 列）'],
])('the CSV %j is refused: %s', (text, message) => {
  expect(() => StructuredDataTools.csvToJson(text, true)).toThrow(message)
})

test('a JSON list becomes CSV', () => {
  const { jsonToCsv } = StructuredDataTools
  expect(jsonToCsv('[{"a":1},{"b":{"c":true},"a":null}]').text).toBe('a,b\r\n1,\r\n,"{""c"":true}"')
  expect(jsonToCsv('[[1.0,"x",12345678901234567890],[]]')).toEqual({
    text: '1.0,x,12345678901234567890\r\n',
    lineCount: 1,
  })
})

test.each([
  ['', '请输入 JSON 内容'],
  ['[1,', 'JSON 格式无效，位置：3'],
  ['[]', 'JSON 顶层必须是非空数组'],
  ['{"a":[]}', 'JSON 顶层必须是非空数组'],
  ['[[],{}]', 'JSON 数组中的元素必须全部是对象或全部是数组（第 2 项不是）'],
  [JSON.stringify(Array.from({ length: 4000 }, (_, at) => ({ [`name${at}`]: 1 }))), '表格过大'],
])('the JSON %.20s is refused: %s', (text, message) => {
  expect(() => StructuredDataTools.jsonToCsv(text)).toThrow(message)
})
