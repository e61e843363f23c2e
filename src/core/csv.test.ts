import { expect, test } from 'vitest'
import { parseCsv, rowsToCsv } from './csv'

test.each([
  [
    'a,"b,c"\r\n"d""e",f\n\n',
    [
      ['a', 'b,c'],
      ['d"e', 'f'],
    ],
  ],
  [
    'x,y\n,,\r1,2',
    [
      ['x', 'y'],
      ['1', '2'],
    ],
  ],
  ['ab"c,"ab"c"d"\n ', [['ab"c', 'abc"d"'], [' ']]],
  ['"两\r\n行",', [['两\r\n行', '']]],
  [
    '姓名,工号\t"部\t门"\n张三\t研发,一组',
    [
      ['姓名,工号', '部\t门'],
      ['张三', '研发,一组'],
    ],
  ],
  [
    'a;b\n1,5;',
    [
      ['a', 'b'],
      ['1,5', ''],
    ],
  ],
  ['sep=|\r\na,b|c', [['a,b', 'c']]],
  ['a;b|c,d', [['a;b|c', 'd']]],
  ['a|b，c', [['a', 'b，c']]],
  [
    'a，b\n1，2',
    [
      ['a', 'b'],
      ['1', '2'],
    ],
  ],
  [
    ',a\n"",b,""',
    [
      ['', 'a'],
      ['', 'b', ''],
    ],
  ],
  [
    '账单,,,\n注：\n时间,金额,备注,\n5月,12,,\n',
    [
      ['时间', '金额', '备注', ''],
      ['5月', '12', '', ''],
    ],
  ],
  ['感想\n好\n快, 稳, 省\n行', [['感想'], ['好'], ['快', ' 稳', ' 省'], ['行']]],
])('%j is read', (text, rows) => {
  expect(parseCsv(text)).toEqual(rows)
})

test('what is written is read again', () => {
  const rows = [
    ['a b', 'x,y', 'q"r', '007'],
    ['两\n行', '', ' \t'],
  ]
  expect(rowsToCsv(rows)).toBe('a b,"x,y","q""r",007\r\n"两\n行",, \t')
  expect(parseCsv(rowsToCsv(rows))).toEqual(rows)
})

test('an open quotation mark and a blank text are refused', () => {
  expect(() => parseCsv('a\nb,"c\nd')).toThrow('CSV 存在未闭合的双引号（第 2 行，第 3 列）')
  expect(() => parseCsv(' \n')).toThrow('请输入 CSV 内容')
})
