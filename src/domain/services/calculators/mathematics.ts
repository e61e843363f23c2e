import { chineseNumber } from '@/core/chinese_number'
import { FormatError } from '@/core/errors'
import { Exact, fraction, greatestDivisor, percent, plain } from '@/core/exact'
import { narrow } from '@/core/number_text'
import { type AngleUnit, evaluate, rootOf } from './expression'
import { fenOf, yuan } from './fen'
import type { Outcome } from './outcome'
import { rootsWithSigns } from './surds'

export function scientific({ sum, angles }: { sum: string; angles: AngleUnit }): Outcome {
  return { headline: plain(evaluate(sum, angles)) }
}

/** "3/4", "1 3/4", "1又3/4", "1½", "一又四分之三" or "0.75", each with a minus. */
export function readFraction(text: string): Exact {
  const written = narrow(text)
    .trim()
    .replace(/[−–]|^负/g, '-')
    // "1½" comes apart as "1 1⁄2".
    .replace(/[¼-¾⅐-⅞]/g, (sign) => ` ${sign.normalize('NFKC')}`)
    .replaceAll('⁄', '/')
    .replace(/[零〇一二两三四五六七八九十百千]+/g, (number) => chineseNumber(number) ?? number)
    .replace(/(\d+)分之(\d+)/, '$2/$1')
    .trim()
  const [, minus, whole, over, under] =
    /^(-?)\s*(?:(\d{1,60})(?:\s+|\s*又\s*))?(\d{1,60})\s*\/\s*(\d{1,60})$/.exec(written) ?? []
  if (over !== undefined && under !== undefined) {
    if (BigInt(under) === 0n) throw new FormatError('分母不能为 0')
    const value = Exact.of(BigInt(whole ?? 0)).plus(Exact.fraction(BigInt(over), BigInt(under)))
    return minus ? value.negated() : value
  }
  const value = Exact.parse(text)
  if (!value) throw new FormatError('分数格式应为 3/4 或 1 3/4')
  return value
}

export function computeFractions(a: Exact, sign: '+' | '−' | '×' | '÷', b: Exact): Outcome {
  if (sign === '÷' && b.isZero) throw new FormatError('除数不能为 0')
  const value = { '+': () => a.plus(b), '−': () => a.minus(b), '×': () => a.times(b), '÷': () => a.by(b) }[sign]()
  const size = value.absolute()
  const whole = size.floor()
  const rest = size.minus(Exact.of(whole))
  const mixed = `${value.isBelow(Exact.zero) ? '-' : ''}${whole} ${rest.over}/${rest.under}`
  return {
    headline: value.isWhole ? String(value.over) : `${value.over}/${value.under}`,
    rows: [...(whole > 0n && !value.isWhole ? [['带分数', mixed] as const] : []), ['小数', plain(value)]],
  }
}

const raised = (power: number) => [...String(power)].map((digit) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(digit)]).join('')

export function primeFactors(number: number): Outcome {
  const factors = new Map<number, number>()
  let rest = number
  for (let divisor = 2; divisor * divisor <= rest; divisor += divisor === 2 ? 1 : 2) {
    while (rest % divisor === 0) {
      factors.set(divisor, (factors.get(divisor) ?? 0) + 1)
      rest /= divisor
    }
  }
  if (rest === number) return { headline: `${number} 是质数` }
  if (rest > 1) factors.set(rest, 1)
  const product = [...factors].map(([prime, power]) => `${prime}${power > 1 ? raised(power) : ''}`).join(' × ')
  return { headline: `${number} = ${product}`, rows: [['是否质数', '不是']] }
}

export function divisors(numbers: readonly Exact[]): Outcome {
  const isUsable = numbers.every((value) => value.isWhole && value.over > 0n && String(value.over).length <= 30)
  if (numbers.length < 2 || numbers.length > 100 || !isUsable) throw new FormatError('请输入 2 到 100 个正整数')
  const whole = numbers.map(({ over }) => over)
  return {
    headline: `最大公约数 ${whole.reduce(greatestDivisor)}`,
    rows: [['最小公倍数', String(whole.reduce((one, other) => (one / greatestDivisor(one, other)) * other))]],
  }
}

export function selections({ n, m }: { n: number; m: number }): Outcome {
  if (m > n) throw new FormatError('m 不能大于 n')
  const product = (from: number, to: number) => {
    let result = 1n
    for (let factor = from; factor <= to; factor++) result *= BigInt(factor)
    return result
  }
  const arrangements = product(n - m + 1, n)
  return {
    headline: `组合数 ${arrangements / product(2, m)}`,
    rows: [
      [`排列数 A(${n}, ${m})`, String(arrangements)],
      [`组合数 C(${n}, ${m})`, String(arrangements / product(2, m))],
      [`${n}!`, String(product(2, n))],
    ],
  }
}

