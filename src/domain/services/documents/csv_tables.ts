import { strToU8, zipSync } from 'fflate'
import { parseCsv, readTable, rowsToCsv } from '@/core/csv'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

export interface Delimiter {
  readonly delimiter: string
  readonly columns: number
}

/** The first rows that hold something. Between quotation marks a cell may have several lines. */
function firstRows(text: string): string[] {
  const rows: string[] = []
  for (const [row] of text.matchAll(/(?:"[^"]*(?:"|$)|[^"\r\n]+)+/g)) {
    if (trim(row) !== '' && rows.push(row) === 20) break
  }
  return rows
}

/**
 * The character that cuts the first rows into the most cells, the same number in each. Some programs leave out the empty
 * cells at a row's end.
 */
export function detectDelimiter(text: string): Delimiter {
  const lines = firstRows(text)
  if (lines.length < 2) throw new FormatError('至少需要两行数据')
  const found = [',', '\t', ';', '|'].flatMap((delimiter) => {
    const counts = lines.map((line) => countCells(line, delimiter))
    const [columns = 0] = counts
    const isCut = counts.some((count) => count < columns)
    return counts.every((count) => count > 1 && count <= columns) ? [{ delimiter, columns, isCut }] : []
  })
  const [best] = found.sort((one, other) => Number(one.isCut) - Number(other.isCut) || other.columns - one.columns)
  if (!best) throw new FormatError('无法可靠识别分隔符')
  return { delimiter: best.delimiter, columns: best.columns }
}

function countCells(line: string, delimiter: string): number {
  let isQuoted = false
  let cells = 1
  for (const character of line) {
    // A doubled mark within a cell closes and opens again.
    if (character === '"') isQuoted = !isQuoted
    else if (character === delimiter && !isQuoted) cells++
  }
  if (isQuoted) throw new FormatError('存在未闭合引号')
  return cells
}

/**
 * Blanks around a name and its capitals matter only where another column differs in nothing else. "姓名、金额" are two names,
 * unless a column is called so.
 */
function placesOf(header: readonly string[], names: readonly string[], missing: string): number[] {
  const plain = (name: string) => trim(name).toLowerCase()
  const placeOf = (name: string) => {
    const exact = header.indexOf(name)
    return exact >= 0 ? exact : header.findIndex((other) => plain(other) === plain(name))
  }
  const places = names.flatMap((name) => (placeOf(name) < 0 ? name.split(/[、\t]/) : [name])).map(placeOf)
  if (places.includes(-1)) throw new FormatError(missing)
  return places
}

const cellsAt = (row: readonly string[], places: readonly number[]) => places.map((place) => row[place] ?? '')

export function filterCsvColumns(text: string, names: readonly string[]): string {
  const [header = [], ...rows] = parseCsv(text)
  if (rows.length === 0) throw new FormatError('CSV 至少需要表头和一行数据')
  if (names.length === 0) throw new FormatError('请输入要保留的列名')
  const places = placesOf(header, names, '选择的列不存在')
  return rowsToCsv([header, ...rows].map((row) => cellsAt(row, places)))
}

/** Keeps the first of the rows that say the same in these columns, or in all when none is named, and what is above the table. */
export function deduplicateCsv(text: string, names: readonly string[]): string {
  const above: string[][] = []
  const table: string[][] = []
  readTable(
    text,
    (row) => table.push(row),
    (row) => above.push(row),
  )
  const [header = [], ...rows] = table
  if (rows.length === 0) return text
  const width = rows.reduce((most, { length }) => Math.max(most, length), header.length)
  const places = names.length > 0 ? placesOf(header, names, '去重列不存在') : [...Array(width).keys()]
  const seen = new Set<string>()
  const kept = rows.filter((row) => {
    const key = JSON.stringify(cellsAt(row, places))
    return !seen.has(key) && seen.add(key)
  })
  return rowsToCsv([...above, header, ...kept])
}

/** part-001.csv and so on, each with the header; they open in spreadsheets with their Chinese intact. */
export function splitCsvZip(text: string, rowsPerPart: number): Uint8Array<ArrayBuffer> {
  const [header = [], ...rows] = parseCsv(text)
  if (rows.length === 0) throw new FormatError('CSV 没有数据行')
  const parts: Parameters<typeof zipSync>[0] = {}
  for (let first = 0, part = 1; first < rows.length; first += rowsPerPart, part++) {
    const content = rowsToCsv([header, ...rows.slice(first, first + rowsPerPart)])
    const name = `part-${String(part).padStart(3, '0')}.csv`
    parts[name] = [strToU8(`\ufeff${content}`), { os: 3, attrs: 0o644 << 16 }]
  }
  return zipSync(parts) as Uint8Array<ArrayBuffer>
}

const boundary = /\n---CSV---\n/

/** Several tables with the same header, one after the other. */
export function mergeCsv(text: string): string {
  const tables = text.split(boundary).map(parseCsv)
  const filled = tables.filter(({ length }) => length > 0)
  const [header] = filled[0] ?? []
  if (!header) throw new FormatError('CSV 文件为空')
  for (const [other = []] of filled) {
    const isSame = other.length === header.length && other.every((cell, at) => cell === header[at])
    if (!isSame) throw new FormatError('CSV 表头不一致')
  }
  return rowsToCsv([header, ...filled.flatMap(([, ...rows]) => rows)])
}
