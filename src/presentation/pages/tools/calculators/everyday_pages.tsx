import { FormatError } from '@/core/errors'
import { Exact } from '@/core/exact'
import { trim } from '@/core/text'
import { units } from '@/data/reference/units'
import * as Everyday from '@/domain/services/calculators/everyday'
import { choice, exactNumber, exactNumbers, line, onlyIf, optional, wholeNumber } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

const duration = (label: string, hint: string): Field<string> => ({
  ...line(label, { hint }),
  read(shown) {
    if (trim(shown) === '') throw new FormatError(`请输入${label}`)
    Everyday.readDuration(shown)
    return shown
  },
})
/** In seconds: nobody runs faster, so "1:05" for 10 km is an hour and five minutes. */
const fastestKilometre = Exact.of(100)
const anyNumber = (label: string) => exactNumber(label, { min: -1e300, max: 1e300, half: true })
const side = (label: string) => exactNumber(label, { min: 0.01, max: 1_000_000, half: true })
const pixels = (label: string, start: string) =>
  wholeNumber(label, { unit: 'px', min: 1, max: 100_000, start, half: true })

const calculators: Calculators = {
  'percentage-calculator': calculator({
    fields: {
      question: choice(
        '算什么',
        {
          of: 'A 的 B% 是多少',
          share: 'A 是 B 的百分之几',
          change: '从 A 到 B 变化百分之几',
          grown: 'A 增加 B% 后是多少',
        },
        { kind: 'list' },
      ),
      a: anyNumber('A'),
      b: anyNumber('B'),
    },
    compute: Everyday.percentage,
  }),
  'average-calculator': calculator({
    fields: { numbers: exactNumbers('数据', { max: 10_000, hint: '用空格、逗号或换行分开' }) },
    compute: ({ numbers }) => Everyday.average(numbers),
  }),
  'pace-calculator': calculator({
    fields: {
      way: choice('算什么', { pace: '算配速', time: '算用时' }),
      distance: exactNumber('距离', { unit: 'km', units: units.length.units, min: 0.01, max: 1000, start: '5' }),
      time: onlyIf('way', 'pace', duration('用时', '例如 0:25:00')),
      pace: onlyIf('way', 'time', duration('配速（每公里）', '例如 5:30')),
    },
    compute({ distance, time, pace }) {
      if (time) {
        return Everyday.pace({ distance, time: Everyday.readDuration(time, distance.times(fastestKilometre)) })
      }
      if (pace) return Everyday.runningTime({ distance, pace: Everyday.readDuration(pace) })
      throw new Error('neither a time nor a pace')
    },
  }),
  'fuel-consumption-calculator': calculator({
    fields: {
      distance: exactNumber('行驶里程', { unit: 'km', units: units.length.units, min: 1, max: 100_000 }),
      litres: exactNumber('加油量', { unit: 'L', units: units.volume.units, min: 0.1, max: 10_000 }),
      price: optional(exactNumber('油价（可选）', { unit: '元/L', min: 0.01, max: 100 })),
    },
    compute: Everyday.fuelConsumption,
  }),
  'screen-ppi-calculator': calculator({
    fields: {
      width: pixels('宽', '1080'),
      height: pixels('高', '2400'),
      inches: exactNumber('对角线', { unit: '英寸', units: units.length.units, min: 0.1, max: 1000, start: '6.7' }),
    },
    compute: Everyday.pixelDensity,
  }),
  'aspect-ratio-calculator': calculator({
    fields: {
      width: side('宽'),
      height: side('高'),
      newWidth: optional(side('新宽（可选）')),
      newHeight: optional(side('新高（可选）')),
    },
    compute: Everyday.aspectRatio,
  }),
}

const EverydayPage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />

export {
  EverydayPage as DisplayCalculatorPage,
  EverydayPage as FourthBatchCalculationPage,
  EverydayPage as FuelConsumptionCalculatorPage,
}
