import { FormatError } from '@/core/errors'
import { formatJson } from '@/core/json_format'

/** JSON with its levels indented; any other text as it is. */
export function prettyBody(text: string): string {
  try {
    return String(formatJson(text, 2))
  } catch (error) {
    if (error instanceof FormatError) return text
    throw error
  }
}
