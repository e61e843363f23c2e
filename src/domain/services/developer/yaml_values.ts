import { type Alias, isAlias, isMap, isScalar, isSeq, type ParsedNode, type Scalar, type YAMLMap } from 'yaml'
import type { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, plainText } from '@/core/json'
import { readNumber } from './scalars'

/** JSON, too, is read no deeper. */
const deepest = 500
/** A few lines of aliases to aliases can stand for more than any memory holds. */
const mostCopies = 1_000_000

/** What a document stands for, its aliases and merge keys followed. */
export function documentValue(
  document: ParsedNode,
  source: string,
  refuse: (fault: string, at: number) => FormatError,
): JsonValue {
  const anchors = new Map<string, ParsedNode>()
  /** An anchor's name may be given again further down: each alias keeps what it found at first. */
  const targets = new Map<Alias.Parsed, ParsedNode>()
  let copies = 0

  const read = (node: ParsedNode, depth: number, isCopy: boolean): JsonValue => {
    const [at] = node.range
    if (depth > deepest) throw refuse('嵌套层级过深', at)
    if (isCopy && copies++ > mostCopies) throw refuse('别名展开后内容过多', at)
    if (isAlias(node)) return read(follow(node), depth, true)
    const value = isMap(node)
      ? readMap(node, depth, isCopy)
      : isSeq(node)
        ? node.items.map((item) => read(item, depth + 1, isCopy))
        : readScalar(node, source)
    if (node.anchor && !isCopy) anchors.set(node.anchor, node)
    return value
  }

  const follow = (alias: Alias.Parsed): ParsedNode => {
    const target = targets.get(alias) ?? anchors.get(alias.source)
    if (!target) throw refuse(`别名 *${alias.source} 之前没有锚点 &${alias.source}`, alias.range[0])
    targets.set(alias, target)
    return target
  }

  const readMap = ({ items }: YAMLMap.Parsed, depth: number, isCopy: boolean): JsonObject => {
    const members: JsonObject = new Map()
    const ownNames = new Set<string>()
    for (const { key, value } of items) {
      const [at] = key.range
      const name = readName(key, depth + 1, isCopy)
      const item = value && read(value, depth + 1, isCopy)
      if (isMergeKey(key)) {
        for (const source of Array.isArray(item) ? item : [item]) {
          if (!(source instanceof Map)) throw refuse('“<<”后面应为映射的别名', at)
          for (const [name, item] of source) if (!members.has(name)) members.set(name, item)
        }
        continue
      }
      if (ownNames.has(name)) throw refuse(`键“${name}”重复`, at)
      ownNames.add(name)
      members.set(name, item)
    }
    return members
  }

  /** Names are texts in JSON, so 3.10 stays what it is. */
  const readName = (key: ParsedNode, depth: number, isCopy: boolean): string => {
    const value = read(key, depth, isCopy)
    if (isScalar(key)) return key.source
    if (typeof value === 'object' && value) throw refuse('键只能是文字，含有 {{ }} 的模板要加引号', key.range[0])
    return plainText(value)
  }

  return read(document, 0, false)
}

function isMergeKey(key: ParsedNode): boolean {
  return isScalar(key) && key.type === 'PLAIN' && key.source === '<<'
}

/** JSON has no infinity: it stays a text. */
function readScalar({ value, source: written, type, range }: Scalar.Parsed, source: string): JsonValue {
  if (typeof value === 'number') return readNumber(written) ?? written
  // Most programs read 0644 as octal, and 0138 as a text: both would lose by being decimal.
  if (typeof value === 'bigint' && /^[-+]?0\d/.test(written))
    return /^0[0-7]+$/.test(written) ? BigInt(`0o${written}`) : written
  // The reader adds the line break that the last line of a file may lack.
  const isCutOff = type?.startsWith('BLOCK') && range[1] === source.length && /\S[^\n]*$/.test(source.slice(-200))
  return (isCutOff ? String(value).replace(/\n$/, '') : value) as JsonValue
}
