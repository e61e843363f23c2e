import { Exact, money } from '@/core/exact'

// Money is counted in whole fen, each amount rounded once: so every table adds up to its totals.

export function fenOf(amount: Exact): bigint {
  return amount.times(Exact.of(100)).round()
}

/** "1,234.50" */
export function yuan(fen: bigint): string {
  return money(Exact.fraction(fen, 100n))
}
