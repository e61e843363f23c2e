import { parseReal, roundHalfAway } from '@/core/number_text'
import type { MediaArguments } from './media_model'

/** The default when it is absent or no number; a number out of range becomes the bound. */
export function numberArgument(
  given: MediaArguments,
  name: keyof MediaArguments,
  otherwise: number,
  least: number,
  most: number,
): number {
  const value = parseReal(String(given[name]))
  return value === undefined || !Number.isFinite(value) ? otherwise : Math.min(most, Math.max(least, value))
}

export function integerArgument(
  given: MediaArguments,
  name: keyof MediaArguments,
  otherwise: number,
  least: number,
  most: number,
): number {
  return roundHalfAway(numberArgument(given, name, otherwise, least, most))
}
