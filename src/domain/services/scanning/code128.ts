/** The widths of each code's three bars and gaps; the last one is the end, with a fourth bar. */
const patterns =
  `212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212 112232 122132 122231 113222
  123122 123221 223211 221132 221231 213212 223112 312131 311222 321122 321221 312212 322112 322211 212123 212321
  232121 111323 131123 131321 112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121
  313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111 314111 221411 431111 111224
  111422 121124 121421 141122 141221 112214 112412 122114 122411 142112 142211 241211 221114 413111 241112 134111
  111242 121142 121241 114212 124112 124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113
  114311 411113 411311 113141 114131 311141 411131 211412 211214 211232 2331112`.split(/\s+/)
const end = 106

/** A has control characters and capitals, B all printable ones, C pairs of digits. */
const sets = {
  A: { start: 103, change: 101, take: (text: string, at: number) => one(text.charCodeAt(at), 0, 95) },
  B: { start: 104, change: 100, take: (text: string, at: number) => one(text.charCodeAt(at), 32, 127) },
  C: {
    start: 105,
    change: 99,
    take: (text: string, at: number) =>
      /^\d\d/.test(text.slice(at, at + 2)) ? { length: 2, code: Number(text.slice(at, at + 2)) } : undefined,
  },
} as const
type SetName = keyof typeof sets
const setNames: readonly SetName[] = ['B', 'C', 'A']

function one(unit: number, first: number, last: number) {
  return unit >= first && unit <= last ? { length: 1, code: unit < 32 ? unit + 64 : unit - 32 } : undefined
}

/** What follows a place in the text when a set is used there: how many codes at least, and the first step. */
interface Step {
  readonly cost: number
  readonly code: number
  readonly length: number
  readonly next: SetName
}

/** Any text of the first 128 characters, with as few codes as its three sets allow. */
export function code128(data: string) {
  const codes = shortestCodes(data)
  const check = codes.reduce((sum, code, place) => sum + code * Math.max(1, place), 0) % 103
  const text = data.replace(/[^ -\x7f]/g, ' ').trim()
  return {
    widths: [...codes, check, end].map((code) => patterns[code]).join(''),
    texts: [{ text, from: 0, to: 11 * codes.length + 24 }],
  }
}

/** From the end of the text to its beginning, so that the best way on is known at every place. */
function shortestCodes(data: string): number[] {
  const steps: Record<SetName, Step>[] = []
  const costAt = (at: number, set: SetName) => (at === data.length ? 0 : (steps[at]?.[set].cost ?? 0))
  for (let at = data.length - 1; at >= 0; at--) {
    const taking = (set: SetName): Step => {
      const { length, code } = sets[set].take(data, at) ?? { length: 1, code: -1 }
      return { code, length, next: set, cost: code < 0 ? Number.POSITIVE_INFINITY : 1 + costAt(at + length, set) }
    }
    const taken = { A: taking('A'), B: taking('B'), C: taking('C') }
    const best = cheapest((set) => taken[set].cost)
    const change: Step = { code: sets[best].change, length: 0, next: best, cost: 1 + taken[best].cost }
    const orChange = (step: Step) => (step.cost <= change.cost ? step : change)
    steps[at] = { A: orChange(taken.A), B: orChange(taken.B), C: orChange(taken.C) }
  }
  let set = cheapest((set) => costAt(0, set))
  const codes: number[] = [sets[set].start]
  for (let at = 0; at < data.length; ) {
    const step = steps[at]?.[set]
    if (!step) break
    codes.push(step.code)
    at += step.length
    set = step.next
  }
  return codes
}

function cheapest(costOf: (set: SetName) => number): SetName {
  return setNames.reduce((best, set) => (costOf(set) < costOf(best) ? set : best))
}
