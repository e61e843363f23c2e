import type { Exact } from '@/core/exact'
import { units } from '@/data/reference/units'
import type { Outcome } from '@/domain/services/calculators/outcome'
import {
  convert,
  convertFuelEconomy,
  convertTemperature,
  economyUnits,
  temperatureUnits,
} from '@/domain/services/calculators/units'
import { choice, exactNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

type Given = { readonly value: Exact; readonly unit: string }

function converter(names: readonly string[], start: string, compute: (given: Given) => Outcome) {
  return calculator({
    fields: {
      value: exactNumber('数值', { min: -1e300, max: 1e300, start: '1' }),
      unit: choice('单位', Object.fromEntries(names.map((name) => [name, name])), { kind: 'list', start }),
    },
    compute,
  })
}

const ofKind = (kind: keyof typeof units) =>
  converter(
    units[kind].units.map(([name]) => name),
    units[kind].start,
    (given) => convert(units[kind].units, given),
  )

const calculators: Calculators = {
  'length-converter': ofKind('length'),
  'weight-converter': ofKind('weight'),
  'pressure-converter': ofKind('pressure'),
  'power-converter': ofKind('power'),
  'data-size-converter': ofKind('dataSize'),
  'angle-converter': ofKind('angle'),
  'force-converter': ofKind('force'),
  'density-converter': ofKind('density'),
  'time-converter': ofKind('time'),
  'energy-converter': ofKind('energy'),
  'area-converter': ofKind('area'),
  'volume-converter': ofKind('volume'),
  'speed-converter': ofKind('speed'),
  'temperature-converter': converter(temperatureUnits, '摄氏度', convertTemperature),
  'fuel-economy-converter': converter(economyUnits, '升每百公里', convertFuelEconomy),
}

const UnitsPage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />

export { UnitsPage as MeasurementToolPage, UnitsPage as UnitConverterPage }
