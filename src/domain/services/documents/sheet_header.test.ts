import { expect, test } from 'vitest'
import { columnNames, headerIndex } from './sheet_header'

test.each([
  ['first', 0, '姓名,电话 甲,1'],
  ['under a title', 1, '通讯录, 姓名,电话 甲,1'],
  ['under a title and a note', 2, '工资,, 某厂,,五月 姓名,基本,奖金 甲,1,2'],
  ['under a title, with years', 1, '人口,, 地区,2021,2022 北京,1,2 上海,1,2'],
  ['with a name missing', 0, 'a,,c x,y,z x,y,z'],
  ['with only the second column named', 0, ',金额 甲,1 乙,2'],
  ['above one column with a remark', 0, '名称, 苹果, 梨,甜 桃,'],
])('the row that names the columns stands %s', (_, expected, sheet) => {
  const rows = sheet.split(' ').map((row) => row.split(','))
  const cells = rows.map((row) => row.map((cell) => (/\d/.test(cell) ? cell : JSON.stringify(cell))))
  expect(headerIndex(cells)).toBe(expected)
})

test('every column gets a name of its own', () => {
  expect(columnNames(['金额', '', '金额', '金额2'])).toEqual(['金额', '列2', '金额3', '金额2'])
})
