import { FormatError } from '@/core/errors'
import { ExactNumber, type JsonObject, type JsonValue, plainText } from '@/core/json'
import { countCodePoints } from '@/core/text'
import { isLess, isList, isNumber, isObject, isSame, isText, type JsonNumber } from './json_compare'

/** A value of the data beside a schema for it. */
export interface Visit {
  readonly schema: JsonObject
  /** Where the value stands, as in "$data.items[0]". */
  readonly place: string
  /** All that is wrong so far. */
  readonly faults: string[]
  complain(complaint: string): void
  /** What a keyword demands, if it is written in the form that is read here. */
  rule<Rule extends JsonValue>(keyword: string, isReadable: (rule: JsonValue) => rule is Rule): Rule | undefined
  /** Checks a part of the value, which stands one step further. */
  goOn(step: string, part: JsonValue, schema: JsonValue): void
  /** Checks the value by another schema too. */
  checkBy(schema: JsonValue): void
  /** What would be wrong. */
  faultsOf(value: JsonValue, schema: JsonValue): readonly string[]
}

const types = new Map<string, (value: JsonValue) => boolean>([
  ['object', isObject],
  ['array', isList],
  ['string', isText],
  ['number', isNumber],
  ['integer', (value) => isNumber(value) && Number(value) % 1 === 0],
  ['boolean', (value) => typeof value === 'boolean'],
  ['null', (value) => value === null],
])

const lengthOf = (value: JsonValue) => (isText(value) ? countCodePoints(value) : undefined)
const countOf = (value: JsonValue) => (isList(value) ? value.length : undefined)
const membersOf = (value: JsonValue) => (isObject(value) ? value.size : undefined)
const numberOf = (value: JsonValue) => (isNumber(value) ? value : undefined)
/** Decimals are not exact: 0.3 / 0.1 is a little less than 3. */
const isNoMultiple = (size: JsonNumber, unit: JsonNumber) => {
  const times = Number(size) / Number(unit)
  return Math.abs(times - Math.round(times)) > 1e-9 * Math.max(1, Math.abs(times))
}
const isMore = (a: JsonNumber, b: JsonNumber) => isLess(b, a)

/** What each limits, and when it is broken. */
export const limits: readonly (readonly [
  keyword: string,
  sizeOf: (value: JsonValue) => JsonNumber | undefined,
  isBroken: (size: JsonNumber, limit: JsonNumber) => boolean,
  complaint: string,
])[] = [
  ['minLength', lengthOf, isLess, '长度小于 minLength'],
  ['maxLength', lengthOf, isMore, '长度大于 maxLength'],
  ['minItems', countOf, isLess, '项数小于 minItems'],
  ['maxItems', countOf, isMore, '项数大于 maxItems'],
  ['minProperties', membersOf, isLess, '字段数小于 minProperties'],
  ['maxProperties', membersOf, isMore, '字段数大于 maxProperties'],
  ['minimum', numberOf, isLess, '小于 minimum'],
  ['maximum', numberOf, isMore, '大于 maximum'],
  ['exclusiveMinimum', numberOf, (size, limit) => !isMore(size, limit), '不大于 exclusiveMinimum'],
  ['exclusiveMaximum', numberOf, (size, limit) => !isLess(size, limit), '不小于 exclusiveMaximum'],
  ['multipleOf', numberOf, isNoMultiple, '不是 multipleOf 的倍数'],
]

/** In draft 4 they only tell whether the limit itself is excluded. */
const limitBeside: Readonly<Record<string, string>> = { exclusiveMinimum: 'minimum', exclusiveMaximum: 'maximum' }

/** Whether it has the right type: otherwise nothing else is to be said. */
export function checkValue({ schema, rule, complain }: Visit, value: JsonValue): boolean {
  const type = schema.get('type') ?? null
  if (type !== null) {
    const names = (isList(type) ? type : [type]).map(plainText)
    const unknown = names.find((name) => !types.has(name))
    if (unknown !== undefined) throw new FormatError(`不支持的 Schema 类型：${unknown}`)
    if (!names.some((name) => types.get(name)?.(value))) {
      complain(`应为 ${names.join(' 或 ')}`)
      return false
    }
  }
  if (rule('enum', isList)?.every((allowed) => !isSame(allowed, value))) complain('不在允许值中')
  if (schema.has('const') && !isSame(schema.get('const'), value)) complain('不等于 const')
  return true
}

