import { expect, test } from 'vitest'
import { Exact, plain } from '@/core/exact'
import * as Everyday from './everyday'
import { evaluate } from './expression'
import * as Mathematics from './mathematics'
import { compute, type MatrixOperation, readMatrix } from './matrix'
import type { Outcome } from './outcome'

const e = (text: string | number) => Exact.of(text)
const list = (text: string) => text.split(' ').map(e)
const said = ({ headline, rows = [] }: Outcome) => [headline, ...rows.map(([, value]) => value)].join(' | ')

test.each([
  ['0.3−0.1−0.2', '0'],
  ['sin(30)+lg(1000)', '3.5'],
  ['-2^2', '-4'],
  ['2^3^2', '512'],
  ['1÷2π', '1.57079632679'],
  ['√(2)^2', '2'],
  ['2(3+4', '14'],
  ['2^-1', '0.5'],
  ['cos(60)-0.5', '0'],
  ['1/3*3', '1'],
  ['１，０００＋2pi−2π', '1000'],
  ['2e-3+1e3', '1000.002'],
  ['2e−3', '2.43656365692'],
  ['√(2)^2−2', '0'],
  ['10^15+√(2)−10^15', '1.41421356237'],
  ['100*15%', '15'],
  ['1.5万元+3万=?', '45000'],
  ['12.5乘以4减去8元', '42'],
  ['200+10%−5', '215'],
  ['50%+10%', '0.6'],
  ['3x4', '12'],
  ['log(100)', '2'],
  ['log100+3.5万+2千', '37002'],
  ['5²+√9+sin30°=', '28.5'],
  ['10²³×2.5×10⁻²⁰', '2500'],
  ['【¥12.5·4—2】**2', '2304'],
])('%s = %s', (sum, result) => {
  expect(Mathematics.scientific({ sum, angles: 'degrees' }).headline).toBe(result)
})

test('a whole number of half turns has no sine, however many they are', () => {
  expect(plain(evaluate('sin(1000π)', 'radians'))).toBe('0')
})

test.each([
  ['foo(1)', '看不懂“foo”'],
  ['sin 2π', 'sin 后面要有括号'],
  ['1+', '算式没有写完'],
  ['1 2', '看不懂“2”'],
  ['3块5+2', '看不懂“块”'],
  ['constructor', '看不懂“constructor”'],
  ['()', '算式没有写完'],
  ['1)', '括号没有配对'],
  ['1÷(2-2)', '除数不能为 0'],
  ['ln(0)', 'ln 不能用于 0'],
  ['tan(90)', 'tan 在这个角度没有值'],
  ['(-8)^0.5', '负数没有这个次方'],
  ['9^9^9', '结果超出范围'],
  ['(1.2345678^999)'.repeat(33), '结果超出范围'],
  ['😀', '看不懂“😀”'],
])('%s: %s', (sum, message) => {
  expect(() => evaluate(sum, 'degrees')).toThrow(message)
})

