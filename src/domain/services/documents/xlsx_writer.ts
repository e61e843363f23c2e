import { FormatError } from '@/core/errors'
import { ExactNumber, type JsonObject, type JsonValue, parseJson, writeJson } from '@/core/json'
import { numberText, type WholeOrReal } from '@/core/number_text'
import { JoinedText } from '@/core/text_builder'
import {
  contentTypes,
  declaration,
  escapeXml,
  officeRelationships,
  relationships,
  writePackage,
} from './office_package'

const sheetPart = 'xl/worksheets/sheet1.xml'
const spreadsheet = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'

/** All digits, where a spreadsheet would write 1.38E+11, and a text that stays one when its cell is edited. */
const styles = { allDigits: 1, text: 2 }
/** The formats of the plain style and of those above. */
const formats = [0, 1, 49].map((id) => `<xf numFmtId="${id}" applyNumberFormat="1"/>`)

interface WrittenWorkbook {
  readonly file: Uint8Array<ArrayBuffer>
  /** Cells that have only the beginning of their text. */
  readonly cut: number
}

/** A workbook of one sheet: a column for each field of any object. */
export function jsonToXlsx(text: string): WrittenWorkbook {
  const objects = parseJson(text)
  if (!isTable(objects)) throw new FormatError('JSON 顶层必须是非空对象数组')
  const names = new Set<string>()
  for (const object of objects) for (const name of object.keys()) names.add(name)
  if (names.size === 0) throw new FormatError('JSON 对象没有可导出的字段')
  const { xml, cut } = sheetXml([...names], objects)
  const file = writePackage({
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
    'xl/styles.xml': `${declaration}<styleSheet xmlns="${spreadsheet}"><fonts count="1"><font><sz val="11"/><name val="Calibri"/></font></fonts><fills count="1"><fill><patternFill patternType="none"/></fill></fills><borders count="1"><border/></borders><cellStyleXfs count="1"><xf/></cellStyleXfs><cellXfs count="${formats.length}">${formats.join('')}</cellXfs></styleSheet>`,
    [sheetPart]: xml,
  })
  return { file, cut }
}

function isTable(value: JsonValue): value is JsonObject[] {
  return Array.isArray(value) && value.length > 0 && value.every((object) => object instanceof Map)
}

/** Excel calls a workbook damaged that has more in a cell. */
const longestText = 32_767

function sheetXml(names: readonly string[], objects: readonly JsonObject[]) {
  const columns = names.map((name, at) => ({
    name,
    letters: columnLetters(at + 1),
    hasCodes: areCodes(objects, name),
    width: narrowest,
  }))
  const header: JsonObject = new Map(names.map((name) => [name, name]))
  const rows = new JoinedText()
  let cut = 0
  for (const [at, object] of [header, ...objects].entries()) {
    const cells = columns.map((column) => {
      const value = object.get(column.name)
      if (value === undefined || value === null) return ''
      let text = Array.isArray(value) || value instanceof Map ? writeJson(value) : String(value)
      if (text.length > longestText) {
        // Without half an emoji.
        text = text.slice(0, longestText).replace(/[\ud800-\udbff]$/, '')
        cut++
      }
      // Most are far from it.
      if (text.length * wideCharacter + room > column.width) column.width = Math.max(column.width, widthOf(text))
      return cellXml(`${column.letters}${at + 1}`, value, text, column.hasCodes)
    })
    const row = cells.join('')
    rows.add(row === '' ? `<row r="${at + 1}"/>` : `<row r="${at + 1}">${row}</row>`)
  }
  const widths = columns.map(
    ({ width }, at) => `<col min="${at + 1}" max="${at + 1}" width="${width}" customWidth="1"/>`,
  )
  const xml = `${declaration}<worksheet xmlns="${spreadsheet}"><cols>${widths.join('')}</cols><sheetData>${rows}</sheetData></worksheet>`
  return { xml, cut }
}

function columnLetters(column: number): string {
  const rest = Math.floor((column - 1) / 26)
  return (rest > 0 ? columnLetters(rest) : '') + String.fromCharCode(65 + ((column - 1) % 26))
}

const narrowest = 9
/** A phone shows about as much at once. */
const widest = 50

/** Beside the text. */
const room = 2
const wideCharacter = 2.15

/** In digits. Chinese characters are a little wider than two. */
function widthOf(text: string): number {
  let width = room
  for (const character of text) {
    width += character < '\u2e80' ? 1 : wideCharacter
    if (width >= widest) return widest
  }
  return Math.ceil(width)
}

/** As a phone number has. */
const fewestDigits = 11

/**
 * Whether a column's numbers are those of phones, orders or cards, which nobody adds up. All have the same length, unlike
 * amounts, which are also often a matter of 10,000s.
 */
function areCodes(objects: readonly JsonObject[], name: string): boolean {
  let length = 0
  let isRound = true
  for (const object of objects) {
    const value = object.get(name)
    if (isReal(value)) return false
    if (typeof value !== 'bigint') continue
    const digits = String(value)
    length ||= digits.length
    if (value < 0 || length < fewestDigits || digits.length !== length) return false
    isRound &&= digits.endsWith('0000')
  }
  return length > 0 && !isRound
}

function isReal(value: JsonValue | undefined): value is number | ExactNumber {
  return typeof value === 'number' || value instanceof ExactNumber
}

function cellXml(place: string, value: JsonValue, text: string, isCode: boolean): string {
  if (typeof value === 'boolean') return `<c r="${place}" t="b"><v>${value ? 1 : 0}</v></c>`
  const number = isCode ? undefined : cellNumber(value)
  if (number !== undefined) {
    const style = typeof number === 'bigint' && text.length >= fewestDigits ? ` s="${styles.allDigits}"` : ''
    return `<c r="${place}"${style}><v>${numberText(number)}</v></c>`
  }
  const style = /^\d+$/.test(text) ? ` s="${styles.text}"` : ''
  const space = /^\s|\s$/.test(text) ? ' xml:space="preserve"' : ''
  // "_x0041_" would be read as the character with this code.
  const written = escapeXml(text.replace(/_(?=x[0-9A-F]{4}_)/gi, '_x005F_'))
  return `<c r="${place}"${style} t="inlineStr"><is><t${space}>${written}</t></is></c>`
}

const firstWithTooManyDigits = 10n ** 15n

/** Spreadsheets keep 15 digits: a longer whole number stays whole as a text. */
function cellNumber(value: JsonValue): WholeOrReal | undefined {
  if (typeof value === 'bigint') {
    return -firstWithTooManyDigits < value && value < firstWithTooManyDigits ? value : undefined
  }
  const real = isReal(value) ? Number(value) : undefined
  return real !== undefined && Number.isFinite(real) ? real : undefined
}
