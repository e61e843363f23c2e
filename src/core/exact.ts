import { plainNumber } from './number_text'

/** A number that is never rounded: a fraction in lowest terms. 0.1 + 0.2 is 0.3, and a third times three is one. */
export class Exact {
  private constructor(
    readonly over: bigint,
    /** Always above 0. */
    readonly under: bigint,
  ) {}

  static readonly zero = new Exact(0n, 1n)
  static readonly one = new Exact(1n, 1n)

  static fraction(over: bigint, under = 1n): Exact {
    if (under === 0n) throw new RangeError('division by zero')
    const shared = greatestDivisor(over, under) * (under < 0n ? -1n : 1n)
    return new Exact(over / shared, under / shared)
  }

  /** "1.5", "1e-3", "10/3", a bigint, or a whole number. For what the program itself writes; see `parse` for people. */
  static of(value: string | number | bigint): Exact {
    if (typeof value === 'bigint') return new Exact(value, 1n)
    const [over = '', under] = String(value).split('/')
    const read = decimal(over)
    if (!read) throw new RangeError(`${value} is no number`)
    return under === undefined ? read : read.by(Exact.of(under))
  }

  /** A number as people type it. */
  static parse(typed: string): Exact | undefined {
    const plain = plainNumber(typed)
    return plain === undefined ? undefined : decimal(plain)
  }

  /**
   * What came out of a root, a power or an angle. Its last digits are noise: 15 significant ones are kept, and what lies
   * below 10⁻¹⁵ is 0, so that cos 60° − 0.5 is 0.
   */
  static approximate(value: number): Exact {
    if (!Number.isFinite(value)) throw new RangeError(`${value} is no result`)
    return Math.abs(value) < 1e-15 ? Exact.zero : Exact.of(value.toPrecision(15))
  }

  plus(other: Exact): Exact {
    return Exact.fraction(this.over * other.under + other.over * this.under, this.under * other.under)
  }

  minus(other: Exact): Exact {
    return this.plus(other.negated())
  }

  times(other: Exact): Exact {
    return Exact.fraction(this.over * other.over, this.under * other.under)
  }

  /** Divided by another; whoever allows 0 there asks first. */
  by(other: Exact): Exact {
    return Exact.fraction(this.over * other.under, this.under * other.over)
  }

  /** To a whole power. */
  power(exponent: number): Exact {
    const size = BigInt(Math.abs(exponent))
    const raised = new Exact(this.over ** size, this.under ** size)
    return exponent < 0 ? Exact.one.by(raised) : raised
  }

  negated(): Exact {
    return new Exact(-this.over, this.under)
  }

  absolute(): Exact {
    return this.over < 0n ? this.negated() : this
  }

  /** Below 0, 0 or above 0, as for sorting. */
  compare(other: Exact): number {
    const difference = this.over * other.under - other.over * this.under
    return difference < 0n ? -1 : difference > 0n ? 1 : 0
  }

  equals(other: Exact): boolean {
    return this.over === other.over && this.under === other.under
  }

  isBelow(other: Exact): boolean {
    return this.compare(other) < 0
  }

  isAbove(other: Exact): boolean {
    return this.compare(other) > 0
  }

  get isZero(): boolean {
    return this.over === 0n
  }

  get isWhole(): boolean {
    return this.under === 1n
  }

  /** To the nearest whole number, a half away from zero. */
  round(): bigint {
    const size = this.over < 0n ? -this.over : this.over
    const rounded = (2n * size + this.under) / (2n * this.under)
    return this.over < 0n ? -rounded : rounded
  }

  floor(): bigint {
    const down = this.over / this.under
    return this.over < 0n && !this.isWhole ? down - 1n : down
  }

  ceil(): bigint {
    return -this.negated().floor()
  }

  toNumber(): number {
    if (this.isZero) return 0
    // By its first digits: both parts may be too large for a double when their ratio isn't.
    const places = 20 - magnitudeOf(this.absolute())
    return Number(`${scaled(this, places).round()}e${-places}`)
  }
}

function decimal(text: string): Exact | undefined {
  const parts = /^([+-]?)(\d*)\.?(\d*)(?:e([+-]?\d+))?$/i.exec(text)
  if (!parts || !(parts[2] || parts[3])) return undefined
  const [, sign, whole = '', decimals = '', exponent = '0'] = parts
  const digits = BigInt(`${whole}${decimals}`) * (sign === '-' ? -1n : 1n)
  const places = Number(exponent) - decimals.length
  return places >= 0 ? Exact.of(digits * 10n ** BigInt(places)) : Exact.fraction(digits, 10n ** BigInt(-places))
}

export function greatestDivisor(one: bigint, other: bigint): bigint {
  let [a, b] = [one < 0n ? -one : one, other < 0n ? -other : other]
  while (b > 0n) [a, b] = [b, a % b]
  return a
}

const significant = 12

/** 12 significant digits without trailing zeros; whole digits stay below 10¹⁵, beyond it and below 10⁻⁷ "1.234e-8". */
export function plain(value: Exact): string {
  if (value.isZero) return '0'
  const size = value.absolute()
  const sign = value.over < 0n ? '-' : ''
  const magnitude = magnitudeOf(size)
  const places = significant - 1 - magnitude
  const rounded = scaled(size, places).round()
  // Rounding up can bring one more digit: 999.9… is 1000.
  const top = String(rounded).length - 1 - places
  if (top >= 15 || top < -7) {
    const [first = '', ...rest] = String(rounded)
    const decimals = rest.join('').replace(/0+$/, '')
    return `${sign}${first}${decimals && `.${decimals}`}e${top}`
  }
  return sign + (places <= 0 ? String(size.round()) : trimmed(rounded, places))
}

/** With a fixed number of decimals. */
export function fixed(value: Exact, decimals: number): string {
  const rounded = scaled(value, decimals).round()
  const digits = String(rounded < 0n ? -rounded : rounded).padStart(decimals + 1, '0')
  const text = decimals > 0 ? `${digits.slice(0, -decimals)}.${digits.slice(-decimals)}` : digits
  return rounded < 0n ? `-${text}` : text
}

/** "1,234.50" */
export function money(value: Exact): string {
  return fixed(value, 2).replace(/\B(?=(\d{3})+\.)/g, ',')
}

/** "13.03%" of a share. */
export function percent(share: Exact): string {
  return `${fixed(share.times(Exact.of(100)), 2)}%`
}

/** A decimal where it ends, else "1/3". */
export function fraction(value: Exact): string {
  let rest = value.under
  for (const prime of [2n, 5n]) while (rest % prime === 0n) rest /= prime
  return rest === 1n ? plain(value) : `${value.over}/${value.under}`
}

/** The power of ten of the first digit. */
function magnitudeOf(size: Exact): number {
  const guess = String(size.over).length - String(size.under).length
  return size.compare(scaled(Exact.one, guess)) < 0 ? guess - 1 : guess
}

function scaled(value: Exact, places: number): Exact {
  const power = Exact.of(10n ** BigInt(Math.abs(places)))
  return places < 0 ? value.by(power) : value.times(power)
}

function trimmed(rounded: bigint, places: number): string {
  const digits = String(rounded).padStart(places + 1, '0')
  const decimals = digits.slice(-places).replace(/0+$/, '')
  return digits.slice(0, -places) + (decimals && `.${decimals}`)
}