test.each<[Outcome, string]>([
  [Everyday.percentage({ question: 'of', a: e(200), b: e(15) }), '30'],
  [Everyday.percentage({ question: 'share', a: e(45), b: e(60) }), '75%'],
  [Everyday.percentage({ question: 'change', a: e(100), b: e(80) }), '-20%'],
  [Everyday.percentage({ question: 'grown', a: e(200), b: e(-15) }), '170'],
  [
    Everyday.average(list('80 90 90 100')),
    '平均数 90 | 4 | 360 | 90 | 90（2 次） | 80 | 100 | 7.07106781187 | 8.16496580928',
  ],
  [Everyday.average(list('0.1 0.2 0.3')), '平均数 0.2 | 3 | 0.6 | 0.2 | 无 | 0.1 | 0.3 | 0.0816496580928 | 0.1'],
  // Other than they look: written with 12 digits, both are 100000.
  [
    Everyday.average(list('100000.0000001 100000.0000002')),
    '平均数 100000 | 2 | 200000 | 100000 | 无 | 100000 | 100000 | 5e-8 | 7.07106781187e-8',
  ],
  [Everyday.pace({ distance: e(5), time: Everyday.readDuration('0:25:00') }), '配速 5′00″ | 12.00 km/h'],
  [Everyday.pace({ distance: e('42.195'), time: Everyday.readDuration('4:00:00') }), '配速 5′41″ | 10.55 km/h'],
  [Everyday.runningTime({ distance: e('21.0975'), pace: Everyday.readDuration('5:30') }), '用时 1:56:02 | 10.91 km/h'],
  [
    Everyday.fuelConsumption({ distance: e(520), litres: e('38.5'), price: e('7.85') }),
    '百公里 7.40 L | 302.23 元 | 0.58 元',
  ],
  [
    Everyday.pixelDensity({ width: 1080, height: 2400, inches: e('6.7') }),
    '392.8 PPI | 0.0647 mm | 2592000 | 6.98 × 15.52 cm',
  ],
  [Everyday.aspectRatio({ width: e(1920), height: e(1080), newWidth: e(1280) }), '16:9 | 1.7778 | 1280 × 720'],
  [Everyday.aspectRatio({ width: e('2.35'), height: e(1) }), '47:20 | 2.3500'],
  [
    Everyday.aspectRatio({ width: e(1366), height: e(768), newWidth: e(800) }),
    '683:384 | 1.7786 | 800 × 449.780380673 | 800 × 450',
  ],
  [
    Mathematics.computeFractions(Mathematics.readFraction('½'), '+', Mathematics.readFraction('三分之一')),
    '5/6 | 0.833333333333',
  ],
  [
    Mathematics.computeFractions(Mathematics.readFraction('1又1/2'), '−', Mathematics.readFraction('2 2/3')),
    '-7/6 | -1 1/6 | -1.16666666667',
  ],
  [Mathematics.computeFractions(Mathematics.readFraction('0.75'), '−', e(1)), '-1/4 | -0.25'],
  [Mathematics.primeFactors(360), '360 = 2³ × 3² × 5 | 不是'],
  [Mathematics.primeFactors(999_999_999_989), '999999999989 是质数'],
  [Mathematics.divisors(list('12 18 30')), '最大公约数 6 | 180'],
  [Mathematics.selections({ n: 5, m: 2 }), '组合数 10 | 20 | 10 | 120'],
  [Mathematics.quadratic({ a: e(1), b: e(-3), c: e(2) }), 'x₁ = 1，x₂ = 2 | 1 | 1 | 2'],
  [Mathematics.quadratic({ a: e(1), b: e(2), c: e(5) }), 'x = -1 ± 2i | -16'],
  [Mathematics.quadratic({ a: e(3), b: e(-4), c: e(1) }), 'x₁ = 1/3，x₂ = 1 | 4 | 1/3 | 1'],
  [
    Mathematics.quadratic({ a: e(1), b: e(-4), c: e(1) }),
    'x₁ = 0.267949192431，x₂ = 3.73205080757 | 12 | x = 2 ± √3 | 0.267949192431 | 3.73205080757',
  ],
  [
    Mathematics.quadratic({ a: e('-0.5'), b: e('-0.5'), c: e('-0.5') }),
    'x = -0.5 ± 0.866025403784i | -0.75 | x = (-1 ± √3i)/2',
  ],
  [Mathematics.quadratic({ a: e(1), b: e('-0.2'), c: e('0.01') }), 'x = 0.1 | 0'],
  [
    Mathematics.quadratic({ a: e(1), b: e(100_000_000), c: e(1) }),
    'x₁ = -100000000，x₂ = -1e-8 | 1e16 | -100000000 | -1e-8',
  ],
  [
    Mathematics.compoundInterest({ principal: e(10_000), addition: e(0), rate: e(5), interval: 'year', periods: 10 }),
    '期末总额 16,288.94 元 | 10,000.00 元 | 6,288.94 元',
  ],
  [
    Mathematics.compoundInterest({
      principal: e(10_000),
      addition: e(1000),
      rate: e(6),
      interval: 'month',
      periods: 12,
    }),
    '期末总额 23,014.03 元 | 22,000.00 元 | 1,014.03 元',
  ],
  [
    Mathematics.discountProfit({ price: e(200), discount: e('8.5'), cost: e(100), tax: e(13) }),
    '售价 170.00 元 | 30.00 元 | 19.56 元 | 50.44 元 | 33.53% | 50.44%',
  ],
  [
    // Half a fen goes one way only.
    Mathematics.discountProfit({ price: e('1.01'), discount: e(5), tax: e(0) }),
    '售价 0.51 元 | 0.50 元 | 0.00 元',
  ],
  [
    Mathematics.discountProfit({ price: e('0.01'), discount: e(1), cost: e(1), tax: e(0) }),
    '售价 0.00 元 | 0.01 元 | 0.00 元 | -1.00 元 | -100.00%',
  ],
  [
    Mathematics.splitBill({ bill: e(100), tip: e(0), people: 3, rounding: 'fen' }),
    '1 人付 33.34，2 人付 33.33 | 100.00 元',
  ],
  [
    Mathematics.splitBill({ bill: e('386.5'), tip: e(10), people: 4, rounding: 'jiao' }),
    '每人 106.30 元 | 425.15 元 | 0.05 元',
  ],
])('%o', (outcome, expected) => {
  expect(said(outcome)).toBe(expected)
})

