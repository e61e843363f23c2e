import { FormatError } from '@/core/errors'
import { ExactNumber, type JsonObject, type JsonValue, parseJson, writeJson } from '@/core/json'
import { numberText, type WholeOrReal } from '@/core/number_text'
import { JoinedText } from '@/core/text_builder'
import { mergedCells, repeatMerged } from './merged_cells'
import {
  contentTypes,
  declaration,
  escapeXml,
  officeRelationships,
  relationships,
  writePackage,
} from './office_package'
import { columnNames, headerLines, namedColumns, placeName, titlesIn } from './sheet_header'
import { type NumberedRow, type Row, readRows } from './xlsx_rows'
import { readSheets, type Sheet } from './xlsx_workbook'

const largestFile = 30 * 1024 * 1024
const sheetPart = 'xl/worksheets/sheet1.xml'
const spreadsheet = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'
/** Cells that share a long text can stand for more than any memory holds. */
const longestResult = 200 * 1024 * 1024
/** How many rows are looked at to find the one that names the fields. */
const rowsWithHeader = 20

/**
 * The first sheet with a table as a list of objects; the table's first row names their fields. A note says what one
 * wouldn't expect.
 */
export function xlsxToJson(bytes: Uint8Array): { readonly text: string; readonly note?: string } {
  if (bytes.length > largestFile) throw new FormatError('Excel 文件不能超过 30 MB')
  let isFirst = true
  for (const sheet of readSheets(bytes)) {
    const { text, above, withoutResult } = sheetToJson(sheet)
    if (text) {
      const notes = [
        !isFirst && `第一个工作表里没有表格，这里是“${sheet.title}”`,
        above > 0 && `表头上方的 ${above} 行没有转换`,
        withoutResult > 0 &&
          `文件里有 ${withoutResult} 个公式没有计算结果，这里是空的。请用 Excel 或 WPS 打开并保存后再转换`,
      ].filter(Boolean)
      return notes.length > 0 ? { text, note: notes.join('；') } : { text }
    }
    isFirst = false
  }
  throw new FormatError('工作表至少需要表头和一行数据')
}

/** Without a text when there is no table, which needs names and one row. */
function sheetToJson(sheet: Sheet) {
  const objects = new JoinedText()
  let count = 0
  let length = 0
  /** Rows with a title or notes. */
  let above = 0
  let add: ((row: NumberedRow) => void) | undefined
  const first: NumberedRow[] = []
  const merged = mergedCells(sheet.cells)
  const begin = () => {
    const { from, to } = headerLines(first, merged)
    above = from
    const header = first.slice(from, to)
    const whole = repeatMerged(merged, namedColumns(header))
    const membersOf = memberWriter(titlesIn(header.map(whole)))
    add = (row) => {
      const object = `${count++ > 0 ? ',\n' : ''}  {\n${membersOf(whole(row))}\n  }`
      length += object.length
      if (length > longestResult) throw new FormatError('工作表的内容过多，请拆分后再转换')
      objects.add(object)
    }
    first.slice(to).forEach(add)
  }
  const withoutResult = readRows(sheet, (row) => {
    if (add) add(row)
    else if (first.push(row) === rowsWithHeader) begin()
  })
  if (!add) begin()
  return { text: count > 0 ? `[\n${objects}\n]` : undefined, above, withoutResult }
}

/** A column without a name counts only where it holds something: many are just a gap. */
function memberWriter(titles: readonly string[]): (row: Row) => string {
  const fields = columnNames(titles).map(fieldJson)
  return (row) => {
    const members: string[] = []
    for (let at = 0; at < fields.length || at < row.length; at++) {
      const cell = row[at] ?? (titles[at] && 'null')
      if (cell) members.push((fields[at] ?? fieldJson(placeName(at))) + cell)
    }
    return members.join(',\n')
  }
}

function fieldJson(name: string): string {
  return `    ${JSON.stringify(name)}: `
}

