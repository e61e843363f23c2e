import { FormatError } from '@/core/errors'
import { ExactNumber, type JsonObject, type JsonValue, parseJson, plainText } from '@/core/json'
import { countCodePoints } from '@/core/text'
import { readablePercent } from '@/core/uri'
import { isLess, isList, isNumber, isObject, isSame, isText, type JsonNumber } from './json_compare'
import { parseNamedJson } from './named_json'
import { type Report, record, report } from './report'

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
const limits: readonly (readonly [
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

const checked = `type enum const required properties patternProperties additionalProperties propertyNames dependencies
  dependentRequired dependentSchemas items prefixItems additionalItems contains minContains maxContains uniqueItems pattern
  allOf anyOf oneOf not if then else $ref`
/** These say nothing about what is allowed. The last ones speak to editors. */
const annotations = `$schema $id id $anchor $dynamicAnchor $vocabulary $comment $defs definitions title description default
  examples deprecated readOnly writeOnly contentEncoding contentMediaType markdownDescription enumDescriptions
  markdownEnumDescriptions deprecationMessage errorMessage patternErrorMessage defaultSnippets allowComments
  allowTrailingCommas tsType`
const known = new Set([...limits.map(([keyword]) => keyword), ...`${checked} ${annotations}`.split(/\s+/)])

/** Far more than any data goes down: here a schema leads back to itself. */
const deepest = 400

/**
 * Names every fault of the data, and the constraints of the schema that were not checked. A pattern may take for ever: call
 * it through `runRegex` of its service.
 */
export function validateJsonSchema(dataText: string, schemaText: string): Report {
  const data = parseJson(dataText)
  const root = parseNamedJson(schemaText, 'JSON Schema')
  if (!isObject(root)) throw new FormatError('Schema 必须是 JSON 对象')
  const unchecked = new Set<string>()
  let errors: string[] = []
  let depth = 0

  const errorsOf = (value: JsonValue, schema: JsonValue, place: string): string[] => {
    const before = errors
    errors = []
    if (++depth > deepest) throw new FormatError('Schema 中的 $ref 循环引用')
    check(value, schema, place)
    depth--
    const found = errors
    errors = before
    return found
  }

  const check = (value: JsonValue, schema: JsonValue, place: string): void => {
    const complain = (complaint: string) => errors.push(`${place} ${complaint}`)
    if (schema === false) complain('不允许出现')
    if (!isObject(schema)) return
    for (const keyword of schema.keys()) if (!known.has(keyword) && !keyword.startsWith('x-')) unchecked.add(keyword)
    /** What the keyword demands, if it is written in the form that is read here. */
    const rule = <Rule extends JsonValue>(keyword: string, isReadable: (rule: JsonValue) => rule is Rule) => {
      const given = schema.get(keyword)
      if (given === undefined || isReadable(given)) return given
      unchecked.add(keyword)
      return undefined
    }
    const fits = (item: JsonValue, part: JsonValue) => errorsOf(item, part, place).length === 0
    /** How many of the choices fit. When none does, those for this type of value tell more than the others. */
    const fitting = (keyword: string, complaint: string) => {
      const found = rule(keyword, isList)?.map((part) => errorsOf(value, part, place))
      const count = found?.filter((faults) => faults.length === 0).length
      if (count !== 0) return count
      const wrongType = `${place} 应为 `
      const wanted = found?.map((faults) => faults.find((one) => one.startsWith(wrongType))) ?? []
      const [near, ...others] = found?.filter((_, at) => !wanted[at]) ?? []
      if (near && others.length === 0) errors.push(...near)
      else if (near || wanted.length === 0) complain(complaint)
      else complain(`应为 ${[...new Set(wanted.map((one = '') => one.slice(wrongType.length)))].join(' 或 ')}`)
      return count
    }

    const type = schema.get('type') ?? null
    if (type !== null) {
      const names = (isList(type) ? type : [type]).map(plainText)
      const unknown = names.find((name) => !types.has(name))
      if (unknown !== undefined) throw new FormatError(`不支持的 Schema 类型：${unknown}`)
      if (!names.some((name) => types.get(name)?.(value))) {
        complain(`应为 ${names.join(' 或 ')}`)
        return
      }
    }
    if (rule('enum', isList)?.every((allowed) => !isSame(allowed, value))) complain('不在允许值中')
    if (schema.has('const') && !isSame(schema.get('const'), value)) complain('不等于 const')
    if (isObject(value)) {
      for (const name of rule('required', isList) ?? [])
        if (!value.has(plainText(name))) complain(`缺少必填字段 ${plainText(name)}`)
      const properties = rule('properties', isObject)
      const patterns = Array.from(
        rule('patternProperties', isObject) ?? [],
        ([name, part]) => [compile(name), part] as const,
      )
      for (const [name, part] of properties ?? []) {
        const member = value.get(name)
        if (member !== undefined) check(member, part, `${place}.${name}`)
      }
      for (const [name, member] of value) {
        const parts = patterns.flatMap(([pattern, part]) => (pattern.test(name) ? [part] : []))
        const isNamed = properties?.has(name) || parts.length > 0
        for (const part of isNamed ? parts : [schema.get('additionalProperties') ?? true])
          check(member, part, `${place}.${name}`)
      }
      const names = rule('propertyNames', isSchema)
      if (names !== undefined) for (const name of value.keys()) if (!fits(name, names)) complain(`不允许字段名 ${name}`)
      for (const keyword of ['dependencies', 'dependentRequired', 'dependentSchemas']) {
        for (const [name, needed] of rule(keyword, isObject) ?? []) {
          if (!value.has(name)) continue
          if (!isList(needed)) check(value, needed, place)
          else if (!needed.every((other) => value.has(plainText(other))))
            complain(`有 ${name} 时还必须有 ${needed.map(plainText).join('、')}`)
        }
      }
    }
    if (isList(value)) {
      // The first items may each have a schema of their own. Before 2020 these stood in "items" itself.
      const items = schema.get('items') ?? true
      const first = isList(items) ? items : (rule('prefixItems', isList) ?? [])
      const rest = rule(isList(items) ? 'additionalItems' : 'items', isSchema) ?? true
      for (const [index, item] of value.entries()) check(item, first[index] ?? rest, `${place}[${index}]`)
      const wanted = rule('contains', isSchema)
      const count = wanted === undefined ? 0 : value.filter((item) => fits(item, wanted)).length
      const [least = 1, most] = [rule('minContains', isNumber), rule('maxContains', isNumber)]
      if (wanted !== undefined && (isLess(count, least) || isLess(most, count)))
        complain(`符合 contains 的项数不对，实际 ${count} 项`)
      if (schema.get('uniqueItems') === true && new Set(value.map(identityOf)).size < value.length) complain('有重复项')
    }
    for (const [keyword, sizeOf, isBroken, complaint] of limits) {
      if (!schema.has(keyword)) continue
      const size = sizeOf(value)
      const beside = typeof schema.get(keyword) === 'boolean' ? limitBeside[keyword] : undefined
      if (beside && schema.get(keyword) === false) continue
      const limit = size === undefined ? undefined : rule(beside ?? keyword, isNumber)
      if (size !== undefined && limit !== undefined && isBroken(size, limit)) complain(complaint)
    }
    const pattern = isText(value) ? rule('pattern', isText) : undefined
    if (isText(value) && pattern !== undefined && !compile(pattern).test(value)) complain('不符合 pattern')

    for (const part of rule('allOf', isList) ?? []) errors.push(...errorsOf(value, part, place))
    fitting('anyOf', '不符合 anyOf 中的任何一项')
    const count = fitting('oneOf', '应符合 oneOf 中的一项，实际符合 0 项') ?? 1
    if (count > 1) complain(`应符合 oneOf 中的一项，实际符合 ${count} 项`)
    const excluded = schema.get('not')
    if (excluded !== undefined && fits(value, excluded)) complain('不应符合 not')
    const condition = schema.get('if')
    const isMet = condition !== undefined && fits(value, condition)
    const consequence = condition === undefined ? undefined : schema.get(isMet ? 'then' : 'else')
    if (consequence !== undefined) errors.push(...errorsOf(value, consequence, place))
    const reference = rule('$ref', isText)
    const target = reference === undefined ? true : partAt(root, reference)
    if (target === undefined) unchecked.add('$ref')
    else errors.push(...errorsOf(value, target, place))
  }

  check(data, root, '$data')
  const result = { valid: errors.length === 0, errors, ...(unchecked.size > 0 && { unchecked: [...unchecked] }) }
  return report(record(result), [
    result.valid ? '校验通过：数据符合 Schema 约束' : `校验未通过，共 ${errors.length} 个问题：`,
    ...errors.map((error) => `· ${error}`),
    unchecked.size > 0 && `未检查的约束：${[...unchecked].join('、')}`,
  ])
}

function isSchema(value: JsonValue): value is JsonObject | boolean {
  return isObject(value) || typeof value === 'boolean'
}

/** What "#/definitions/name" points to; undefined for other documents. */
function partAt(root: JsonObject, reference: string): JsonValue | undefined {
  if (!/^#(?:\/|$)/.test(reference)) return undefined
  const names = reference.split('/').slice(1)
  return names.reduce<JsonValue | undefined>((part, written) => {
    const name = readablePercent(written).replaceAll('~1', '/').replaceAll('~0', '~')
    if (part instanceof Map) return part.get(name)
    return Array.isArray(part) ? part[Number(name)] : undefined
  }, root)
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
