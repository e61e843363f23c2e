import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { parseJson } from '@/core/json'
import {
  comparisons,
  descendants,
  everything,
  functions,
  itemAt,
  itemsBetween,
  itemsWhere,
  memberNamed,
  type Step,
  type Take,
} from './json_path_steps'

/** Chinese keyboards have dots, brackets and quotation marks of their own. */
const dot = /[.。]/y
const twoDots = /[.。]{2}/y
const name = /[\p{L}_$][\p{L}\p{N}_$-]*/uy
const star = /\*/y
const open = /[[【［]\s*/y
const close = /\s*[\]】］]/y
const comma = /\s*,\s*/y
const slice = /(-?\d*)\s*:\s*(-?\d*)(?:\s*:\s*(-?\d*))?/y
const index = /-?\d+/y
const quoted = /"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*'|[“”][^“”]*[“”]|[‘’][^‘’]*[‘’]/y
const scalar = /-?\d+(?:\.\d+)?(?:e[+-]?\d+)?|(?:true|false|null)\b/iy
const literalAhead = /(?=["'“‘\d-]|(?:true|false|null)\b)/y
const call = /([a-z]+)\(\s*/y
const comparison = /\s*([=!<>]=|[<>])\s*/y

/** The steps of a path, and in their filters further paths, joined by "&&" before "||". */
export function readPath(path: string): Step[] {
  if (!path.startsWith('$')) throw new FormatError('JSONPath 必须以 $ 开头')
  let at = 1

  const find = (pattern: RegExp) => {
    pattern.lastIndex = at
    const found = pattern.exec(path)
    at += found?.[0].length ?? 0
    return found
  }
  const refuse = (): never => {
    const rest = path.slice(at)
    throw new FormatError(`JSONPath 语法有误${signAdvice(rest, rest.search(/[（）＞＜＝＠？，“]/))}`)
  }
  const expect = (pattern: RegExp) => find(pattern) ?? refuse()

  const readSteps = (): Step[] => {
    const steps: Step[] = []
    for (;;) {
      const isDeep = find(twoDots) !== null
      if (isDeep) steps.push(descendants)
      if (find(open)) steps.push(readBrackets())
      else if (!isDeep && !find(dot)) return steps
      else steps.push(find(star) ? everything : memberNamed(expect(name)[0]))
    }
  }

  const readBrackets = (): Step => {
    const parts = [readPart()]
    while (find(comma)) parts.push(readPart())
    expect(close)
    const [only] = parts
    if (only && parts.length === 1) return only
    return { take: (value, document) => parts.flatMap(({ take }) => take(value, document)) }
  }

  const readPart = (): Step => {
    if (find(star)) return everything
    if (find(/\?\s*/y)) return itemsWhere(readChoices())
    const text = find(quoted)
    if (text) return memberNamed(unquote(text[0]))
    const range = find(slice)
    if (range) return itemsBetween(range[1] ?? '', range[2] ?? '', range[3] ?? '')
    return itemAt(expect(index)[0])
  }

  const readChoices = (): Take => {
    const choices = [readAll()]
    while (find(/\s*\|\|\s*/y)) choices.push(readAll())
    return (item, document) => choices.find((fits) => fits(item, document).length > 0)?.(item, document) ?? []
  }

  const readAll = (): Take => {
    const conditions = [readCondition()]
    while (find(/\s*&&\s*/y)) conditions.push(readCondition())
    return (item, document) => yes(conditions.every((fits) => fits(item, document).length > 0))
  }

  const readCondition = (): Take => {
    if (find(/!\s*/y)) {
      const excluded = readCondition()
      return (item, document) => yes(excluded(item, document).length === 0)
    }
    if (find(/\(\s*/y)) {
      const inner = readChoices()
      expect(/\s*\)/y)
      return inner
    }
    const isLiteral = find(literalAhead) !== null
    const first = readValue()
    const compare = comparisons[find(comparison)?.[1] ?? '']
    // Without a comparison the value only has to be there.
    if (!compare) return isLiteral ? refuse() : first
    const second = readValue()
    return (item, document) => yes(compare(first(item, document)[0], second(item, document)[0]))
  }

  const readValue = (): Take => {
    if (find(/@/y)) return along(readSteps(), (item) => item)
    if (find(/\$/y)) return along(readSteps(), (_, document) => document)
    const text = find(quoted)
    const value = text ? unquote(text[0]) : undefined
    if (value !== undefined) return () => [value]
    const named = find(call)
    if (!named) {
      const literal = parseJson(expect(scalar)[0].toLowerCase())
      return () => [literal]
    }
    const operation = functions[named[1] ?? ''] ?? refuse()
    const first = readValue()
    const second = find(comma) ? readValue() : undefined
    expect(/\s*\)/y)
    return (item, document) => operation(first(item, document), second?.(item, document))
  }

  const steps = readSteps()
  return at === path.length ? steps : refuse()
}

const yes = (fits: boolean) => (fits ? [true] : [])

function along(steps: readonly Step[], start: (...from: Parameters<Take>) => Parameters<Take>[0]): Take {
  return (item, document) =>
    steps.reduce((values, { take }) => values.flatMap((value) => take(value, document)), [start(item, document)])
}

/** Between either kind of quotes, with the escapes of JSON; other ones belong to a pattern. Those of an article have none. */
function unquote(text: string): string {
  const content = text.slice(1, -1)
  if (/^[“”‘’]/.test(text) || !content.includes('\\')) return content
  const json = content.replace(/\\.|"/gs, (found) =>
    found === "\\'" ? "'" : found === '"' || !/["\\/bfnrtu]$/.test(found) ? `\\${found}` : found,
  )
  return String(parseJson(`"${json}"`))
}
