import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, parseJson } from '@/core/json'
import { readablePercent } from '@/core/uri'
import { isObject, isText } from './json_compare'
import { checkChoices, checkItems, checkMembers, checkSizes, checkValue, limits, type Visit } from './json_schema_rules'
import { parseNamedJson } from './named_json'
import { type Report, record, report } from './report'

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
  let depth = 0

  const check = (value: JsonValue, schema: JsonValue, place: string, faults: string[]): void => {
    const complain = (complaint: string) => void faults.push(`${place} ${complaint}`)
    if (schema === false) complain('不允许出现')
    if (!isObject(schema)) return
    for (const keyword of schema.keys()) if (!known.has(keyword) && !keyword.startsWith('x-')) unchecked.add(keyword)
    const visit: Visit = {
      schema,
      place,
      faults,
      complain,
      rule(keyword, isReadable) {
        const given = schema.get(keyword)
        if (given === undefined || isReadable(given)) return given
        unchecked.add(keyword)
        return undefined
      },
      goOn: (step, part, schema) => check(part, schema, place + step, faults),
      checkBy: (schema) => void faultsOf(value, schema, place, faults),
      faultsOf: (other, schema) => faultsOf(other, schema, place),
    }
    if (!checkValue(visit, value)) return
    checkMembers(visit, value)
    checkItems(visit, value)
    checkSizes(visit, value)
    checkChoices(visit, value)
    const reference = visit.rule('$ref', isText)
    const target = reference === undefined ? true : partAt(root, reference)
    if (target === undefined) unchecked.add('$ref')
    else visit.checkBy(target)
  }

  const faultsOf = (value: JsonValue, schema: JsonValue, place: string, faults: string[] = []): string[] => {
    if (++depth > deepest) throw new FormatError('Schema 中的 $ref 循环引用')
    check(value, schema, place, faults)
    depth--
    return faults
  }

  const errors = faultsOf(data, root, '$data')
  const result = { valid: errors.length === 0, errors, ...(unchecked.size > 0 && { unchecked: [...unchecked] }) }
  return report(record(result), [
    result.valid ? '校验通过：数据符合 Schema 约束' : `校验未通过，共 ${errors.length} 个问题：`,
    ...errors.map((error) => `· ${error}`),
    unchecked.size > 0 && `未检查的约束：${[...unchecked].join('、')}`,
  ])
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
