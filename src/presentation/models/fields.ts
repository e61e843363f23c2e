import * as ColorTools from '@/core/color_tools'
import { dateText, parseDateTime } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { Exact } from '@/core/exact'
import { measureIn, type Unit } from '@/core/measures'
import { narrow, readInteger } from '@/core/number_text'
import { withoutNumbering } from '@/core/numbering'
import { splitLines, trim } from '@/core/text'
import { readYuan } from '@/core/yuan'
import type { Control, Field, Options } from './form'

/** One of a few. How many there are and how long decides whether they stand side by side, in rows, or in a list. */
export function choice<Option extends string>(
  label: string,
  options: Options<Option>,
  { kind = kindFor(Object.values(options)), start }: { kind?: ChoiceKind; start?: NoInfer<Option> } = {},
): Field<Option> {
  return { label, start: start ?? (Object.keys(options)[0] as Option), control: { kind, options } }
}

type ChoiceKind = 'segments' | 'chips' | 'list'

function kindFor(texts: readonly string[]): ChoiceKind {
  const width = (text: string) => text.length + text.replace(/[ -~]/g, '').length
  const widest = Math.max(...texts.map(width))
  if (texts.length * (widest + 2) <= 42) return 'segments'
  return texts.length <= 8 && widest <= 16 ? 'chips' : 'list'
}

/** Any number of them, but at least one. */
export function several<Option extends string>(
  label: string,
  options: Options<Option>,
  start: readonly NoInfer<Option>[],
): Field<readonly Option[]> {
  const read = (shown: readonly Option[]) => {
    if (shown.length === 0) throw new FormatError(`请选择${label}`)
    return shown
  }
  return { label, start, read, control: { kind: 'several', options } }
}

export function toggle(
  label: string,
  start = false,
  /** What it is for, or what follows from each of its positions. */
  hint?: string | ((on: boolean) => string),
): Field<boolean> {
  return { label, start, control: { kind: 'switch', hint } }
}

export function slider(
  label: string,
  start: number,
  range: Omit<Extract<Control, { kind: 'slider' }>, 'kind'>,
): Field<number> {
  return { label, start, control: { kind: 'slider', ...range } }
}

interface LineLook {
  readonly start?: string
  readonly hint?: string
  readonly half?: boolean
  readonly monospace?: boolean
  readonly keys?: readonly string[]
  readonly inputMode?: 'text' | 'decimal' | 'url'
  readonly limit?: number
}

/** A short text on one line. */
export function line(label: string, { start = '', half, limit, ...look }: LineLook = {}): Field<string> {
  return { label, start, half, limit, control: { kind: 'line', ...look } }
}

/** Some lines of text among the settings; a page's main text is a `text` of its form. */
export function lines(
  label: string,
  { start = '', limit, ...look }: Pick<LineLook, 'start' | 'hint' | 'limit'> & { inputMode?: 'url' } = {},
): Field<string> {
  return { label, start, limit, control: { kind: 'lines', ...look } }
}

/** A password or key: hidden until the user wants to see it, and never offered to be stored. */
export function secret(
  label: string,
  { hint, half, note }: { hint?: string; half?: boolean; note?: string } = {},
): Field<string> {
  return { label, start: '', half, note, control: { kind: 'line', hint, secret: true } }
}

interface NumberRules {
  readonly min: number
  readonly max: number
  readonly unit?: string
  /** What else may be typed behind the number, such as "1米75" where `unit` is cm. */
  readonly units?: readonly Unit[]
  readonly start?: string
  readonly hint?: string
  readonly half?: boolean
}

/** Also takes what people type: full-width digits, "1,234", spaces. */
export function wholeNumber(label: string, rules: NumberRules): Field<string, number> {
  return typedNumber(label, rules, (value) => {
    if (!value.isWhole) throw new FormatError(`${label}必须是整数`)
    return value.toNumber()
  })
}

/** The same without any rounding, for sums and conversions. */
export function exactNumber(label: string, rules: NumberRules): Field<string, Exact> {
  return typedNumber(label, rules, (value) => value)
}

const sums: Readonly<Record<string, Exact>> = { 元: Exact.one, 万元: Exact.of(10_000) }

function numberIn(text: string, { unit = '', units }: NumberRules): Exact | undefined {
  if (units) return measureIn(unit, units, text)
  // "元/L"
  const [counted = '', each] = unit.split('/')
  if (sums[counted]) return readYuan(each ? text.replace(/[/每][^/]+$/, '') : text, sums[counted])
  return Exact.parse(unit ? withoutUnit(text, unit) : text.replace(bareSigns, ''))
}

/** Where no unit stands behind the field, people type the one they mean. */
const bareSigns = /^(?:[¥￥$€£]|百分之)|(?<=.)(?:[%％元年岁]|个?人|[个名位组次期]|px|像素)$/g

/** Of a field whose label says "px"; sizes are copied with it all the same. */
export function readPixels(shown: string, refusal: string): number {
  return Number(readInteger(withoutUnit(trim(shown), 'px'), refusal))
}

/** Results are copied with their unit, in whatever case. */
function withoutUnit(text: string, unit: string): string {
  if (unit === '%') return narrow(text).replace(/^百分之|%$/g, '')
  const names = unit === 'px' ? [unit, '像素'] : [unit.toLowerCase()]
  const name = names.find((name) => narrow(text).toLowerCase().endsWith(name))
  return name ? narrow(text).slice(0, -name.length) : text
}