/** A workbook of one sheet: a column for each field of any object. */
export function jsonToXlsx(text: string): Uint8Array<ArrayBuffer> {
  const objects = parseJson(text)
  if (!isTable(objects)) throw new FormatError('JSON 顶层必须是非空对象数组')
  const names = new Set<string>()
  for (const object of objects) for (const name of object.keys()) names.add(name)
  if (names.size === 0) throw new FormatError('JSON 对象没有可导出的字段')
  return writePackage({
    '[Content_Types].xml': contentTypes({
      'xl/workbook.xml': 'spreadsheetml.sheet.main',
      [sheetPart]: 'spreadsheetml.worksheet',
      'xl/styles.xml': 'spreadsheetml.styles',
    }),
    '_rels/.rels': relationships([{ id: 'rId1', type: 'officeDocument', target: 'xl/workbook.xml' }]),
    'xl/workbook.xml': `${declaration}<workbook xmlns="${spreadsheet}" xmlns:r="${officeRelationships}"><sheets><sheet name="数据" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relationships([
      { id: 'rId1', type: 'worksheet', target: 'worksheets/sheet1.xml' },
      { id: 'rId2', type: 'styles', target: 'styles.xml' },
    ]),
    'xl/styles.xml': `${declaration}<styleSheet xmlns="${spreadsheet}"><fonts count="1"><font><sz val="11"/><name val="Calibri"/></font></fonts><fills count="1"><fill><patternFill patternType="none"/></fill></fills><borders count="1"><border/></borders><cellStyleXfs count="1"><xf/></cellStyleXfs><cellXfs count="1"><xf/></cellXfs></styleSheet>`,
    [sheetPart]: sheetXml([...names], objects),
  })
}

function isTable(value: JsonValue): value is JsonObject[] {
  return Array.isArray(value) && value.length > 0 && value.every((object) => object instanceof Map)
}

function sheetXml(names: readonly string[], objects: readonly JsonObject[]): string {
  const letters = names.map((_, column) => columnLetters(column + 1))
  const header: JsonObject = new Map(names.map((name) => [name, name]))
  const xml = new JoinedText()
  for (const [at, object] of [header, ...objects].entries()) {
    const cells = names.map((name, column) => cellXml(`${letters[column]}${at + 1}`, object.get(name))).join('')
    xml.add(cells === '' ? `<row r="${at + 1}"/>` : `<row r="${at + 1}">${cells}</row>`)
  }
  return `${declaration}<worksheet xmlns="${spreadsheet}"><sheetData>${xml}</sheetData></worksheet>`
}

function columnLetters(column: number): string {
  const rest = Math.floor((column - 1) / 26)
  return (rest > 0 ? columnLetters(rest) : '') + String.fromCharCode(65 + ((column - 1) % 26))
}

function cellXml(place: string, value: JsonValue | undefined): string {
  if (value === undefined || value === null) return ''
  if (typeof value === 'boolean') return `<c r="${place}" t="b"><v>${value ? 1 : 0}</v></c>`
  const number = cellNumber(value)
  if (number !== undefined) return `<c r="${place}"><v>${numberText(number)}</v></c>`
  // "_x0041_" would be read as the character with this code.
  const text = (typeof value === 'string' ? value : writeJson(value)).replace(/_(?=x[0-9A-F]{4}_)/gi, '_x005F_')
  const space = /^\s|\s$/.test(text) ? ' xml:space="preserve"' : ''
  return `<c r="${place}" t="inlineStr"><is><t${space}>${escapeXml(text)}</t></is></c>`
}

const firstWithTooManyDigits = 10n ** 15n

/** Spreadsheets keep 15 digits: a longer whole number, such as that of an order or a card, stays whole as a text. */
function cellNumber(value: JsonValue): WholeOrReal | undefined {
  if (typeof value === 'bigint') {
    return -firstWithTooManyDigits < value && value < firstWithTooManyDigits ? value : undefined
  }
  const real = value instanceof ExactNumber ? Number(value) : value
  return typeof real === 'number' && Number.isFinite(real) ? real : undefined
}
