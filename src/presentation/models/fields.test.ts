import { expect, test } from 'vitest'
import { Exact } from '@/core/exact'
import { units } from '@/data/reference/units'
import { color, date, exactNumber, exactNumbers, onlyIf, optional, wholeNumber } from './fields'
import { type Field, isThere } from './form'

const height = exactNumber('身高', { min: 50, max: 250 })
const months = wholeNumber('期数', { min: 1, max: 480 })
const data = exactNumbers('数据', { max: 3 })

const cases: [Field<string, unknown>, string, unknown][] = [
  [height, ' 170 ', Exact.of(170)],
  [height, '１７０．５', Exact.of(170.5)],
  [height, '', '请输入身高'],
  [height, '1,5', '身高不是有效的数字'],
  [height, '17\t5', '身高不是有效的数字'],
  [height, '2²', '身高不是有效的数字'],
  [height, '1e999', '身高不是有效的数字'],
  [height, '300', '身高必须在 50 到 250 之间'],
  [months, '1.5', '期数必须是整数'],
  [exactNumber('金额', { min: 0, max: 1e9 }), '1,234,567.5', Exact.of(1234567.5)],
  [exactNumber('月供', { min: 0, max: 1e9, unit: '元' }), '4,490.45 元', Exact.of(4490.45)],
  [exactNumber('月供', { min: 0, max: 1e9, unit: '元' }), '￥1.5 万', Exact.of(15_000)],
  [exactNumber('贷款', { min: 0, max: 1e5, unit: '万元' }), '100万', Exact.of(100)],
  [exactNumber('贷款', { min: 0, max: 1e5, unit: '万元' }), '500,000元', Exact.of(50)],
  [exactNumber('月供', { min: 0, max: 1e9, unit: '元' }), '3万万', '月供不是有效的数字'],
  [exactNumber('月供', { min: 0, max: 1e9, unit: '元' }), 'RMB 三千五百块', Exact.of(3500)],
  [exactNumber('账单', { min: 0, max: 1e9, unit: '元' }), '三块五', Exact.of(3.5)],
  [exactNumber('账单', { min: 0, max: 1e9, unit: '元' }), '12 50', '账单不是有效的数字'],
  [exactNumber('账单', { min: 0, max: 1e9, unit: '元' }), '1,234.5万', Exact.of(12_345_000)],
  [exactNumber('贷款', { min: 0, max: 1e5, unit: '万元' }), '120w', Exact.of(120)],
  [exactNumber('体重', { min: 0, max: 500, unit: 'kg', units: units.weight.units }), '130斤', Exact.of(65)],
  [wholeNumber('天数', { min: 0, max: 500, unit: '天', units: units.time.units }), '半年', '天数必须是整数'],
  [wholeNumber('人数', { min: 1, max: 500 }), '4个人', 4],
  [exactNumber('油价', { min: 0, max: 100, unit: '元/L' }), '￥7.85元/升', Exact.of(7.85)],
  [exactNumber('利率', { min: 0, max: 100, unit: '%' }), '４．１％', Exact.of(4.1)],
  [exactNumber('利率', { min: 0, max: 100, unit: '%' }), '百分之三点五', Exact.of(3.5)],
  [exactNumber('金额', { min: 0, max: 1e9 }), '$1 234.50', Exact.of(1234.5)],
  [exactNumber('B', { min: 0, max: 1e9 }), '15%', Exact.of(15)],
  [optional(height), '  ', undefined],
  [optional(height), 'x', '身高不是有效的数字'],
  [data, '1, 2、3\n', ['1', '2', '3'].map(Exact.of)],
  [data, '1,234.50\n5,678.00', ['1234.5', '5678'].map(Exact.of)],
  [data, '1,234\n567\t12,345', ['1234', '567', '12345'].map(Exact.of)],
  [data, '３６．５℃，３７℃', ['36.5', '37'].map(Exact.of)],
  [data, '85 分\n90 分和77 分', ['85', '90', '77'].map(Exact.of)],
  [data, '85、90、77分', ['85', '90', '77'].map(Exact.of)],
  [data, '1. 85\n2. 90', ['85', '90'].map(Exact.of)],
  [data, '语文 92\n数学：85 英语 八十', ['92', '85', '80'].map(Exact.of)],
  [data, '1.5\n2.5', ['1.5', '2.5'].map(Exact.of)],
  [data, '100,200,300', ['100', '200', '300'].map(Exact.of)],
  [data, '1 2 3 4', '数据不能超过 3 项'],
  [data, '1 2 abc', '第 3 个数不是有效的数字：abc'],
  [date('出生日期'), '2026-02-28', new Date(2026, 1, 28)],
  [date('出生日期'), '', '请选择出生日期'],
  [color('颜色', '#000000'), 'fa0', '#FFAA00'],
]

test.each(cases)('%o reads "%s"', ({ read }, shown, expected) => {
  if (typeof expected === 'string' && !expected.startsWith('#')) expect(() => read?.(shown)).toThrow(expected)
  else expect(read?.(shown)).toEqual(expected)
})

test('a field that depends on one that is not there is a mistake in the table', () => {
  const rate = onlyIf('kind', 'fund', height)
  expect([isThere(rate, { kind: 'fund' }), isThere(rate, { kind: 'other' })]).toEqual([true, false])
  expect(() => isThere(rate, { kinds: 'fund' })).toThrow('kind')
})