function typedNumber<Value extends number | Exact>(
  label: string,
  rules: NumberRules,
  convert: (number: Exact) => Value,
): Field<string, Value> {
  const { min, max, unit, start = '', hint, half } = rules
  const read = (shown: string) => {
    const text = trim(shown)
    if (text === '') throw new FormatError(`请输入${label}`)
    const number = numberIn(text, rules)
    if (!number) throw new FormatError(`${label}不是有效的数字`)
    const value = convert(number)
    if (number.isBelow(Exact.of(min)) || number.isAbove(Exact.of(max))) {
      throw new FormatError(`${label}必须在 ${min} 到 ${max} 之间`)
    }
    return value
  }
  // The decimal keyboard of some phones has no minus sign.
  const inputMode = min < 0 ? 'text' : 'decimal'
  return { label, start, half, read, control: { kind: 'line', unit, hint, inputMode } }
}

/**
 * Numbers between spaces, line breaks, commas, "、" or ";", with or without a unit. Columns of spreadsheets have commas
 * inside their numbers.
 */
export function exactNumbers(label: string, { max, hint }: { max: number; hint?: string }): Field<string, Exact[]> {
  const read = (shown: string) => {
    const pieces = numbersIn(shown)
    if (pieces.length === 0) throw new FormatError(`请输入${label}`)
    if (pieces.length > max) throw new FormatError(`${label}不能超过 ${max} 项`)
    const [unit = ''] = /(?<=\d)[^\d.,]{1,3}$/.exec(pieces.at(-1) ?? '') ?? []
    // "85、90、78分" are all points.
    const areCounted = /^\p{Script=Han}/u.test(unit) && pieces.slice(0, -1).every((piece) => Exact.parse(piece))
    const haveUnit = areCounted || pieces.every((piece) => piece.endsWith(unit))
    return pieces.map((piece, index) => {
      const value =
        Exact.parse(piece) ?? (haveUnit ? Exact.parse(piece.slice(0, piece.length - unit.length)) : undefined)
      if (!value) throw new FormatError(`第 ${index + 1} 个数不是有效的数字：${piece.slice(0, 20)}`)
      return value
    })
  }
  return { label, start: '', read, control: { kind: 'lines', hint } }
}

/** "语文 92", "语文：92", "85 分" */
const onlyWords = /^[\p{Script=Han}℃%]+:?$/u
const label = /^(?!负|零)\p{Script=Han}+:?(?=[+−-]?\d)/u

function numbersIn(text: string): string[] {
  const pieces = withoutNumbering(entriesOf(text))
    .join('\n')
    .split(/[\s，、;；|和]+/)
    .map((piece) => narrow(piece).replace(label, ''))
    .map((piece) => piece.replace(/^([+−-]?)[¥￥]/, '$1'))
    .filter((piece) => piece && (!onlyWords.test(piece) || Exact.parse(piece)))
  const grouped = pieces.filter((piece) => piece.includes(','))
  // "100,200,300" are three numbers; "1,234" below "567" is one.
  const areGrouped =
    pieces.length > 1 &&
    grouped.every((piece) => /^[+−-]?\d{1,3}(?:,\d{3})+(?![\d,])/.test(piece)) &&
    grouped.some((piece) => /^\D?\d{1,2},/.test(piece))
  return pieces
    .flatMap((piece) => (areGrouped || /^[+-]?\d{1,3}(?:,\d{3})+\.\d\d$/.test(piece) ? [piece] : piece.split(',')))
    .filter(Boolean)
}

interface DateRules {
  /** "2026-12-30"; today unless given. "" begins empty. */
  readonly start?: string | (() => string)
  readonly min?: string
  readonly max?: string
  readonly half?: boolean
}

/** The start of a day, in local time. Phones open their own calendar. */
export function date(label: string, { start, min, max, half }: DateRules = {}): Field<string, Date> {
  const read = (shown: string) => {
    const value = parseDateTime(shown)
    if (!value) throw new FormatError(`请选择${label}`)
    return value
  }
  const today = () => dateText(new Date())
  return { label, start: start ?? today, half, read, control: { kind: 'time', type: 'date', min, max } }
}

/** "#1A2B3C", typed or picked. */
export function color(label: string, start: string, { half }: { half?: boolean } = {}): Field<string> {
  const read = (shown: string) => ColorTools.hex(ColorTools.parseHex(shown))
  return { label, start, half, read, control: { kind: 'color' } }
}

/** The same seed gives the same result again; an empty field gives another one each time. */
export const seed: Field<string, bigint | undefined> = {
  label: '固定随机种子（可选）',
  start: '',
  control: { kind: 'line', inputMode: 'numeric' },
  read: (shown) => (trim(shown) === '' ? undefined : readInteger(shown, '随机种子必须是整数，例如 42')),
}

/** Part of the settings that the page sets in its own way. */
export function hidden<Value>(start: Value): Field<Value> {
  return { label: '', start: () => start, control: { kind: 'hidden' } }
}

/** A typed field that may stay empty. */
export function optional<Value>(field: Field<string, Value>): Field<string, Value | undefined> {
  const { read, control } = field
  return {
    ...field,
    control: control.kind === 'time' ? { ...control, optional: true } : control,
    read: (shown) => (trim(shown) === '' ? undefined : read ? read(shown) : (shown as Value)),
  }
}

/** A text that may not stay empty. */
export function required(field: Field<string>): Field<string> {
  const read = (shown: string) => {
    if (trim(shown) === '') throw new FormatError(`请输入${field.label}`)
    return shown
  }
  return { ...field, read }
}

/** A field that is there only while the named choice or switch shows one of these values; else its value is undefined. */
export function onlyIf<Shown, Value>(
  name: string,
  values: string | boolean | readonly string[],
  field: Field<Shown, Value>,
): Field<Shown, Value | undefined> {
  return { ...field, onlyIf: { name, values: Array.isArray(values) ? values : [values] } }
}

/** The lines of a list typed by the user: trimmed, without the empty ones. */
export function entriesOf(text: string): string[] {
  return splitLines(text).map(trim).filter(Boolean)
}
