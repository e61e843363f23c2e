import { readCsv, readTable, rowsToCsv } from '@/core/csv'
import { FormatError } from '@/core/errors'
import { type JsonValue, plainText, writeJson } from '@/core/json'
import { JsonWriter } from '@/core/json_writer'
import { countLines, normalizeLineBreaks, trim } from '@/core/text'
import { CopiedText } from '@/core/text_builder'
import { readDocument } from './json_tools'

/** Objects that share no names make a column for each: a small text could fill the memory with empty cells. */
const mostCells = 10_000_000

/** The lines are counted here: in a long text the page would stop for that. */
interface Converted<Text> {
  readonly text: Text
  readonly lineCount: number
}

/** Spreadsheets copy a cell of several lines between quotation marks, and only such a cell. */
const quotedCells = /(?<![^\t\n])"([^"]*(?:""[^"]*)*)"(?![^\t\r\n])/g
/** Stands for a line break in a cell until the lines are cut. */
const breakInCell = '\0'

/** Makes a row of each line. Blank lines around the table go, its blank cells stay. */
export function tableToCsv(text: string, separator: string): Converted<string> & { readonly isUncut: boolean } {
  const joined = separator === '\t' ? text.replace(quotedCells, joinedLines) : text
  const lines = joined.split(/\r?\n/)
  const isFilled = (line: string) => trim(line) !== ''
  const table = lines.slice(lines.findIndex(isFilled), lines.findLastIndex(isFilled) + 1)
  if (table.length === 0) throw new FormatError('请粘贴表格内容')
  const rows = separator === '|' && table.some(isRuler) ? drawnRows(table) : table.map((line) => line.split(separator))
  const isUncut = rows.every(({ length }) => length === 1)
  if (joined === text) return { ...csvOf(rows), isUncut }
  return { ...csvOf(rows.map((cells) => cells.map((cell) => cell.replaceAll(breakInCell, '\n')))), isUncut }
}

function joinedLines(quoted: string, cell: string): string {
  return cell.includes('\n') ? cell.replaceAll('""', '"').replace(/\r?\n/g, breakInCell) : quoted
}

/** Drawn between the rows by Markdown and by consoles. Further down, a single "-" is an empty cell. */
function isRuler(line: string, at: number): boolean {
  if (!/^[\s|+:-]+$/.test(line)) return false
  return line.includes('---') || (at === 1 && /^\|?(?:\s*:?-+:?\s*(?:\||$))+$/.test(trim(line)))
}

/** Without the lines around the cells, and the blanks that only align them. Behind a backslash "|" belongs to the cell. */
function drawnRows(lines: readonly string[]): string[][] {
  const rows = lines.filter((line, at) => trim(line) !== '' && !isRuler(line, at))
  return rows.map((row) =>
    trim(row)
      .replace(/^\||(?<!\\)\|$/g, '')
      .split(/(?<!\\)\|/)
      .map((cell) => trim(cell).replaceAll('\\|', '|')),
  )
}

function csvOf(rows: readonly (readonly string[])[]): Converted<string> {
  const text = rowsToCsv(rows)
  return { text, lineCount: countLines(normalizeLineBreaks(text).replace(/\n$/, '')) }
}

interface ConvertedTable extends Converted<CopiedText> {
  /** With more cells than names: mostly a comma in a text without quotation marks. */
  readonly cutRows: number
  /** Those of a title above the table. */
  readonly rowsAbove: number
}

/** Long numbers have tabs behind them or stand as ="0012", so that spreadsheets keep all their digits. */
function plainCell(cell: string): string {
  if (cell.startsWith('="')) return /^="([^"]*)"$/.exec(cell)?.[1] ?? cell
  return cell.endsWith('\t') ? cell.replace(/(?<!\t)\t+$/, '') : cell
}

/** Writes each row as soon as it is read: a long table needs little memory then. */
export function csvToJson(text: string, hasHeader: boolean): ConvertedTable {
  const output = new CopiedText()
  const writer = new JsonWriter(2, output)
  /** With those of the outer brackets. */
  let lineCount = 2
  let header: readonly string[] | undefined
  let names: readonly string[] = []
  let fault: string | undefined
  let cutRows = 0
  writer.begin(true)
  const readHeader = (cells: string[]) => {
    header = cells.map(trim)
    fault = faultOf(header)
    // Programs for statistics leave out the name of the first column, which counts the rows.
    names = header.map((name, at) => JSON.stringify(name || `列${at + 1}`))
  }
  const addObject = (cells: string[], header: readonly string[]) => {
    lineCount += 2
    if (fault) return
    writer.begin(false)
    for (let at = 0; at < names.length; at++) {
      const cell = plainCell(cells[at] ?? '')
      // A comma at the end of every row makes no column.
      if (!cell && !header[at]) continue
      lineCount++
      writer.key(names[at] ?? '')
      writer.scalar(JSON.stringify(cell))
    }
    if (cells.length > names.length && cells.slice(names.length).some(Boolean)) cutRows++
    writer.end()
  }
  const addList = (cells: string[]) => {
    lineCount += cells.length + 2
    writer.begin(true)
    for (const cell of cells) writer.scalar(JSON.stringify(cell))
    writer.end()
  }
  let rowsAbove = 0
  if (hasHeader) rowsAbove = readTable(text, (cells) => (header ? addObject(cells, header) : readHeader(cells)))
  else readCsv(text, addList)
  writer.end()
  const isEmpty = lineCount === 2
  if (isEmpty && !header) throw new FormatError('CSV 中没有可转换的数据')
  if (isEmpty) throw new FormatError('CSV 至少需要表头和一行数据')
  if (fault) throw new FormatError(fault)
  return { text: output, lineCount, cutRows, rowsAbove }
}

function faultOf(names: readonly string[]): string | undefined {
  const blank = names.indexOf('')
  // As in the bills of payment apps.
  const isTitle = names.length > 2 && names.filter(Boolean).length === 1
  if (isTitle) return `CSV 表头不能为空（第 ${blank + 1} 列），请先删去表头上方的说明`
  const earlier = new Set<string>()
  const repeated = names.findIndex((name) => name !== '' && earlier.size === earlier.add(name).size)
  if (repeated >= 0) return `CSV 表头不能重复（第 ${repeated + 1} 列）`
}

export function jsonToCsv(text: string): Converted<string> {
  const items = readDocument(text)
  if (!Array.isArray(items) || items.length === 0) throw new FormatError('JSON 顶层必须是非空数组')
  if (items.every((item) => Array.isArray(item))) return csvOf(items.map((cells) => cells.map(cellText)))
  if (items.every((item) => item instanceof Map)) {
    const names = [...new Set(items.flatMap((item) => [...item.keys()]))]
    if (names.length * items.length > mostCells) throw new FormatError(`对象的字段名共有 ${names.length} 种，表格过大`)
    return csvOf([names, ...items.map((item) => names.map((name) => cellText(item.get(name) ?? null)))])
  }
  const isExpected = Array.isArray(items[0]) ? Array.isArray : (item: JsonValue) => item instanceof Map
  const odd = items.findIndex((item) => !isExpected(item))
  throw new FormatError(`JSON 数组中的元素必须全部是对象或全部是数组（第 ${odd + 1} 项不是）`)
}

function cellText(value: JsonValue): string {
  if (value === null) return ''
  return Array.isArray(value) || value instanceof Map ? writeJson(value) : plainText(value)
}
