import { type JsonObject, type JsonValue, parseJson, plainText } from '@/core/json'
import { isPrintable, quoteText } from './scalars'

export function jsonToYaml(text: string): string {
  return writeYaml(parseJson(text))
}

/** Each level is two blanks deeper, and a text has quotes only where a reader might take it for something else. */
export function writeYaml(value: JsonValue): string {
  let text = ''
  const write = (value: JsonValue[] | JsonObject, margin: string) => {
    if (Array.isArray(value)) for (const item of value) writeEntry('-', item, margin)
    else for (const [key, item] of value) writeEntry(`${writeText(key)}:`, item, margin)
  }
  const writeEntry = (start: string, item: JsonValue, margin: string) => {
    text += margin + start
    if (hasContent(item)) write(item, `${margin}  `)
    else text += ` ${writeScalar(item)}`
  }
  // Without quotes a text alone would be a key that lacks its colon.
  if (!hasContent(value)) return typeof value === 'string' ? quoteText(value) : writeScalar(value)
  write(value, '\n')
  return text.slice(1)
}

function hasContent(value: JsonValue): value is JsonValue[] | JsonObject {
  return Array.isArray(value) ? value.length > 0 : value instanceof Map && value.size > 0
}

function writeScalar(value: JsonValue): string {
  return typeof value === 'string' ? writeText(value) : plainText(value)
}

const marks = /^[-?\s]|\s$|[:#[\]{},&*!|>'"%@`]/
/** Other readers take more words for values than this one does. */
const typed = /^(?:null|true|false|yes|no|on|off|~|=|<<|\+?\.inf|\.nan|[+.]?\d[-+.\w]*|)$/i

function writeText(text: string): string {
  return marks.test(text) || typed.test(text) || !isPrintable(text) ? quoteText(text) : text
}
