import { FormatError } from '@/core/errors'
import { Exact } from '@/core/exact'
import { trim } from '@/core/text'
import * as Mathematics from '@/domain/services/calculators/mathematics'
import { compute, readMatrix } from '@/domain/services/calculators/matrix'
import {
  choice,
  exactNumber,
  exactNumbers,
  line,
  lines,
  onlyIf,
  optional,
  wholeNumber,
} from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'
import { percent, yuan } from './money_fields'

const keys = 'sin( cos( tan( √( asin( acos( atan( ^ ln( lg( π e ( ) + − × ÷'.split(' ')

const sum: Field<string> = {
  ...line('算式', { hint: '例如 sin(30)+2^3', monospace: true, inputMode: 'decimal', keys }),
  read(shown) {
    if (trim(shown) === '') throw new FormatError('请输入算式')
    if (shown.length > 500) throw new FormatError('算式不能超过 500 个字符')
    return shown
  },
}

const readFraction = (label: string): Field<string, ReturnType<typeof Mathematics.readFraction>> => ({
  ...line(label, { hint: '3/4 或 1 3/4' }),
  read(shown) {
    if (trim(shown) === '') throw new FormatError(`请输入${label}`)
    return Mathematics.readFraction(shown)
  },
})

const tenths = exactNumber('折扣', { unit: '折', min: 0.1, max: 100, start: '10' })
/** "85折" and "0.85" are 8.5 tenths of the price, and "对折" half of it. */
const discount: typeof tenths = {
  ...tenths,
  read(shown) {
    const value = tenths.read?.(shown.replace(/^打/, '').replace(/^[对半]折$|^半价$/, '5')) ?? Exact.one
    if (value.isAbove(Exact.of(10))) return value.by(Exact.of(10))
    return value.isBelow(Exact.one) ? value.times(Exact.of(10)) : value
  },
}

/** "1/2" too. */
const coefficient = (label: string): Field<string, Exact> => {
  const number = exactNumber(label, { min: -1e300, max: 1e300 })
  return {
    ...number,
    read: (shown) => (shown.includes('/') ? Mathematics.readFraction(shown) : number.read?.(shown)) ?? Exact.zero,
  }
}
const term = (year: string) =>
  wholeNumber('期数', {
    unit: '期',
    units: [
      ['期', '', '1', year === '12' ? '月' : ''],
      ['年', '', year],
    ],
    min: 1,
    max: 600,
    start: '10',
  })
/** "20年" are 240 months. */
const terms = { year: term('1'), month: term('12') }

const upTo200 = (label: string) => wholeNumber(label, { min: 0, max: 200, half: true })

const calculators: Calculators = {
  'scientific-calculator': calculator({
    fields: { sum, angles: choice('角度单位', { degrees: '角度', radians: '弧度' }) },
    compute: Mathematics.scientific,
  }),
  'fraction-calculator': calculator({
    fields: {
      a: readFraction('第一个数'),
      sign: choice('运算', { '+': '+', '−': '−', '×': '×', '÷': '÷' }),
      b: readFraction('第二个数'),
    },
    compute: ({ a, sign, b }) => Mathematics.computeFractions(a, sign, b),
  }),
  'prime-factor-calculator': calculator({
    fields: { number: wholeNumber('整数', { min: 2, max: 1_000_000_000_000 }) },
    compute: ({ number }) => Mathematics.primeFactors(number),
  }),
  'gcd-lcm-calculator': calculator({
    fields: { numbers: exactNumbers('整数', { max: 100, hint: '用空格、逗号或换行分开' }) },
    compute: ({ numbers }) => Mathematics.divisors(numbers),
  }),
  'permutation-combination-calculator': calculator({
    fields: { n: upTo200('n'), m: upTo200('m') },
    compute: Mathematics.selections,
  }),
  'quadratic-equation-calculator': calculator({
    fields: { a: coefficient('a'), b: coefficient('b'), c: coefficient('c') },
    compute: Mathematics.quadratic,
  }),
  'matrix-calculator': calculator({
    fields: {
      operation: choice('运算', {
        add: 'A + B',
        subtract: 'A − B',
        multiply: 'A × B',
        transpose: '转置',
        determinant: '行列式',
        inverse: '求逆',
      }),
      a: lines('矩阵 A', { hint: '每行一行数字，例如\n1 2\n3 4' }),
      b: onlyIf('operation', ['add', 'subtract', 'multiply'], lines('矩阵 B', { hint: '每行一行数字' })),
    },
    compute: ({ operation, a, b }) =>
      compute(operation, readMatrix('矩阵 A', a), b === undefined ? undefined : readMatrix('矩阵 B', b)),
  }),
  'compound-interest-calculator': calculator({
    fields: {
      principal: yuan('本金', '10000', 0),
      addition: yuan('每期定投', '0', 0),
      rate: percent('年利率', 100, '5'),
      interval: choice('计息', { year: '每年计息', month: '每月计息' }),
      periods: { ...terms.year, read: (shown: string) => shown },
    },
    compute: ({ periods, ...savings }) =>
      Mathematics.compoundInterest({ ...savings, periods: terms[savings.interval].read?.(periods) ?? 0 }),
  }),
  'discount-profit-calculator': calculator({
    fields: {
      price: yuan('标价'),
      discount,
      cost: optional(yuan('成本（可选）')),
      tax: percent('税率', 100, '0'),
    },
    compute: Mathematics.discountProfit,
  }),
  'bill-tip-splitter': calculator({
    fields: {
      bill: yuan('账单'),
      tip: percent('小费', 100, '0'),
      people: wholeNumber('人数', { min: 1, max: 1000, start: '2' }),
      rounding: choice('取整', { fen: '精确到分', jiao: '进到角', yuan: '进到元' }),
    },
    compute: Mathematics.splitBill,
  }),
}

export const FifthBatchMathPage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />
