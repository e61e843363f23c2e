import { FormatError } from '@/core/errors'
import { Exact, plain } from '@/core/exact'
import { narrow } from '@/core/number_text'

export type AngleUnit = 'degrees' | 'radians'

const constants: Readonly<Record<string, Exact>> = {
  π: Exact.of('3.14159265358979323846264338328'),
  e: Exact.of('2.71828182845904523536028747135'),
}
const functionNames = ['sin', 'cos', 'tan', 'asin', 'acos', 'atan', 'ln', 'lg', '√']
/** With the digits that the largest angles need. */
const turns = {
  degrees: Exact.of(360),
  radians: Exact.of('6.283185307179586476925286766559005768394338798750211641949889'),
}
const hundred = Exact.of(100)
const largestAngle = Exact.of('1e40')
const wholePowersUpTo = 1000
/** The part of a rounded value that says nothing: √2 × √2 − 2 is 0. */
const noise = Exact.of('1e-13')

type Token =
  | { readonly kind: 'number'; readonly text: string; readonly value: Exact }
  | { readonly kind: 'sign' | 'name'; readonly text: string }

/**
 * Computes a written sum. + and − bind least, then × and ÷, a sign before a value, and ^, which groups to the right. What
 * stands right after a value without a sign multiplies.
 */
export function evaluate(text: string, angles: AngleUnit): Exact {
  // "30°15" would become 3015.
  const tokens = tokenize(angles === 'degrees' ? text.replace(/°(?!\s*[\d.])/g, '') : text)
  let at = 0
  let roundings = 0
  const next = () => tokens[at]
  const takes = (...signs: string[]): string | undefined => {
    const token = tokens[at]
    if (token?.kind !== 'sign' || !signs.includes(token.text)) return undefined
    at++
    return token.text
  }

  const sum = (): Exact => {
    let total = Exact.zero
    let unsure = Exact.zero
    let onlyShares = true
    for (let sign: string | undefined = '+'; sign; sign = takes('+', '-')) {
      const before = roundings
      const share = percentOnly()
      onlyShares &&= share !== undefined
      const part = share && !onlyShares ? total.times(share) : (share ?? product())
      total = checked(sign === '+' ? total.plus(part) : total.minus(part))
      if (roundings > before) unsure = unsure.plus(part.absolute().times(noise))
    }
    return total.absolute().isBelow(unsure) ? Exact.zero : total
  }

  /** "+ 10%" adds a tenth of what stands before, as on every phone. */
  const percentOnly = (): Exact | undefined => {
    const [number, sign, after] = tokens.slice(at, at + 3)
    const ends = !after || (after.kind === 'sign' && ['+', '-', ')'].includes(after.text))
    if (number?.kind !== 'number' || sign?.text !== '%' || !ends) return undefined
    at += 2
    return number.value.by(hundred)
  }

  const product = (): Exact => {
    let value = signed()
    for (;;) {
      const sign = takes('×', '÷')
      if (!sign && !beginsValue()) return value
      const other = sign ? signed() : power()
      if (sign === '÷' && other.isZero) throw new FormatError('除数不能为 0')
      value = checked(sign === '÷' ? value.by(other) : value.times(other))
    }
  }

  const beginsValue = (): boolean => {
    const token = next()
    // Two numbers side by side are a slip, not a product.
    return token?.kind === 'name' || (token?.kind === 'sign' && token.text === '(')
  }

  const signed = (): Exact => (takes('-') ? signed().negated() : takes('+') ? signed() : power())

  const power = (): Exact => {
    const base = shared()
    if (!takes('^')) return base
    const raisedTo = takes('-') ? exponent().negated() : exponent()
    if (!raisedTo.isWhole) roundings++
    return raise(base, raisedTo)
  }
  const shared = (): Exact => {
    let whole = value()
    while (takes('%')) whole = whole.by(hundred)
    return whole
  }
  // 2^3^2 is 2^9, and 2^-1 has its sign.
  const exponent = (): Exact => (takes('-') ? exponent().negated() : power())

  const value = (): Exact => {
    const token = tokens[at++]
    if (!token) throw new FormatError('算式没有写完')
    if (token.kind === 'number') return token.value
    if (token.kind === 'name') {
      const constant = constants[token.text]
      if (constant) return constant
      if (!takes('(')) throw new FormatError(`${token.text} 后面要有括号`)
      roundings++
      return apply(token.text, bracket(), angles)
    }
    if (token.text === '(') return bracket()
    throw new FormatError('算式没有写完')
  }

  /** Brackets left open at the end are closed. */
  const bracket = (): Exact => {
    const inside = sum()
    const left = next()
    if (!takes(')') && left) throw unclear(left.text)
    return inside
  }

  if (tokens.length === 0) throw new FormatError('请输入算式')
  const result = sum()
  const left = next()
  if (left) throw left.text === ')' ? new FormatError('括号没有配对') : unclear(left.text)
  return result
}

function tokenize(text: string): Token[] {
  const tokens: Token[] = []
  // All raised digits together: 10²³ is no (10²)³.
  const level = narrow(text).replace(/⁻?[⁰¹²³⁴-⁹]+/g, (digits) => `^${digits.normalize('NFKC')}`)
  const plainly = otherSpellings.reduce((sum, [written, plain]) => sum.replace(written, plain), level)
  for (const [, number, sign, name, other] of plainly.matchAll(pieces)) {
    if (number) tokens.push({ kind: 'number', text: number, value: Exact.of(number.replaceAll(',', '')) })
    else if (sign) tokens.push({ kind: 'sign', text: signs[sign] ?? sign })
    else if (name) tokens.push({ kind: 'name', text: known(name) })
    else if (other) throw unclear(other)
  }
  return tokens
}

