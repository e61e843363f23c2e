import { parseCsv, readCsv, rowsToCsv } from '@/core/csv'
import { FormatError } from '@/core/errors'
import { type JsonValue, plainText, writeJson } from '@/core/json'
import { trim } from '@/core/text'
import { CopiedText } from '@/core/text_builder'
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

export function csvToJson(text: string, hasHeader: boolean): CopiedText | string {
  if (hasHeader) return recordsOf(text)
  const rows = parseCsv(text)
  if (rows.length === 0) throw new FormatError(noRows)
  return writeJson(rows, 2)
}

const noRows = 'CSV 中没有可转换的数据'

/** As `writeJson` writes a list of objects, which all have the names of the first row: a long table is done much sooner. */
function recordsOf(text: string): CopiedText {
  const output = new CopiedText()
  /** What stands before each value of a record. */
  let beginnings: readonly string[] | undefined
  let fault: string | undefined
  let separator = '[\n  '
  readCsv(text, (cells) => {
    if (!beginnings) {
      const names = cells.map(trim)
      fault = faultOf(names)
      beginnings = names.map((name, at) => `${at === 0 ? '{' : ','}\n    ${JSON.stringify(name)}: `)
      return
    }
    output.add(separator)
    separator = '\n  },\n  '
    if (fault) return
    beginnings.forEach((beginning, at) => {
      output.add(beginning)
      addString(output, cells[at] ?? '')
    })
  })
  if (!beginnings) throw new FormatError(noRows)
  if (separator.startsWith('[')) throw new FormatError('CSV 至少需要表头和一行数据')
  if (fault) throw new FormatError(fault)
  output.add('\n  }\n]')
  return output
}

function faultOf(names: readonly string[]): string | undefined {
  const blank = names.indexOf('')
  if (blank >= 0) return `CSV 表头不能为空（第 ${blank + 1} 列）`
  const earlier = new Set<string>()
  const repeated = names.findIndex((name) => earlier.size === earlier.add(name).size)
  if (repeated >= 0) return `CSV 表头不能重复（第 ${repeated + 1} 列）`
}

/** Quotation marks, backslashes, control characters and halves of emoji. */
const mayNeedEscape = /["\\\p{Cc}\p{Cs}]/u

function addString(output: CopiedText, text: string): void {
  if (mayNeedEscape.test(text)) output.add(JSON.stringify(text))
  else {
    output.add('"')
    output.add(text)
    output.add('"')
  }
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
  const isExpected = Array.isArray(items[0]) ? Array.isArray : (item: JsonValue) => item instanceof Map
  const odd = items.findIndex((item) => !isExpected(item))
  throw new FormatError(`JSON 数组中的元素必须全部是对象或全部是数组（第 ${odd + 1} 项不是）`)
}

function cellText(value: JsonValue): string {
  if (value === null) return ''
  return Array.isArray(value) || value instanceof Map ? writeJson(value) : plainText(value)
}
