import { parseCsv, rowsToCsv } from '@/core/csv'
import { FormatError } from '@/core/errors'
import { type JsonValue, plainText, writeJson } from '@/core/json'
import { trim } from '@/core/text'
import { readDocument } from './json_tools'

/** Objects that share no names make a column for each: a small text could fill the memory with empty cells. */
const mostCells = 10_000_000

/** Makes a row of each line. Blank lines around the table go, its blank cells stay. */
export function tableToCsv(text: string, separator: string): string {
  const lines = text.split(/\r?\n/)
  const isFilled = (line: string) => trim(line) !== ''
  const table = lines.slice(lines.findIndex(isFilled), lines.findLastIndex(isFilled) + 1)
  if (table.length === 0) throw new FormatError('请粘贴表格内容')
  return rowsToCsv(table.map((line) => line.split(separator)))
}

export function csvToJson(text: string, hasHeader: boolean): string {
  const rows = parseCsv(text)
  const [header, ...records] = rows
  if (!header) throw new FormatError('CSV 中没有可转换的数据')
  if (!hasHeader) return writeJson(rows, 2)
  if (records.length === 0) throw new FormatError('CSV 至少需要表头和一行数据')
  const names = header.map(trim)
  if (names.includes('')) throw new FormatError('CSV 表头不能为空')
  if (new Set(names).size < names.length) throw new FormatError('CSV 表头不能重复')
  return writeRecords(names, records)
}

/** As `writeJson` writes a list of objects, which all have these names: a long table is done in a third of the time. */
function writeRecords(names: readonly string[], records: readonly (readonly string[])[]): string {
  const beginnings = names.map((name, at) => `${at === 0 ? '{' : ','}\n    ${JSON.stringify(name)}: `)
  const objects = records.map((cells) =>
    beginnings.map((beginning, at) => beginning + JSON.stringify(cells[at] ?? '')).join(''),
  )
  return `[\n  ${objects.join('\n  },\n  ')}\n  }\n]`
}

export function jsonToCsv(text: string): string {
  const items = readDocument(text)
  if (!Array.isArray(items) || items.length === 0) throw new FormatError('JSON 顶层必须是非空数组')
  if (items.every((item) => Array.isArray(item))) return rowsToCsv(items.map((cells) => cells.map(cellText)))
  if (items.every((item) => item instanceof Map)) {
    const names = [...new Set(items.flatMap((item) => [...item.keys()]))]
    if (names.length * items.length > mostCells) throw new FormatError(`对象的字段名共有 ${names.length} 种，表格过大`)
    return rowsToCsv([names, ...items.map((item) => names.map((name) => cellText(item.get(name) ?? null)))])
  }
  throw new FormatError('JSON 数组中的元素必须全部是对象或全部是数组')
}

function cellText(value: JsonValue): string {
  if (value === null) return ''
  return Array.isArray(value) || value instanceof Map ? writeJson(value) : plainText(value)
}
