import { dateText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { Exact, money, percent, plain } from '@/core/exact'
import { fenOf, yuan } from './fen'
import { type Loan, loanOutcome, type Repayment, schedule, together } from './loans'
import type { Outcome } from './outcome'

const hundred = Exact.of(100)
const shareOf = (percentage: Exact) => percentage.by(hundred)

interface LoanInput {
  readonly amount: Exact
  readonly rate: Exact
  readonly months: number
  readonly repayment: Repayment
}

export function loan({ amount, rate, months, repayment }: LoanInput): Outcome {
  const given: Loan = { amount: fenOf(amount), yearlyRate: shareOf(rate), months, repayment }
  return loanOutcome(schedule(given), repayment, 'loan-schedule.csv')
}

interface MortgageInput {
  /** In 10,000 yuan. Only one of the two loans may be there. */
  readonly commercial?: { readonly amount: Exact; readonly rate: Exact }
  readonly housingFund?: { readonly amount: Exact; readonly rate: Exact }
  readonly years: number
  readonly repayment: Repayment
}

export function mortgage({ commercial, housingFund, years, repayment }: MortgageInput, note: string): Outcome {
  const plans = [commercial, housingFund].flatMap((part) =>
    part
      ? [
          schedule({
            amount: fenOf(part.amount.times(Exact.of(10_000))),
            yearlyRate: shareOf(part.rate),
            months: 12 * years,
            repayment,
          }),
        ]
      : [],
  )
  const [first = [], second] = plans
  const outcome = loanOutcome(second ? together(first, second) : first, repayment, 'mortgage-schedule.csv')
  return { ...outcome, notes: [note] }
}

interface CardInput {
  readonly amount: Exact
  readonly periods: number
  /** Percent of the amount for each period. */
  readonly fee: Exact
  readonly charged: 'monthly' | 'first'
}

/** What a card's instalments really cost, when one counts that less and less of the money is still borrowed. */
export function cardRate({ amount, periods, fee, charged }: CardInput): Outcome {
  const borrowed = fenOf(amount)
  const part = Exact.fraction(borrowed, BigInt(periods)).round()
  const monthlyFee = Exact.of(borrowed).times(shareOf(fee)).round()
  const fees = monthlyFee * BigInt(periods)
  const payments = Array.from({ length: periods }, (_, at) => {
    const principal = at === periods - 1 ? borrowed - part * BigInt(periods - 1) : part
    return principal + (charged === 'monthly' ? monthlyFee : at === 0 ? fees : 0n)
  })
  const rate = monthlyRate(Number(borrowed), payments.map(Number))
  const asShare = (value: number) => percent(Exact.approximate(value))
  const [first = 0n, other = 0n] = payments
  return {
    headline: `真实年化利率 ${asShare(12 * rate)}`,
    rows: [
      ...(charged === 'monthly'
        ? [['每期还款', `${yuan(first)} 元`] as const]
        : [['首期', `${yuan(first)} 元`] as const, ['其余各期', `${yuan(other)} 元`] as const]),
      ['手续费合计', `${yuan(fees)} 元`],
      ['表面年费率', percent(shareOf(fee).times(Exact.of(12)))],
      ['复利年化', asShare((1 + rate) ** 12 - 1)],
    ],
  }
}

/** The rate at which the payments are worth what was borrowed. */
function monthlyRate(borrowed: number, payments: readonly number[]): number {
  const worth = (rate: number) => payments.reduce((sum, paid, at) => sum + paid / (1 + rate) ** (at + 1), 0)
  // All fees of 60 months at once can be three times what was borrowed.
  let [low, high] = [0, 4]
  for (let step = 0; step < 100; step++) {
    const middle = (low + high) / 2
    if (worth(middle) > borrowed) low = middle
    else high = middle
  }
  return (low + high) / 2
}

type Bracket = readonly [upTo: number, percent: number, quickDeduction: number]

export interface TaxRules {
  readonly year: number
  readonly free: number
  readonly yearly: readonly Bracket[]
  readonly monthly: readonly Bracket[]
  /** The last day on which a bonus may be taxed apart: "2027-12-31". */
  readonly bonusApartUntil: string
}

interface SalaryInput {
  readonly salary: Exact
  readonly insurance: Exact
  readonly deductions: Exact
  readonly bonus: Exact
}

/** By the year so far: each month pays what the sum of all months owes and was not withheld yet. */
export function salaryTax(input: SalaryInput, rules: TaxRules, today: Date): Outcome {
  const { salary, insurance, deductions, bonus } = input
  if (insurance.isAbove(salary)) throw new FormatError('五险一金不能多于月薪')
  const monthly = salary.minus(Exact.of(rules.free)).minus(insurance).minus(deductions)
  const taxable = (months: number) => monthly.times(Exact.of(months))
  const months = Array.from({ length: 12 }, (_, at) => {
    const owed = taxOn(taxable(at + 1), rules.yearly)
    const tax = owed - taxOn(taxable(at), rules.yearly)
    return { sum: atLeastZero(taxable(at + 1)), tax, net: fenOf(salary.minus(insurance)) - tax }
  })
  const yearly = taxOn(taxable(12), rules.yearly)
  const net = months.reduce((sum, month) => sum + month.net, 0n)

  const bonusRows: [string, string][] = []
  if (bonus.isAbove(Exact.zero)) {
    const merged = taxOn(taxable(12).plus(bonus), rules.yearly) - yearly
    bonusRows.push(['年终奖并入工资', `${yuan(merged)} 元`])
    if (dateText(today) <= rules.bonusApartUntil) {
      const apart = taxApart(bonus, rules.monthly)
      const saved = apart > merged ? apart - merged : merged - apart
      const cheaper = apart < merged ? '单独计税' : '并入工资'
      bonusRows.unshift(['年终奖单独计税', `${yuan(apart)} 元`])
      bonusRows.push(['比较', saved === 0n ? '两种方式一样' : `${cheaper}更省 ${yuan(saved)} 元`])
    }
  }
  const withoutBonus = bonusRows.length > 0 ? '（不含年终奖）' : ''
  return {
    headline: `全年个税${withoutBonus} ${yuan(yearly)} 元`,
    rows: [
      ['首月到手', `${yuan(months[0]?.net ?? 0n)} 元`],
      [`全年到手${withoutBonus}`, `${yuan(net)} 元`],
      ...bonusRows,
    ],
    table: {
      file: 'salary-tax.csv',
      columns: ['月份', '累计应纳税所得额', '当月个税', '到手'],
      rows: months.map(({ sum, tax, net }, at) => [`${at + 1} 月`, money(sum), yuan(tax), yuan(net)]),
    },
    notes: [`按 ${rules.year} 年规则计算`],
  }
}

function atLeastZero(value: Exact): Exact {
  return value.isBelow(Exact.zero) ? Exact.zero : value
}

/** In fen. */
function taxOn(amount: Exact, brackets: readonly Bracket[], bracketFor = amount): bigint {
  const taxed = atLeastZero(amount)
  const [, rate = 0, deduction = 0] = brackets.find(([upTo]) => bracketFor.toNumber() <= upTo) ?? []
  return fenOf(atLeastZero(taxed.times(Exact.of(rate)).by(hundred).minus(Exact.of(deduction))))
}

function taxApart(bonus: Exact, brackets: readonly Bracket[]): bigint {
  return taxOn(bonus, brackets, bonus.by(Exact.of(12)))
}

interface ReturnInput {
  readonly principal: Exact
  readonly days: number
  readonly end?: Exact
  /** Percent a year. */
  readonly rate?: Exact
}

export function investmentReturn({ principal, days, end, rate }: ReturnInput): Outcome {
  const year = Exact.of(365)
  if (rate) {
    const gain = fenOf(principal.times(shareOf(rate)).times(Exact.of(days)).by(year))
    return { headline: `收益 ${yuan(gain)} 元`, rows: [['本息合计', `${yuan(fenOf(principal) + gain)} 元`]] }
  }
  const final = end ?? principal
  const share = final.minus(principal).by(principal)
  const compound = final.by(principal).toNumber() ** (365 / days) - 1
  return {
    headline: `收益率 ${percent(share)}`,
    rows: [
      ['收益', `${money(final.minus(principal))} 元`],
      ['年化（单利）', percent(share.times(year).by(Exact.of(days)))],
      ['年化（复利）', compound < 1e9 ? percent(Exact.approximate(compound)) : '超出范围'],
    ],
  }
}

export function fuelCost({ distance, use, price }: { distance: Exact; use: Exact; price: Exact }): Outcome {
  const litres = distance.times(use).by(hundred)
  const cost = litres.times(price)
  return {
    headline: `${money(cost)} 元`,
    rows: [
      ['用油量', `${plain(litres)} L`],
      ['每公里', `${money(cost.by(distance))} 元`],
    ],
  }
}

export interface PensionRules {
  readonly year: number
  readonly firstAge: number
  readonly months: readonly number[]
  readonly yearsNeeded: {
    readonly before: number
    readonly risesFrom: number
    readonly step: number
    readonly most: number
  }
}

interface PensionInput {
  readonly year: number
  readonly age: number
  readonly years: Exact
  readonly index: Exact
  readonly base: Exact
  readonly balance: Exact
}

export function pension({ year, age, years, index, base, balance }: PensionInput, rules: PensionRules): Outcome {
  const { before, risesFrom, step, most } = rules.yearsNeeded
  const needed = Math.min(most, before + Math.max(0, year - risesFrom + 1) * step)
  if (years.isBelow(Exact.of(needed))) throw new FormatError(`${year} 年退休至少要累计缴费 ${needed} 年`)
  const months = rules.months[age - rules.firstAge] ?? 139
  const basic = base.times(Exact.one.plus(index)).by(Exact.of(2)).times(years).by(hundred)
  const personal = balance.by(Exact.of(months))
  const parts = [basic, personal].map(fenOf)
  return {
    headline: `每月约 ${yuan(parts.reduce((sum, part) => sum + part, 0n))} 元`,
    rows: [
      ['基础养老金', `${yuan(parts[0] ?? 0n)} 元`],
      ['个人账户养老金', `${yuan(parts[1] ?? 0n)} 元`],
      ['计发月数', `${months} 个月`],
    ],
    notes: [
      '这是估算，以当地社保局核定为准。建立个人账户前参加工作的人另有过渡性养老金，这里没有计入。',
      `按 ${rules.year} 年规则计算`,
    ],
  }
}

interface WorkInput {
  readonly monthlyPay: Exact
  readonly bonus: Exact
  readonly weekDays: Exact
  readonly onDuty: Exact
  readonly commute: Exact
  readonly leave: number
}

interface WorkRules {
  readonly year: number
  readonly days: number
  readonly hoursADay: number
  readonly publicHolidays: number
}

/** What an hour brings in that work really takes, with the way there. */
export function workValue(input: WorkInput, rules: WorkRules): Outcome {
  const { monthlyPay, bonus, weekDays, onDuty, commute, leave } = input
  const aDay = onDuty.plus(commute)
  if (aDay.isAbove(Exact.of(24))) throw new FormatError('在岗和通勤合计不能超过 24 小时')
  const pay = monthlyPay.times(Exact.of(12)).plus(bonus)
  const days = Exact.of('52.2')
    .times(weekDays)
    .minus(Exact.of(rules.publicHolidays + leave))
  const hours = days.times(aDay)
  const real = pay.by(hours)
  const legal = pay.by(Exact.of(rules.days * rules.hoursADay))
  return {
    headline: `真实时薪 ${money(real)} 元`,
    rows: [
      ['法定工时时薪', `${money(legal)} 元`],
      ['相当于法定工时时薪的', `${real.by(legal).times(hundred).round()}%`],
      ['全年投入', `${hours.round()} 小时`],
    ],
    notes: ['比较两份工作，看哪份的真实时薪更高', `按 ${rules.year} 年规则计算`],
  }
}
