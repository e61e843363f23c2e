import { Exact } from '@/core/exact'
import { narrow } from '@/core/number_text'
import { bodyMassIndex } from '@/data/reference/china_rules'
import { units } from '@/data/reference/units'
import * as Health from '@/domain/services/calculators/health'
import { date, exactNumber, wholeNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

const centimetres = exactNumber('身高', { unit: 'cm', units: units.length.units, min: 50, max: 250 })
/** "1.75" is in metres, whatever stands behind the field. */
const height: typeof centimetres = {
  ...centimetres,
  read: (shown) =>
    centimetres.read?.(/^\s*[12][.。．]\d{1,3}\s*$/.test(narrow(shown)) ? `${shown}米` : shown) ?? Exact.zero,
}

const calculators: Calculators = {
  'bmi-calculator': calculator({
    fields: {
      height,
      weight: exactNumber('体重', { unit: 'kg', units: units.weight.units, min: 10, max: 400 }),
    },
    compute: (values) => Health.bmi(values, bodyMassIndex),
  }),
  'pregnancy-calculator': calculator({
    fields: {
      first: date('末次月经第一天', { start: '' }),
      cycle: wholeNumber('平均周期', { unit: '天', min: 20, max: 45, start: '28' }),
    },
    compute: (values) => Health.pregnancy(values, new Date()),
    isOfToday: true,
  }),
  'menstrual-calculator': calculator({
    fields: {
      last: date('上次开始日期', { start: '' }),
      cycle: wholeNumber('平均周期', { unit: '天', min: 15, max: 60, start: '28', half: true }),
      period: wholeNumber('经期', { unit: '天', min: 1, max: 14, start: '5', half: true }),
    },
    compute: (values) => Health.menstrual(values, new Date()),
    isOfToday: true,
  }),
}

const HealthPage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />

export { HealthPage as BmiCalculatorPage, HealthPage as MenstrualCalculatorPage, HealthPage as PregnancyCalculatorPage }
