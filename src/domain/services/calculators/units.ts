import { FormatError } from '@/core/errors'
import { Exact, plain } from '@/core/exact'
import { type Measure, readMeasure, type Unit } from '@/core/measures'
import { narrow } from '@/core/number_text'
import { evaluate } from './expression'
import type { Outcome } from './outcome'

/** Names that mean another unit in everyday life. */
const notes: Readonly<Record<string, string>> = {
  寸: '屏幕、电视和轮胎说的“寸”是英寸，请改选英寸',
  卡: '食品和运动说的“卡路里”是千卡（大卡），请改选千卡',
}

/** Every other unit of a kind, for a value in one of them. */
export function convert(units: readonly Unit[], { value, unit }: { value: Exact; unit: string }): Outcome {
  const factor = Exact.of(units.find(([name]) => name === unit)?.[2] ?? 1)
  const converted = conversion(units, value, unit, ([, , other]) => value.times(factor).by(Exact.of(other)))
  const note = notes[unit]
  return note ? { ...converted, notes: [note] } : converted
}

function conversion<Known extends readonly [name: string, sign: string, ...unknown[]]>(
  units: readonly Known[],
  value: Exact,
  unit: string,
  convertTo: (other: Known) => Exact,
): Outcome {
  return {
    headline: `${plain(value)} ${unit} =`,
    rows: units
      .filter(([name]) => name !== unit)
      .map((other) => [other[1] ? `${other[0]} ${other[1]}` : other[0], plain(convertTo(other))]),
  }
}

const temperatures = [
  ['摄氏度', '°C', '273.15', '1', '℃ 度 ° C'],
  ['华氏度', '°F', '459.67', '5/9', '℉ 度 ° F'],
  ['开尔文', 'K', '0', '1', ''],
] as const

/** These don't begin at the same zero. */
export function convertTemperature({ value, unit }: { value: Exact; unit: string }): Outcome {
  const [, , shift, factor] = temperatures.find(([name]) => name === unit) ?? temperatures[2]
  const kelvin = value.plus(Exact.of(shift)).times(Exact.of(factor))
  if (kelvin.isBelow(Exact.zero)) throw new FormatError('温度不能低于绝对零度')
  return conversion(temperatures, value, unit, ([, , shift, factor]) =>
    kelvin.by(Exact.of(factor)).minus(Exact.of(shift)),
  )
}

/** Angles with a π are in radians, whatever is chosen: "2π/3", "π/4 rad". */
export function readAngle(typed: string, units: readonly Unit[], chosen: string): Measure | undefined {
  if (!/π|pi/i.test(typed)) return readMeasure(typed, units, chosen)
  return { value: evaluate(typed.replace(/(?:弧度|rad)\s*$/i, ''), 'radians'), unit: '弧度' }
}

/** "1:23:45" too. */
export function readTime(typed: string, units: readonly Unit[], chosen: string): Measure | undefined {
  return readMeasure(narrow(typed).replace(/^\s*(\d+):(\d\d):(\d\d)\s*$/, '$1小时$2分$3秒'), units, chosen)
}

const perLitre = (factor: string) => (value: Exact) => value.times(Exact.of(factor))
const kilometres = (factor: string) => (value: Exact) => value.by(Exact.of(factor))
const hundredBy = (value: Exact) => Exact.of(100).by(value)

/** How to kilometres for each litre, and back: litres for 100 km count the other way round. Then what else people write. */
const economies = [
  ['升每百公里', 'L/100km', hundredBy, hundredBy, 'L 升 个油 升/百公里 升/100公里 L/100公里'],
  ['千米每升', 'km/L', perLitre('1'), kilometres('1'), '公里每升 公里/升 千米/升'],
  ['英里每加仑（美）', 'mpg', perLitre('1.609344/3.785411784'), kilometres('1.609344/3.785411784'), ''],
  ['英里每加仑（英）', 'mpg', perLitre('1.609344/4.54609'), kilometres('1.609344/4.54609'), ''],
] as const

export function convertFuelEconomy({ value, unit }: { value: Exact; unit: string }): Outcome {
  if (!value.isAbove(Exact.zero)) throw new FormatError('油耗必须大于 0')
  const [, , toKilometres] = economies.find(([name]) => name === unit) ?? economies[0]
  const distance = toKilometres(value)
  return conversion(economies, value, unit, ([, , , back]) => back(distance))
}

/** For reading: between these no factor leads. */
export const temperatureUnits: readonly Unit[] = temperatures.map(([name, sign, , , others]) => [
  name,
  sign,
  '1',
  others,
])
export const economyUnits: readonly Unit[] = economies.map(([name, sign, , , others]) => [name, sign, '1', others])