/**
 * Numbers as results write them: "2e-7" is one. The key for minus writes another sign, so that e − 7 stays what it says.
 * Commas group three digits.
 */
const pieces =
  /\s+|((?:\d{1,3}(?:,\d{3})+(?![\d,])(?:\.\d*)?|\d+\.?\d*|\.\d+)(?:e-?\d{1,3}(?!\d))?)|([-−–+*×/÷^()%]|x(?![a-z]))|(π|√|[a-z]+)|(.)/giuy
/** What books, chats and spreadsheets write in another way. */
const otherSpellings: readonly (readonly [written: RegExp, plain: string])[] = [
  [/^\s*=|=\s*[?？]?\s*$/g, ''],
  [/[¥￥](?=\s*\d)|(?<=[\d万亿])[元块](?!\d)/g, ''],
  [/(?<=\d)万(?!\d)/g, 'e4'],
  [/(?<=\d)亿(?!\d)/g, 'e8'],
  [/(?<=\d)千(?!\d)/g, 'e3'],
  [/加上?/g, '+'],
  [/减去?/g, '-'],
  [/乘以?/g, '×'],
  [/除以/g, '÷'],
  [/[[{【〔]/g, '('],
  [/[\]}】〕]/g, ')'],
  [/\*\*/g, '^'],
  [/[·•⋅∙∗✕✖]/g, '×'],
  [/∕/g, '÷'],
  [/—/g, '-'],
  [/log10(?=\s*\()/gi, 'lg'],
  [/arc(?=sin|cos|tan)/gi, 'a'],
  // Not "sin 2π", which may mean either.
  [/(√|\b(?:sin|cos|tan|ln|lg|log))\s*(\d+(?:\.\d+)?)(?!\s*[\d.π^(a-wyz%])/gi, '$1($2)'],
]
const signs: Readonly<Record<string, string>> = { '−': '-', '–': '-', '*': '×', '/': '÷', x: '×', X: '×' }

function unclear(text: string): FormatError {
  return new FormatError(`看不懂“${text}”`)
}

function known(name: string): string {
  const lower = name.toLowerCase()
  const meant = { pi: 'π', sqrt: '√', log: 'lg' }[lower] ?? lower
  if (Object.hasOwn(constants, meant) || functionNames.includes(meant)) return meant
  throw unclear(name)
}

function raise(base: Exact, exponent: Exact): Exact {
  if (base.isZero && exponent.isBelow(Exact.zero)) throw new FormatError('除数不能为 0')
  if (exponent.isWhole && exponent.absolute().compare(Exact.of(wholePowersUpTo)) <= 0) {
    return checked(base.power(Number(exponent.over)))
  }
  if (base.isBelow(Exact.zero) && !exponent.isWhole) throw new FormatError('负数没有这个次方')
  return approximated(base.toNumber() ** exponent.toNumber())
}

function apply(name: string, value: Exact, angles: AngleUnit): Exact {
  const number = value.toNumber()
  const angle = (radians: number) => approximated(angles === 'degrees' ? radians * (180 / Math.PI) : radians)
  const refuse = () => new FormatError(`${name} 不能用于 ${plain(value)}`)
  if (['sin', 'cos', 'tan'].includes(name) && value.absolute().isAbove(largestAngle)) throw refuse()
  switch (name) {
    case 'sin':
      return approximated(Math.sin(inRadians(value, angles)))
    case 'cos':
      return approximated(Math.cos(inRadians(value, angles)))
    case 'tan': {
      const result = Math.tan(inRadians(value, angles))
      if (Math.abs(result) > 1e15) throw new FormatError('tan 在这个角度没有值')
      return approximated(result)
    }
    case 'asin':
    case 'acos':
      if (Math.abs(number) > 1) throw refuse()
      return angle(name === 'asin' ? Math.asin(number) : Math.acos(number))
    case 'atan':
      return angle(Math.atan(number))
    case 'ln':
    case 'lg':
      if (!value.isAbove(Exact.zero)) throw refuse()
      return approximated(name === 'ln' ? Math.log(number) : Math.log10(number))
    default:
      if (number < 0) throw refuse()
      return rootOf(value)
  }
}

/** Whole turns go first: as a double, 1000π has lost the digits that make its sine 0. */
function inRadians(value: Exact, angles: AngleUnit): number {
  const turn = turns[angles]
  const rest = value.minus(turn.times(Exact.of(value.by(turn).round()))).toNumber()
  return angles === 'degrees' ? rest * (Math.PI / 180) : rest
}

/** Exact where it is a fraction: √0.25 is 0.5. */
export function rootOf(value: Exact): Exact {
  const [over, under] = [value.over, value.under].map((part) => {
    const root = wholeRoot(part)
    return root * root === part ? root : undefined
  })
  return over !== undefined && under !== undefined
    ? Exact.fraction(over, under)
    : approximated(Math.sqrt(value.toNumber()))
}

/** The largest whole number whose square is not above. */
function wholeRoot(value: bigint): bigint {
  if (value < 2n) return value
  let root = 1n << BigInt(Math.ceil(value.toString(2).length / 2))
  for (;;) {
    const better = (root + value / root) >> 1n
    if (better >= root) return root
    root = better
  }
}

function approximated(value: number): Exact {
  if (!Number.isFinite(value)) throw new FormatError('结果超出范围')
  return Exact.approximate(value)
}

function checked(value: Exact): Exact {
  // Longer numbers would take seconds and help nobody.
  const isLong = [value.over, value.under].some((part) => part.toString(16).length > 10_000)
  if (isLong) throw new FormatError('结果超出范围')
  return value
}
