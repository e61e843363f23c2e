import { expect, test } from 'vitest'
import { Exact } from '@/core/exact'
import { units } from '@/data/reference/units'
import { convert, convertFuelEconomy, convertTemperature, readAngle, readTime } from './units'

test.each([
  ['length', '1', '英里', { 千米: '1.609344', 英尺: '5280' }],
  ['length', '175', '厘米', { 尺: '5.25', 英尺: '5.74146981627' }],
  ['weight', '150', '磅', { 千克: '68.0388555' }],
  ['weight', '1', '金衡盎司', { 克: '31.1034768' }],
  ['pressure', '2.3', '巴', { 磅每平方英寸: '33.3586796779' }],
  ['pressure', '120', '毫米汞柱', { 千帕: '15.9986864898' }],
  ['power', '150', '米制马力', { 千瓦: '110.3248125' }],
  ['power', '1', '千瓦', { 米制马力: '1.3596216173' }],
  ['dataSize', '1', 'GB', { MB: '1024' }],
  ['dataSize', '1', 'TB（硬盘标称）', { GB: '931.322574615' }],
  ['angle', '180', '度', { 弧度: '3.14159265359', '密位（6000 制）': '3000' }],
  ['force', '100', '牛', { 磅力: '22.48089431' }],
  ['density', '1', '克每立方厘米', { 千克每立方米: '1000', 磅每立方英尺: '62.4279605761' }],
  ['density', '1', '磅每立方英尺', { 千克每立方米: '16.018463374' }],
  ['time', '1', '年（365 天）', { 小时: '8760', 周: '52.1428571429' }],
  ['energy', '1', '千瓦时（度）', { '千卡（大卡）': '860.420650096' }],
  ['area', '100', '平方米', { 亩: '0.15', 平方英尺: '1076.39104167' }],
  ['volume', '1', '石油桶', { 美制加仑: '42' }],
  ['speed', '100', '千米每时', { 米每秒: '27.7777777778', 英里每时: '62.1371192237' }],
] as const)('%s: %s %s', (kind, value, unit, expected) => {
  const { rows = [] } = convert(units[kind].units, { value: Exact.of(value), unit })
  const found = Object.fromEntries(rows.map(([label, value]) => [label.split(/ [^\u4e00-\u9fff]+$/)[0], value]))
  expect(found).toMatchObject(expected)
})

test('temperatures and fuel use have rules of their own', () => {
  const rows = ({ rows = [] }: ReturnType<typeof convertTemperature>) => rows.map(([, value]) => value)
  const of = (value: string, unit: string) => ({ value: Exact.of(value), unit })
  expect(rows(convertTemperature(of('37', '摄氏度')))).toEqual(['98.6', '310.15'])
  expect(rows(convertTemperature(of('-40', '华氏度')))).toEqual(['-40', '233.15'])
  expect(() => convertTemperature(of('-1', '开尔文'))).toThrow('温度不能低于绝对零度')
  expect(rows(convertFuelEconomy(of('8', '升每百公里'))).slice(0, 2)).toEqual(['12.5', '29.4018229167'])
  expect(rows(convertFuelEconomy(of('30', '英里每加仑（美）')))[0]).toBe('7.84048611111')
  expect(() => convertFuelEconomy(of('0', '千米每升'))).toThrow('油耗必须大于 0')
})

test('an angle with a π is in radians, and clocks show hours, minutes and seconds', () => {
  const angle = readAngle('3π/4 rad', units.angle.units, '度')
  expect(angle && convert(units.angle.units, angle).rows).toContainEqual(['度 °', '135'])
  const time = readTime('1:23:45', units.time.units, '天')
  expect(time && convert(units.time.units, time).rows).toContainEqual(['秒 s', '5025'])
})
