import { expect, test } from 'vitest'
import { copyText, entries, search, toCsv } from './ascii_table_tools'

test.each([
  ['65', 'A'],
  ['６５', 'A'],
  ['+65', 'A'],
  ['0X41', 'A'],
  ['41', ')'],
  ['0a', 'LF'],
  ['换行', 'LF'],
  ['Tab', 'HT'],
  ['\\n', 'LF'],
  ['7f', 'DEL'],
  ['200', ''],
  ['0x80', ''],
  ['小写字母 z', 'z'],
  ['a', 'ACK NAK CAN SPACE A a'],
])('%s finds "%s"', (query, characters) => {
  expect(
    search(query)
      .map(({ character }) => character)
      .join(' '),
  ).toBe(characters)
})

test('the table is copied as CSV, a row for pasting into a sheet', () => {
  expect(search(' ')).toHaveLength(128)
  const lines = toCsv(entries).split('\n')
  expect(lines).toHaveLength(129)
  expect(lines[35]).toBe('34,22,"""","可打印符号"')
  expect(search('32').map(copyText)).toEqual(['32\t20\tSPACE\t空格'])
})
