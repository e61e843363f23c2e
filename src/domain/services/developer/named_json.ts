import { FormatError } from '@/core/errors'
import { type JsonValue, parseJson } from '@/core/json'

/** For a page that asks for JSON twice: a fault tells which of the texts has it. */
export function parseNamedJson(text: string, name: string): JsonValue {
  try {
    return parseJson(text)
  } catch (error) {
    throw error instanceof FormatError ? new FormatError(error.message.replace('JSON', name)) : error
  }
}
