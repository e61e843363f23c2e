import { FormatError } from '@/core/errors'
import { type Measure, readMeasure, type Unit } from '@/core/measures'
import { units } from '@/data/reference/units'
import type { Outcome } from '@/domain/services/calculators/outcome'
import {
  convert,
  convertFuelEconomy,
  convertTemperature,
  economyUnits,
  readAngle,
  readTime,
  temperatureUnits,
} from '@/domain/services/calculators/units'
import { choice, line, required } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

type Convert = (given: Measure) => Outcome

const value = required(line('数值', { start: '1', inputMode: 'text' }))

/** What is typed with its unit needs no other one chosen. */
function converter(units: readonly Unit[], start: string, convertFrom: Convert, read = readMeasure) {
  const names = units.map(([name]) => [name, name])
  return calculator({
    fields: { value, unit: choice('单位', Object.fromEntries(names), { kind: 'list', start }) },
    compute({ value, unit }) {
      const given = read(value, units, unit)
      if (!given) throw new FormatError('数值不是有效的数字')
      return convertFrom(given)
    },
  })
}

const ofKind = (kind: keyof typeof units, read?: typeof readMeasure) =>
  converter(units[kind].units, units[kind].start, (given) => convert(units[kind].units, given), read)

const calculators: Calculators = {
  'length-converter': ofKind('length'),
  'weight-converter': ofKind('weight'),
  'pressure-converter': ofKind('pressure'),
  'power-converter': ofKind('power'),
  'data-size-converter': ofKind('dataSize'),
  'angle-converter': ofKind('angle', readAngle),
  'force-converter': ofKind('force'),
  'density-converter': ofKind('density'),
  'time-converter': ofKind('time', readTime),
  'energy-converter': ofKind('energy'),
  'area-converter': ofKind('area'),
  'volume-converter': ofKind('volume'),
  'speed-converter': ofKind('speed'),
  'temperature-converter': converter(temperatureUnits, '摄氏度', convertTemperature),
  'fuel-economy-converter': converter(economyUnits, '升每百公里', convertFuelEconomy),
}

const UnitsPage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />

export { UnitsPage as MeasurementToolPage, UnitsPage as UnitConverterPage }