test('savings: each row says what was paid in and gained until then', () => {
  const savings = { principal: e(1000), addition: e(1000), rate: e(10), interval: 'year', periods: 2 } as const
  expect(Mathematics.compoundInterest(savings).table?.rows.at(-1)).toEqual(['2', '3,000.00', '520.00', '3,520.00'])
})

test.each<[MatrixOperation, string, string, string]>([
  ['multiply', '1 2\n3 4', '5 6\n7 8', '19 22\n43 50'],
  ['inverse', '[[1, 2], [3, 4]]', '', '-2 1\n1.5 -0.5'],
  ['inverse', '3 0\n0 7', '', '1/3 0\n0 1/7'],
  ['determinant', '0 1\n1 0', '', '-1'],
  ['transpose', '1 2 1/2', '', '1\n2\n0.5'],
])('matrix %s', (operation, a, b, expected) => {
  expect(compute(operation, readMatrix('矩阵 A', a), b ? readMatrix('矩阵 B', b) : undefined).headline).toBe(expected)
})

test('what can’t be computed says why', () => {
  const a = readMatrix('矩阵 A', '1 2\n2 4')
  expect(() => compute('inverse', a)).toThrow('行列式为 0，没有逆矩阵')
  expect(() => compute('add', a, readMatrix('矩阵 B', '1'))).toThrow('两个矩阵的行数和列数必须相同')
  expect(() => readMatrix('矩阵 A', '1 2\n3')).toThrow('每行的数字个数必须相同')
  expect(Mathematics.readFraction('1又１／２')).toEqual(e('1.5'))
  expect(Mathematics.readFraction('负二又二分之一')).toEqual(e('-2.5'))
  expect(
    ['1小时20分', '1h 5m', '3\'20"', '5′30″', '90秒', '半小时'].map((text) => plain(Everyday.readDuration(text))),
  ).toEqual(['4800', '3900', '200', '330', '90', '1800'])
  expect(() => Everyday.readDuration('1:75')).toThrow('时间格式应为')
  expect(() => Mathematics.readFraction('1/0')).toThrow('分母不能为 0')
  expect(() => Mathematics.divisors(list('5'))).toThrow('请输入 2 到 100 个正整数')
  expect(() => Mathematics.selections({ n: 2, m: 3 })).toThrow('m 不能大于 n')
})
