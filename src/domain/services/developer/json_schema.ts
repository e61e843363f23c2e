import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, parseJson, plainText } from '@/core/json'
import { countCodePoints } from '@/core/text'
import { isLess, isList, isNumber, isObject, isSame, isText } from './json_compare'
import { parseNamedJson } from './named_json'
import { type Report, record, report } from './report'

const types = new Map<string, (value: JsonValue) => boolean>([
  ['object', isObject],
  ['array', isList],
  ['string', isText],
  ['number', isNumber],
  ['integer', (value) => typeof value === 'bigint'],
  ['boolean', (value) => typeof value === 'boolean'],
  ['null', (value) => value === null],
])

const checked = 'type enum required properties items minLength maxLength pattern minimum maximum'.split(' ')
/** These say nothing about what is allowed. */
const annotations =
  '$schema $id $anchor $comment $defs definitions title description default examples deprecated readOnly writeOnly'
const known = new Set([...checked, ...annotations.split(' ')])

/**
 * Names every fault of the data, and the constraints of the schema that were not checked. A pattern may take for ever: call
 * it through `runRegex` of its service.
 */
export function validateJsonSchema(dataText: string, schemaText: string): Report {
  const data = parseJson(dataText)
  const schema = parseNamedJson(schemaText, 'JSON Schema')
  if (!isObject(schema)) throw new FormatError('Schema 必须是 JSON 对象')
  const errors: string[] = []
  const unchecked = new Set<string>()

  const check = (value: JsonValue, schema: JsonObject, place: string): void => {
    for (const keyword of schema.keys()) if (!known.has(keyword)) unchecked.add(keyword)
    /** What the keyword demands, if it is written in the form that is read here. */
    const rule = <Rule extends JsonValue>(keyword: string, isReadable: (rule: JsonValue) => rule is Rule) => {
      const given = schema.get(keyword)
      if (given === undefined || isReadable(given)) return given
      unchecked.add(keyword)
      return undefined
    }
    const complain = (complaint: string) => errors.push(`${place} ${complaint}`)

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
    if (isObject(value)) {
      for (const name of rule('required', isList) ?? [])
        if (!value.has(plainText(name))) complain(`缺少必填字段 ${plainText(name)}`)
      for (const [name, part] of rule('properties', isObject) ?? []) {
        const member = value.get(name)
        if (!isObject(part)) unchecked.add('properties')
        else if (member !== undefined) check(member, part, `${place}.${name}`)
      }
    }
    if (isList(value)) {
      const part = rule('items', isObject)
      if (part) for (const [index, item] of value.entries()) check(item, part, `${place}[${index}]`)
    }
    if (isText(value)) {
      const length = countCodePoints(value)
      if (isLess(length, rule('minLength', isNumber))) complain('长度小于 minLength')
      if (isLess(rule('maxLength', isNumber), length)) complain('长度大于 maxLength')
      const pattern = rule('pattern', isText)
      if (pattern !== undefined && !compile(pattern).test(value)) complain('不符合 pattern')
    }
    if (isNumber(value)) {
      if (isLess(value, rule('minimum', isNumber))) complain('小于 minimum')
      if (isLess(rule('maximum', isNumber), value)) complain('大于 maximum')
    }
  }

  check(data, schema, '$data')
  const result = { valid: errors.length === 0, errors, ...(unchecked.size > 0 && { unchecked: [...unchecked] }) }
  return report(record(result), [
    result.valid ? '校验通过：数据符合 Schema 约束' : `校验未通过，共 ${errors.length} 个问题：`,
    ...errors.map((error) => `· ${error}`),
    unchecked.size > 0 && `未检查的约束：${[...unchecked].join('、')}`,
  ])
}

function compile(pattern: string): RegExp {
  try {
    return new RegExp(pattern)
  } catch {
    throw new FormatError(`Schema 中的 pattern 无效：${pattern}`)
  }
}
