import { readOr } from '@/core/errors'
import type { JsonValue } from '@/core/json'
import { countCodePoints } from '@/core/text'
import { isLess, isList, isNumber, isObject, isSame, isText } from './json_compare'

/** What a part of a path finds in a value of the document. */
export type Take = (value: JsonValue, document: JsonValue) => readonly JsonValue[]

export interface Step {
  readonly take: Take
  /** What to say when it finds nothing; steps that may find any number of values have nothing to say. */
  readonly missing?: string
}

export const everything: Step = { take: contentOf }

/** Itself first. */
export const descendants: Step = { take: descendantsOf }

function contentOf(value: JsonValue): JsonValue[] {
  if (isObject(value)) return [...value.values()]
  return isList(value) ? value : []
}

function descendantsOf(value: JsonValue): JsonValue[] {
  return [value, ...contentOf(value).flatMap(descendantsOf)]
}

const found = (value: JsonValue | undefined) => (value === undefined ? [] : [value])

export function memberNamed(name: string): Step {
  return {
    take: (value) => found(isObject(value) ? value.get(name) : undefined),
    missing: `字段 ${name} 不存在`,
  }
}

export function itemAt(index: string): Step {
  return {
    take: (value) => found(isList(value) ? value.at(Number(index)) : undefined),
    missing: `数组索引 ${BigInt(index)} 不存在`,
  }
}

/** As in "[1:5:2]"; a negative step goes backwards. */
export function itemsBetween(start: string, end: string, stride: string): Step {
  const step = stride === '' ? 1 : Number(stride)
  const take = (value: JsonValue) => {
    if (!isList(value) || step === 0) return []
    const [least, most] = step > 0 ? [0, value.length] : [-1, value.length - 1]
    const place = (index: string, usual: number) => {
      const at = Number(index)
      return index === '' ? usual : Math.min(Math.max(at < 0 ? at + value.length : at, least), most)
    }
    const from = place(start, step > 0 ? least : most)
    const to = place(end, step > 0 ? most : least)
    const count = Math.max(0, Math.ceil((to - from) / step))
    return Array.from({ length: count }, (_, at) => value[from + at * step] ?? null)
  }
  return { take }
}

export function itemsWhere(condition: Take): Step {
  return { take: (value, document) => contentOf(value).filter((item) => condition(item, document).length > 0) }
}

type Comparison = (a: JsonValue | undefined, b: JsonValue | undefined) => boolean

/** What isn't there is like nothing else. */
const areSame: Comparison = (a, b) => (a === undefined || b === undefined ? a === b : isSame(a, b))
const isBefore: Comparison = (a = null, b = null) =>
  isNumber(a) && isNumber(b) ? isLess(a, b) : isText(a) && isText(b) && a < b

export const comparisons: Readonly<Record<string, Comparison>> = {
  '==': areSame,
  '!=': (a, b) => !areSame(a, b),
  '<': isBefore,
  '<=': (a, b) => isBefore(a, b) || areSame(a, b),
  '>': (a, b) => isBefore(b, a),
  '>=': (a, b) => isBefore(b, a) || areSame(a, b),
}

type Found = readonly JsonValue[]

const matching =
  (inPattern: (pattern: string) => string) =>
  ([text = null]: Found, [pattern = null]: Found = []): JsonValue[] => {
    if (!isText(text) || !isText(pattern)) return []
    const expression = readOr(`正则表达式无效：${pattern}`, () => new RegExp(inPattern(pattern), 'u'))
    return expression.test(text) ? [true] : []
  }

/** Of what their arguments found. Nothing stands for "no". */
export const functions: Readonly<Record<string, (first: Found, second?: Found) => Found>> = {
  length: ([value = null]) =>
    found(
      isText(value) ? countCodePoints(value) : isList(value) ? value.length : isObject(value) ? value.size : undefined,
    ),
  count: (values) => [values.length],
  value: (values) => (values.length === 1 ? values : []),
  match: matching((pattern) => `^(?:${pattern})$`),
  search: matching((pattern) => pattern),
}
