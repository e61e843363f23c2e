import { Exact } from '@/core/exact'
import { yuan } from './fen'
import type { Outcome } from './outcome'

/** 等额本息 pays the same each month, 等额本金 the same part of the loan. */
export type Repayment = 'annuity' | 'principal'

export interface Loan {
  /** In fen, as all amounts here: every table adds up to its totals. */
  readonly amount: bigint
  /** A share: 0.035 for 3.5 %. */
  readonly yearlyRate: Exact
  readonly months: number
  readonly repayment: Repayment
}

interface Instalment {
  readonly paid: bigint
  readonly principal: bigint
  readonly interest: bigint
  readonly left: bigint
}

export function schedule({ amount, yearlyRate, months, repayment }: Loan): Instalment[] {
  const rate = yearlyRate.by(Exact.of(12))
  const fixedPayment = repayment === 'annuity' ? annuity(amount, rate, months) : 0n
  const fixedPart = Exact.fraction(amount, BigInt(months)).round()
  const instalments: Instalment[] = []
  for (let month = 1, left = amount; month <= months; month++) {
    const interest = Exact.of(left).times(rate).round()
    const wanted = repayment === 'annuity' ? fixedPayment - interest : fixedPart
    // The last month pays what is left, and rounding never makes anybody pay more than that.
    const principal = month === months || wanted > left ? left : wanted
    left -= principal
    instalments.push({ paid: principal + interest, principal, interest, left })
  }
  return instalments
}

function annuity(amount: bigint, rate: Exact, months: number): bigint {
  if (rate.isZero) return Exact.fraction(amount, BigInt(months)).round()
  // P·r·(1 + r)ⁿ ÷ ((1 + r)ⁿ − 1), on whole numbers: bringing fractions of this length to lowest terms takes seconds.
  const grown = (rate.over + rate.under) ** BigInt(months)
  const over = amount * rate.over * grown
  const under = rate.under * (grown - rate.under ** BigInt(months))
  return (2n * over + under) / (2n * under)
}

/** Two loans that are paid back together. */
export function together(one: readonly Instalment[], other: readonly Instalment[]): Instalment[] {
  return one.map((first, month) => {
    const second = other[month] ?? { paid: 0n, principal: 0n, interest: 0n, left: 0n }
    return {
      paid: first.paid + second.paid,
      principal: first.principal + second.principal,
      interest: first.interest + second.interest,
      left: first.left + second.left,
    }
  })
}

export function loanOutcome(instalments: readonly Instalment[], repayment: Repayment, file: string): Outcome {
  const total = (part: 'paid' | 'interest') => instalments.reduce((sum, month) => sum + month[part], 0n)
  const [first] = instalments
  const last = instalments.at(-1)
  return {
    headline:
      repayment === 'annuity' || first?.interest === 0n
        ? `每月还款 ${yuan(first?.paid ?? 0n)} 元`
        : `首月 ${yuan(first?.paid ?? 0n)} 元，逐月减少`,
    rows: [
      ['最后一期', `${yuan(last?.paid ?? 0n)} 元`],
      ['利息合计', `${yuan(total('interest'))} 元`],
      ['还款总额', `${yuan(total('paid'))} 元`],
    ],
    table: {
      file,
      columns: ['期数', '还款', '本金', '利息', '剩余本金'],
      rows: instalments.map(({ paid, principal, interest, left }, month) => [
        String(month + 1),
        ...[paid, principal, interest, left].map(yuan),
      ]),
    },
  }
}
