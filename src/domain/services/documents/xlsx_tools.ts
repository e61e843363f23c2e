import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, parseJson, writeJson } from '@/core/json'
import { numberText, parseInteger, parseReal } from '@/core/number_text'
import { trim } from '@/core/text'
import { JoinedText } from '@/core/text_builder'
import {
  type Attributes,
  contentTypes,
  declaration,
  escapeXml,
  officeRelationships,
  readElements,
  readPackage,
  relationships,
  writePackage,
} from './office_package'

const largestFile = 30 * 1024 * 1024
const sheetPart = 'xl/worksheets/sheet1.xml'
const stringsPart = 'xl/sharedStrings.xml'
const spreadsheet = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'
/** The last column that a sheet can have is XFD. */
const mostColumns = 16_384

/** A cell as JSON writes it: "null", "1.5", "\"text\"". */
type CellJson = string

/** The first sheet as a list of objects; its first row names their fields. */
export function xlsxToJson(bytes: Uint8Array): string {
  if (bytes.length > largestFile) throw new FormatError('Excel 文件不能超过 30 MB')
  const parts = readPackage(bytes, [sheetPart, stringsPart], '无法读取 XLSX 压缩结构')
  const sheet = parts[sheetPart]
  if (!sheet) throw new FormatError('工作簿中没有可读取的第一个工作表')
  const strings = parts[stringsPart]
  const shared = strings ? sharedStrings(strings) : []
  let names: string[] | undefined
  let fields: string[] = []
  const objects = new JoinedText()
  let count = 0
  readRows(sheet, shared, (row) => {
    if (names) {
      const members = fields.map((field, at) => field + (row[at] ?? 'null')).join(',\n')
      objects.add(`${count++ > 0 ? ',\n' : ''}  {\n${members}\n  }`)
    } else {
      names = Array.from(row, (cell = 'null') => trim(fieldName(cell)))
      fields = names.map((name) => `    ${JSON.stringify(name)}: `)
    }
  })
  if (!names || count === 0) throw new FormatError('工作表至少需要表头和一行数据')
  if (names.includes('') || new Set(names).size < names.length) throw new FormatError('第一行表头不能为空或重复')
  return `[\n${objects}\n]`
}

function fieldName(cell: CellJson): string {
  if (cell === 'null') return ''
  return cell.startsWith('"') ? (JSON.parse(cell) as string) : cell
}

function sharedStrings(part: Uint8Array): string[] {
  const strings: string[] = []
  let string = ''
  let depth = 0
  readElements(part, '共享字符串表损坏', {
    open(name) {
      if (name === 'si') string = ''
      if (name === 't') depth++
    },
    close(name) {
      if (name === 'si') strings.push(string)
      if (name === 't') depth--
    },
    text(text) {
      if (depth > 0) string += text
    },
  })
  return strings
}

/** Rows without cells are left out. */
function readRows(part: Uint8Array, shared: readonly string[], take: (row: readonly CellJson[]) => void): void {
  let row: CellJson[] = []
  let cell: Attributes | undefined
  let value = ''
  /** Only the first value of a cell counts. */
  let reading: 'before' | 'within' | 'after' = 'before'
  const valueName = () => (cell?.t === 'inlineStr' ? 't' : 'v')
  readElements(part, '工作表 XML 损坏', {
    open(name, attributes) {
      if (name === 'row') row = []
      else if (name === 'c') {
        cell = attributes
        value = ''
        reading = 'before'
      } else if (cell && reading === 'before' && name === valueName()) reading = 'within'
    },
    close(name) {
      if (name === 'row') {
        if (row.length > 0) take(row)
      } else if (name === 'c' && cell) {
        const column = columnIndex(cell.r ?? '')
        if (column >= 0 && column < mostColumns) row[column] = cellJson(value, cell.t, shared)
        cell = undefined
      } else if (reading === 'within' && name === valueName()) reading = 'after'
    },
    text(text) {
      if (reading === 'within') value += text
    },
  })
}

/** "A1" is 0, "AA3" is 26; -1 without letters. */
function columnIndex(reference: string): number {
  let column = 0
  for (let at = 0; at < reference.length; at++) {
    const letter = reference.charCodeAt(at) - 64
    if (letter < 1 || letter > 26) break
    column = column * 26 + letter
  }
  return column - 1
}

function cellJson(text: string, type: string | undefined, shared: readonly string[]): CellJson {
  switch (type) {
    case 's': {
      const string = shared[Number(parseInteger(text) ?? -1)]
      return JSON.stringify(string ?? text)
    }
    case 'b':
      return String(text === '1')
    case 'inlineStr':
    case 'str':
      return JSON.stringify(text)
    default:
      // Most cells, and already as JSON writes them.
      if (/^(?:0|-?[1-9]\d{0,14})$/.test(text)) return text
      return numberJson(text) ?? JSON.stringify(text)
  }
}

function numberJson(text: string): string | undefined {
  const whole = parseInteger(text)
  if (whole !== undefined) return String(whole)
  const real = parseReal(text)
  return real !== undefined && Number.isFinite(real) ? numberText(real) : undefined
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
  const isNumber = typeof value === 'number' || typeof value === 'bigint'
  const text = isNumber ? numberText(value) : typeof value === 'string' ? value : writeJson(value)
  // Spreadsheets keep 15 digits: a longer number, such as that of an order or a card, stays whole as a text.
  if (isNumber && (text.length <= 15 || text.replace(/^-?0?\.?0*|e.*$|[.]/gi, '').length <= 15)) {
    return `<c r="${place}"><v>${text}</v></c>`
  }
  const space = /^\s|\s$/.test(text) ? ' xml:space="preserve"' : ''
  return `<c r="${place}" t="inlineStr"><is><t${space}>${escapeXml(text)}</t></is></c>`
}
