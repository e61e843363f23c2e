import { type JsonObject, type JsonValue, jsonIn, plainText } from './json'

/**
 * What an online service answers, read as the pages show it: "2.0" stays "2.0". Members that are missing or null count as
 * empty. Failures are plain errors, so that a page says first what has failed.
 */
export function readReply(text: string, fault = '服务返回的数据格式不正确'): JsonObject {
  const reply = jsonIn(text)
  if (!(reply instanceof Map)) throw new Error(fault)
  return reply
}

/** The same for services that say with a `code` whether all went well. */
export function readAcceptedReply(text: string): JsonObject {
  const reply = readReply(text)
  const code = reply.get('code') ?? 200
  const isAccepted = /^(number|bigint)$/.test(typeof code) && [0, 200].includes(Number(code))
  if (!isAccepted) throw new Error(textIn(reply, 'msg') ?? '服务返回失败')
  return reply
}

export function textIn(object: JsonObject, key: string): string | undefined {
  const value = object.get(key) ?? undefined
  return value === undefined ? undefined : plainText(value)
}

export function objectIn(object: JsonObject, key: string): JsonObject {
  return memberOf(object.get(key) ?? new Map())
}

/** What stands in a list of objects. */
export function memberOf(value: JsonValue): JsonObject {
  if (!(value instanceof Map)) throw new Error('服务返回的数据格式不正确')
  return value
}

export function listIn(object: JsonObject, key: string): readonly JsonValue[] {
  const value = object.get(key) ?? []
  if (!Array.isArray(value)) throw new Error('服务返回的数据格式不正确')
  return value
}
