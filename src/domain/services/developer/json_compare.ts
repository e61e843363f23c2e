import { ExactNumber, type JsonObject, type JsonValue } from '@/core/json'

export type JsonNumber = bigint | number | ExactNumber

export const isObject = (value: JsonValue): value is JsonObject => value instanceof Map
export const isList = (value: JsonValue): value is JsonValue[] => Array.isArray(value)
export const isText = (value: JsonValue): value is string => typeof value === 'string'
export const isNumber = (value: JsonValue): value is JsonNumber =>
  typeof value === 'bigint' || typeof value === 'number' || value instanceof ExactNumber

export function isSame(a: JsonValue | undefined, b: JsonValue | undefined): boolean {
  if (a === undefined || b === undefined) return false
  if (isNumber(a) && isNumber(b)) return !isLess(a, b) && !isLess(b, a)
  if (isList(a) && isList(b)) return a.length === b.length && a.every((value, at) => isSame(value, b[at]))
  if (isObject(a) && isObject(b))
    return a.size === b.size && [...a].every(([name, value]) => isSame(value, b.get(name)))
  return a === b
}

/** False as well when one of them is missing. */
export function isLess(a: JsonNumber | undefined, b: JsonNumber | undefined): boolean {
  const sizeOf = (value: JsonNumber) => (value instanceof ExactNumber ? Number(value) : value)
  return a !== undefined && b !== undefined && sizeOf(a) < sizeOf(b)
}
