import { dateText, parseDateTime } from '@/core/dates'
import { decodeEntries, type Entries, isId } from '@/core/entries'
import { FormatError } from '@/core/errors'
import { Exact, fixed } from '@/core/exact'
import type { PlainObject } from '@/core/plain_object'
import { readYuan } from '@/core/yuan'

/** As it is stored, its members in this order. */
export interface LedgerEntry {
  readonly id: number
  /** Above 0, also for an expense. */
  readonly amount: number
  readonly isIncome: boolean
  readonly category: string
  readonly note: string
  /** "2026-12-30T08:30:00.000" in local time. */
  readonly createdAt: string
}

/** The newest first. */
export type Ledger = Entries<LedgerEntry>

/** Throws when any record is not of this form. */
export const decode = (text: string): Ledger => decodeEntries(text, entryOf)

function entryOf({ id, amount, isIncome, category, note, createdAt }: PlainObject): LedgerEntry {
  const words = note ?? ''
  const isEntry =
    isId(id) &&
    typeof amount === 'number' &&
    typeof isIncome === 'boolean' &&
    typeof category === 'string' &&
    typeof words === 'string' &&
    typeof createdAt === 'string' &&
    parseDateTime(createdAt) !== undefined
  if (!isEntry) throw new Error('not a ledger record')
  return { id, amount, isIncome, category, note: words, createdAt }
}

/** An amount is a real number also when it is whole: 30.0. A note with these words has its quotes escaped. */
export function encode(ledger: Ledger): string {
  return JSON.stringify(ledger).replace(/"amount":(\d+),/g, '"amount":$1.0,')
}

/** What the user typed as an amount, in whole 分: otherwise the records wouldn't add up to the balance. */
export function amountOf(typed: string): number {
  const amount = Number(fixed(readYuan(typed) ?? Exact.of(0), 2))
  if (!(amount > 0 && Number.isFinite(amount))) throw new FormatError('请输入大于 0 的金额')
  return amount
}

/** Two decimals. Sums of fractions may miss zero by a hair: that is no "-0.00". */
export function money(amount: number): string {
  return (Math.abs(amount) < 0.005 ? 0 : amount).toFixed(2)
}

/** "-30.00" */
export function signedMoney({ isIncome, amount }: LedgerEntry, currency = ''): string {
  return `${isIncome ? '+' : '-'}${currency}${money(amount)}`
}

export interface LedgerTotals {
  readonly balance: number
  readonly todayIncome: number
  readonly todayExpense: number
  readonly monthIncome: number
  readonly monthExpense: number
}

export function totals(ledger: Ledger, now: Date): LedgerTotals {
  const dated = ledger.map((entry) => ({ ...entry, day: dayOf(entry) }))
  const sum = (isIncome: boolean, period = '') =>
    dated
      .filter((entry) => entry.isIncome === isIncome && entry.day.startsWith(period))
      .reduce((total, { amount }) => total + amount, 0)
  const today = dateText(now)
  const month = today.slice(0, 7)
  return {
    balance: sum(true) - sum(false),
    todayIncome: sum(true, today),
    todayExpense: sum(false, today),
    monthIncome: sum(true, month),
    monthExpense: sum(false, month),
  }
}

/** The local day, also of a time that was stored with an offset. */
export function dayOf({ createdAt }: LedgerEntry): string {
  // As this page writes it. Ten years of records are read anew at each change.
  if (/T[\d:.]+$/.test(createdAt)) return createdAt.slice(0, 10)
  return dateText(parseDateTime(createdAt) ?? new Date(Number.NaN))
}

export function summary(ledger: Ledger, balance: number): string {
  if (ledger.length === 0) return ''
  const lines = ledger.map((entry) => `${signedMoney(entry)} [${entry.category}] ${entry.note}`)
  return [`当前结余：${money(balance)} 元`, ...lines].join('\n')
}