export function checkMembers({ schema, rule, complain, goOn, checkBy, faultsOf }: Visit, value: JsonValue): void {
  if (!isObject(value)) return
  for (const name of rule('required', isList) ?? [])
    if (!value.has(plainText(name))) complain(`缺少必填字段 ${plainText(name)}`)
  const properties = rule('properties', isObject)
  const patterns = Array.from(
    rule('patternProperties', isObject) ?? [],
    ([name, part]) => [compile(name), part] as const,
  )
  for (const [name, part] of properties ?? []) {
    const member = value.get(name)
    if (member !== undefined) goOn(`.${name}`, member, part)
  }
  for (const [name, member] of value) {
    const parts = patterns.flatMap(([pattern, part]) => (pattern.test(name) ? [part] : []))
    const isNamed = properties?.has(name) || parts.length > 0
    for (const part of isNamed ? parts : [schema.get('additionalProperties') ?? true]) goOn(`.${name}`, member, part)
  }
  const names = rule('propertyNames', isSchema)
  const refused = names === undefined ? [] : [...value.keys()].filter((name) => faultsOf(name, names).length > 0)
  for (const name of refused) complain(`不允许字段名 ${name}`)
  for (const keyword of ['dependencies', 'dependentRequired', 'dependentSchemas']) {
    for (const [name, needed] of rule(keyword, isObject) ?? []) {
      if (!value.has(name)) continue
      if (!isList(needed)) checkBy(needed)
      else if (!needed.every((other) => value.has(plainText(other))))
        complain(`有 ${name} 时还必须有 ${needed.map(plainText).join('、')}`)
    }
  }
}

export function checkItems({ schema, rule, complain, goOn, faultsOf }: Visit, value: JsonValue): void {
  if (!isList(value)) return
  // The first items may each have a schema of their own. Before 2020 these stood in "items" itself.
  const items = schema.get('items') ?? true
  const first = isList(items) ? items : (rule('prefixItems', isList) ?? [])
  const rest = rule(isList(items) ? 'additionalItems' : 'items', isSchema) ?? true
  for (const [index, item] of value.entries()) goOn(`[${index}]`, item, first[index] ?? rest)
  const wanted = rule('contains', isSchema)
  const count = wanted === undefined ? 0 : value.filter((item) => faultsOf(item, wanted).length === 0).length
  const [least = 1, most] = [rule('minContains', isNumber), rule('maxContains', isNumber)]
  if (wanted !== undefined && (isLess(count, least) || isLess(most, count)))
    complain(`符合 contains 的项数不对，实际 ${count} 项`)
  if (schema.get('uniqueItems') === true && new Set(value.map(identityOf)).size < value.length) complain('有重复项')
}

export function checkSizes({ schema, rule, complain }: Visit, value: JsonValue): void {
  for (const [keyword, sizeOf, isBroken, complaint] of limits) {
    const given = schema.get(keyword)
    const beside = typeof given === 'boolean' ? limitBeside[keyword] : undefined
    if (given === undefined || (beside && given === false)) continue
    const size = sizeOf(value)
    const limit = size === undefined ? undefined : rule(beside ?? keyword, isNumber)
    if (size !== undefined && limit !== undefined && isBroken(size, limit)) complain(complaint)
  }
  const pattern = isText(value) ? rule('pattern', isText) : undefined
  if (isText(value) && pattern !== undefined && !compile(pattern).test(value)) complain('不符合 pattern')
}

export function checkChoices(visit: Visit, value: JsonValue): void {
  const { schema, rule, complain, checkBy, faultsOf } = visit
  for (const part of rule('allOf', isList) ?? []) checkBy(part)
  countFitting(visit, value, 'anyOf', '不符合 anyOf 中的任何一项')
  const count = countFitting(visit, value, 'oneOf', '应符合 oneOf 中的一项，实际符合 0 项')
  if (count > 1) complain(`应符合 oneOf 中的一项，实际符合 ${count} 项`)
  const excluded = schema.get('not')
  if (excluded !== undefined && faultsOf(value, excluded).length === 0) complain('不应符合 not')
  const condition = schema.get('if')
  if (condition === undefined) return
  checkBy(schema.get(faultsOf(value, condition).length === 0 ? 'then' : 'else') ?? true)
}

/** How many of the choices fit. When none does, those for this type of value tell more than the others. */
function countFitting(visit: Visit, value: JsonValue, keyword: string, complaint: string): number {
  const { place, faults, rule, complain, faultsOf } = visit
  const found = rule(keyword, isList)?.map((part) => faultsOf(value, part))
  const count = found?.filter(({ length }) => length === 0).length
  if (!found || count) return count ?? 0
  const wrongType = `${place} 应为 `
  const wanted = found.map((faults) => faults.find((one) => one.startsWith(wrongType)))
  const [near, ...others] = found.filter((_, at) => !wanted[at])
  if (near && others.length === 0) faults.push(...near)
  else if (near || wanted.length === 0) complain(complaint)
  else complain(`应为 ${[...new Set(wanted.map((one = '') => one.slice(wrongType.length)))].join(' 或 ')}`)
  return 0
}

function isSchema(value: JsonValue): value is JsonObject | boolean {
  return isObject(value) || typeof value === 'boolean'
}

function compile(pattern: string): RegExp {
  try {
    return new RegExp(pattern)
  } catch {
    throw new FormatError(`Schema 中的 pattern 无效：${pattern}`)
  }
}

/** The same text for values that are the same: members in any order, 1 and 1.0. */
function identityOf(value: JsonValue): string {
  if (isList(value)) return `[${value.map(identityOf)}]`
  if (isObject(value)) return `{${[...value].map(([name, item]) => JSON.stringify(name) + identityOf(item)).sort()}}`
  return isText(value) ? JSON.stringify(value) : String(value instanceof ExactNumber ? Number(value) : value)
}
