import { expect, test } from 'vitest'
import { units } from '@/data/reference/units'
import { plain } from './exact'
import { readMeasure } from './measures'

test.each([
  ['length', '175', '厘米', '175 厘米'],
  ['length', '1米75', '厘米', '1.75 米'],
  ['length', '一米七', '厘米', '1.7 米'],
  ['length', '1米05', '厘米', '1.05 米'],
  ['length', '-1米5', '厘米', '-1.5 米'],
  ['length', '1.75M', '厘米', '1.75 米'],
  ['length', '３０００ｍ', '千米', '3000 米'],
  ['length', '5’6”', '米', '5.5 英尺'],
  ['length', "5'6", '米', '5.5 英尺'],
  ['length', '24寸', '英寸', '24 英寸'],
  ['length', '24寸', '米', '24 寸'],
  ['length', '1 1/2 寸', '英寸', '1.5 英寸'],
  ['length', '3/4', '英寸', '0.75 英寸'],
  ['length', '1.5×10^8 km', '米', '150000000 千米'],
  ['length', '2.5 × 10⁻³', '米', '0.0025 米'],
  ['length', '10 NM', '米', '10 海里'],
  ['length', '10 nm', '米', '10 纳米'],
  ['length', '5µm', '米', '5 微米'],
  ['pressure', '120/80 mmHg', '千帕', undefined],
  ['weight', '120斤', '千克', '120 斤'],
  ['weight', '两斤三两', '千克', '2.3 斤'],
  ['weight', '半斤', '千克', '0.5 斤'],
  ['weight', '八两', '千克', '8 两'],
  ['time', '两个半小时', '天', '2.5 小时'],
  ['time', '1小时30', '天', '1.5 小时'],
  ['time', '3天半', '小时', '3.5 天'],
  ['time', '2周3', '天', '2.42857142857 周'],
  ['dataSize', '1024B', '比特', '1024 字节'],
  ['dataSize', '512g', 'MB', '512 GB'],
  ['power', '5mW', '瓦', undefined],
  ['power', '150马力', '千瓦', '150 米制马力'],
  ['density', '7850 kg/m3', '克每升', '7850 千克每立方米'],
  ['pressure', '1个大气压', '千帕', '1 标准大气压'],
  ['speed', '10米/秒', '千米每时', '10 米每秒'],
  ['dataSize', '100Mb', 'GB', '100 兆比特'],
  ['dataSize', '100mb', 'GB', '100 MB'],
  ['energy', '500卡路里', '千焦', '500 卡'],
  ['energy', '500卡路里', '千卡（大卡）', '500 千卡（大卡）'],
  ['energy', '200Cal', '千焦', '200 千卡（大卡）'],
  ['length', '3斤', '米', undefined],
  ['length', '米', '米', undefined],
] as const)('%s: "%s"', (kind, typed, chosen, expected) => {
  const read = readMeasure(typed, units[kind].units, chosen)
  expect(read && `${plain(read.value)} ${read.unit}`).toBe(expected)
})
