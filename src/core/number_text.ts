import { chineseNumber } from './chinese_number'
import { FormatError } from './errors'
import { withoutUnseen } from './text'

/**
 * Texts and JSON tell whole numbers from real ones: 1 is not 1.0, and a whole number may have all digits of 64 bits.
 * Where that matters, a whole number is a bigint and a real one a number.
 */
export type WholeOrReal = bigint | number

/** The shortest text that reads back as the same number; a real number keeps its ".0". */
export function numberText(value: WholeOrReal): string {
  if (Object.is(value, -0)) return '-0.0'
  const text = String(value)
  return typeof value === 'number' && /^-?\d+$/.test(text) ? `${text}.0` : text
}

/** White space around it, a sign and a "0x" form are allowed; undefined when the text is no 64-bit whole number. */
export function parseInteger(text: string): bigint | undefined {
  const parts = /^\s*([+-]?)(?:0x([0-9a-f]+)|(\d+))\s*$/i.exec(text)
  if (!parts) return undefined
  const size = BigInt(parts[2] ? `0x${parts[2]}` : (parts[3] ?? 0))
  const value = parts[1] === '-' ? -size : size
  return BigInt.asIntN(64, value) === value ? value : undefined
}

/** A whole number as people type it; of any other text `refusal` is said. */
export function readInteger(typed: string, refusal: string): bigint {
  const value = parseInteger(narrow(typed).replace(/[−–]/, '-'))
  if (value === undefined) throw new FormatError(refusal)
  return value
}

/** Digits with an optional fraction and exponent, NaN or Infinity; undefined for anything else, the empty text too. */
export function parseReal(text: string): number | undefined {
  return /^\s*[+-]?(?:(?:\d+(?:\.\d*)?|\.\d+)(?:[eE][+-]?\d+)?|NaN|Infinity)\s*$/.test(text) ? Number(text) : undefined
}

/** A whole number where the text is one that fits, else a real one. */
export function parseNumber(text: string): WholeOrReal | undefined {
  return parseInteger(text) ?? parseReal(text)
}

/** To the nearest whole number, an exact half away from zero; `Math.round` takes -2.5 to -2. */
export function roundHalfAway(value: number): number {
  return Math.sign(value) * Math.round(Math.abs(value))
}

/** "1023 B", "1.5 KB", "20.00 MB". */
export function byteSizeText(bytes: number): string {
  if (bytes < 1024) return `${bytes} B`
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(1)} KB` : `${(bytes / 1024 ** 2).toFixed(2)} MB`
}

/** "×10^-3" and "×10⁻³" at the end of a number, as books write it. */
const timesTen = /[×x*·]10(?:\^([+-]?\d{1,3})|(⁻?[⁰¹²³⁴-⁹]{1,3}))$/i

/**
 * A number as people type it, written plainly: "１，２３４．５" and "1,234.5" give "1234.5", and "三千五" gives "3500". Commas
 * and blanks count only between groups of three digits: "85 90" are two cells of a sheet. Undefined when the text is no
 * number, or one longer than anybody means.
 */
export function plainNumber(typed: string): string | undefined {
  if (/\d\s+\d(?!\d\d(?!\d))/.test(narrow(typed))) return undefined
  const text = narrow(typed)
    .replace(/\s/g, '')
    .replace(/[−–]|^零下/g, '-')
    .replace(timesTen, (_, typed, raised = '') => `e${typed ?? raised.normalize('NFKC').replace('−', '-')}`)
  if (text.length > 60) return undefined
  const ungrouped = /^[+-]?\d{1,3}(?:,\d{3})+(?![\d,])/.test(text) ? text.replaceAll(',', '') : text
  if (/[零〇一-龟]/.test(text)) return chineseNumber(ungrouped)
  const parts = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:e([+-]?\d{1,3}))?$/i.exec(ungrouped)
  return parts && Math.abs(Number(parts[1] ?? 0)) <= 300 ? ungrouped : undefined
}

/** Around units and signs; those between digits group them, or part two numbers. */
export function withoutBlanks(text: string): string {
  return text.replace(/(?<!\d)\s+|\s+(?!\d)/g, '')
}

/** Digits and signs of Chinese keyboards as ASCII: "１／２" is "1/2", and "。" a point. Invisible signs of web pages go. */
export function narrow(typed: string): string {
  return withoutUnseen(typed)
    .replace(/[\uff01-\uff5e]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replaceAll('。', '.')
}
