import { FormatError } from '@/core/errors'
import { formatJson } from '@/core/json_format'
import type { CopiedText } from '@/core/text_builder'

/** JSON with its levels indented; any other text as it is. */
export function prettyBody(text: string): CopiedText | string {
  try {
    return formatJson(text, 2)
  } catch (error) {
    if (error instanceof FormatError) return text
    throw error
  }
}