export function quadratic({ a, b, c }: { a: Exact; b: Exact; c: Exact }): Outcome {
  if (a.isZero) throw new FormatError('a 不能为 0，否则不是一元二次方程')
  const [two, four] = [Exact.of(2), Exact.of(4)]
  const discriminant = b.times(b).minus(four.times(a).times(c))
  const signs = rootsWithSigns([a, b, c])
  const rows = [['Δ', plain(discriminant)], ...(signs ? [['精确值', `x = ${signs}`]] : [])] as [string, string][]
  const middle = b.negated().by(two.times(a))
  if (discriminant.isZero) return { headline: `x = ${fraction(middle)}`, rows }
  const root = rootOf(discriminant.absolute())
  const text = root.power(2).equals(discriminant.absolute()) ? fraction : plain
  if (discriminant.isBelow(Exact.zero)) {
    const imaginary = root.by(two.times(a).absolute())
    return { headline: `x = ${text(middle)} ± ${imaginary.equals(Exact.one) ? '' : text(imaginary)}i`, rows }
  }
  // Adding what has the same sign: otherwise the small root would drown in the rounding of the large one.
  const larger = b
    .plus(b.isBelow(Exact.zero) ? root.negated() : root)
    .by(two)
    .negated()
  const roots = [larger.by(a), c.by(larger)].toSorted((one, other) => one.compare(other)).map(text)
  return {
    headline: `x₁ = ${roots[0]}，x₂ = ${roots[1]}`,
    rows: [...rows, ['x₁', roots[0] ?? ''], ['x₂', roots[1] ?? '']],
  }
}

interface Savings {
  readonly principal: Exact
  /** Added at the beginning of each period. */
  readonly addition: Exact
  /** Percent a year. */
  readonly rate: Exact
  readonly interval: 'year' | 'month'
  readonly periods: number
}

export function compoundInterest({ principal, addition, rate, interval, periods }: Savings): Outcome {
  if (principal.isZero && addition.isZero) throw new FormatError('本金和定投不能都为 0')
  const share = rate.by(Exact.of(interval === 'year' ? 100 : 1200))
  let balance = fenOf(principal)
  let paid = balance
  const rows = Array.from({ length: periods }, (_, period) => {
    balance += fenOf(addition)
    paid += fenOf(addition)
    balance += Exact.of(balance).times(share).round()
    return [String(period + 1), yuan(paid), yuan(balance - paid), yuan(balance)]
  })
  return {
    headline: `期末总额 ${yuan(balance)} 元`,
    rows: [
      ['累计投入', `${yuan(paid)} 元`],
      ['收益', `${yuan(balance - paid)} 元`],
    ],
    table: { file: 'compound-interest.csv', columns: ['期数', '投入', '收益', '余额'], rows },
  }
}

interface Sale {
  readonly price: Exact
  /** 8.5 for 15 % off. */
  readonly discount: Exact
  readonly cost?: Exact
  /** Percent; the price holds it already. */
  readonly tax: Exact
}

export function discountProfit({ price, discount, cost, tax }: Sale): Outcome {
  const sold = fenOf(price.times(discount).by(Exact.of(10)))
  const taxes = Exact.of(sold).times(tax).by(Exact.of(100).plus(tax)).round()
  const kept = sold - taxes
  const rows: [string, string][] = [
    ['节省', `${yuan(fenOf(price) - sold)} 元`],
    ['其中税费', `${yuan(taxes)} 元`],
  ]
  if (cost) {
    const spent = fenOf(cost)
    const profit = kept - spent
    rows.push(['毛利', `${yuan(profit)} 元`])
    if (kept > 0n) rows.push(['毛利率', percent(Exact.fraction(profit, kept))])
    rows.push(['加价率', percent(Exact.fraction(profit, spent))])
  }
  return { headline: `售价 ${yuan(sold)} 元`, rows }
}

export type BillRounding = 'fen' | 'jiao' | 'yuan'

export function splitBill(given: { bill: Exact; tip: Exact; people: number; rounding: BillRounding }): Outcome {
  const { bill, tip, people, rounding } = given
  const total = bill.times(Exact.of(100).plus(tip)).round()
  const count = BigInt(people)
  const rows = [['合计', `${yuan(total)} 元`]] as [string, string][]
  if (rounding === 'fen') {
    const odd = total % count
    const each = total / count
    const headline = odd ? `${odd} 人付 ${yuan(each + 1n)}，${count - odd} 人付 ${yuan(each)}` : `每人 ${yuan(each)} 元`
    return { headline, rows }
  }
  const step = rounding === 'jiao' ? 10n : 100n
  const each = ((total + count * step - 1n) / (count * step)) * step
  return { headline: `每人 ${yuan(each)} 元`, rows: [...rows, ['多收', `${yuan(each * count - total)} 元`]] }
}
