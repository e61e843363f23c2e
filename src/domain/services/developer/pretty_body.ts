import { FormatError } from '@/core/errors'
import { parseJson, writeJson } from '@/core/json'

/** JSON with its levels indented; any other text as it is. */
export function prettyBody(text: string): string {
  try {
    return writeJson(parseJson(text), 2)
  } catch (error) {
    if (error instanceof FormatError) return text
    throw error
  }
}
