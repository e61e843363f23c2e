import { Exact } from './exact'
import { measureIn, type Unit } from './measures'
import { narrow, withoutBlanks } from './number_text'

const money: readonly Unit[] = [
  ['元', '', '1', '圆 块 块钱 人民币'],
  ['角', '', '0.1', '毛 毛钱'],
  ['分', '', '0.01', '分钱'],
]

/**
 * A sum of money as people write it and banks show it: "￥1.5万", "15k", "1万5", "RMB 1,234.50元", "三块五". It comes in the
 * unit that a bare number counts, such as 万元.
 */
export function readYuan(typed: string, unit = Exact.one): Exact | undefined {
  const [, sign = '', amount = '', yuan] =
    /^([+−-]?)(?:[¥￥]|RMB|CNY|人民币)?(.*?)([元圆块]钱?整?)?$/i.exec(withoutBlanks(narrow(typed))) ?? []
  const number = amount.replace(/(?<=\d)w$/i, '万').replace(/(?<=\d)k$/i, '千')
  const value = Exact.parse(sign + number)
  if (!value) return measureIn('元', money, sign + amount)?.by(unit)
  return yuan || /[万亿萬億]/.test(number) ? value.by(unit) : value
}
