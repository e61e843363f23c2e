import { FormatError } from '@/core/errors'
import type { WholeOrReal } from '@/core/number_text'

const longest = 10_000

/** From start to end, both included. Counted in whole units of the finest decimal place: 0.1 and 0.2 give 0.3. */
export function numberSequence(start: WholeOrReal, end: WholeOrReal, step: WholeOrReal): WholeOrReal[] {
  const places = Math.max(0, ...[start, end, step].map((value) => -parts(value).exponent))
  const inUnits = (value: WholeOrReal) => parts(value).digits * 10n ** BigInt(places + parts(value).exponent)
  const [first, width] = [inUnits(start), inUnits(step)]
  const distance = inUnits(end) - first
  if (width === 0n) throw new FormatError('步长不能为 0')
  if (distance * width < 0n) throw new FormatError('步长方向与起止值不一致')
  if (distance / width >= longest) throw new FormatError(`序列不能超过 ${longest} 项`)
  const one = 10n ** BigInt(places)
  return Array.from({ length: Number(distance / width) + 1 }, (_, index) => {
    if (index === 0) return start
    const units = first + BigInt(index) * width
    // Beside a 1 stands a 2, beside a 1.0 a 2.0.
    return typeof start === 'bigint' && units % one === 0n ? units / one : Number(`${units}e-${places}`)
  })
}

/** 1.25 is 125 · 10⁻². */
function parts(value: WholeOrReal): { digits: bigint; exponent: number } {
  const [digits = '', exponent = 0] = String(value).split('e')
  const [whole = '', fraction = ''] = digits.split('.')
  return { digits: BigInt(whole + fraction), exponent: Number(exponent) - fraction.length }
}
