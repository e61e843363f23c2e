import { numberText, parseInteger, parseReal } from '@/core/number_text'
import { type Attributes, readElements } from './office_package'
import { readLooks, shownAs } from './xlsx_looks'
import type { Sheet } from './xlsx_workbook'

/** The last column that a sheet can have is XFD. */
const mostColumns = 16_384

/** A cell as JSON writes it: "true", "1.5", "\"text\"". */
export type CellJson = string
export const emptyText: CellJson = '""'

/** Without its empty cells. */
export type Row = readonly (CellJson | undefined)[]

export interface NumberedRow {
  readonly cells: Row
  /** As beside it on the sheet. */
  readonly number: number
}

function sharedStrings(part: Uint8Array): string[] {
  const strings: string[] = []
  let string = ''
  let isText = false
  /** How a name is pronounced stands beside it. */
  let isSound = false
  readElements(part, '共享字符串表损坏', {
    open(name) {
      if (name === 'si') string = ''
      if (name === 'rPh') isSound = true
      if (name === 't') isText = !isSound
    },
    close(name) {
      if (name === 'si') strings.push(withCharacters(string))
      if (name === 'rPh') isSound = false
      if (name === 't') isText = false
    },
    text(text) {
      if (isText) string += text
    },
  })
  return strings
}

/** Spreadsheets write a character that XML has no room for, such as the return in a line break, as "_x000D_". */
function withCharacters(text: string): string {
  return text.replace(/_x([0-9A-F]{4})_/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)))
}

/**
 * Cells without a value are left out, and so are rows in which nothing can be read. Returns how many formulas have no
 * result: programs that write files without a spreadsheet leave the sums to it.
 */
export function readRows(sheet: Sheet, take: (row: NumberedRow) => void): number {
  const readCell = cellReader(sheet)
  let row: CellJson[] = []
  let number = 0
  let column = -1
  let cell: Attributes | undefined
  let value = ''
  let isValue = false
  let hasFormula = false
  let withoutResult = 0
  readElements(sheet.cells, '工作表 XML 损坏', {
    open(name, attributes) {
      if (name === 'row') {
        row = []
        number = Number(attributes.r ?? number + 1)
        column = -1
      } else if (name === 'c') {
        cell = attributes
        // Some programs leave out the place of a cell that follows the one before it.
        column = attributes.r === undefined ? column + 1 : columnIndex(attributes.r)
        value = ''
        hasFormula = false
      } else if (cell) {
        isValue = name === (cell.t === 'inlineStr' ? 't' : 'v')
        hasFormula ||= name === 'f'
      }
    },
    close(name) {
      isValue = false
      if (name === 'row') {
        if (row.some((cell) => cell !== emptyText)) take({ cells: row, number })
      } else if (name === 'c' && cell) {
        // Without a value it is just a frame or a colour, but a text may be empty.
        const isFilled = value !== '' || /str$/i.test(cell.t ?? '')
        if (isFilled && column >= 0 && column < mostColumns) row[column] = readCell(value, cell)
        if (hasFormula && !isFilled) withoutResult++
        cell = undefined
      }
    },
    text(text) {
      if (isValue) value += text
    },
  })
  return withoutResult
}

/** "A1" is 0, "AA3" is 26; -1 without letters. */
export function columnIndex(reference: string): number {
  let column = 0
  for (let at = 0; at < reference.length; at++) {
    const letter = reference.charCodeAt(at) - 64
    if (letter < 1 || letter > 26) break
    column = column * 26 + letter
  }
  return column - 1
}

function cellReader({ strings, styles, startsIn1904 }: Sheet) {
  const shared = strings ? sharedStrings(strings) : []
  const looks = readLooks(styles)
  return (text: string, { t: type, s: style = '' }: Attributes): CellJson => {
    switch (type) {
      case 's': {
        const string = shared[Number(parseInteger(text) ?? -1)]
        return JSON.stringify(string ?? text)
      }
      case 'b':
        return String(text === '1')
      case 'inlineStr':
      case 'str':
        return JSON.stringify(withCharacters(text))
      default: {
        const look = looks.get(style)
        const shown = look && shownAs(look, parseReal(text) ?? Number.NaN, startsIn1904)
        if (shown) return JSON.stringify(shown)
        // Most cells, and already as JSON writes them.
        if (/^(?:0|-?[1-9]\d{0,14})$/.test(text)) return text
        return numberJson(text) ?? JSON.stringify(text)
      }
    }
  }
}

function numberJson(text: string): string | undefined {
  const whole = parseInteger(text)
  if (whole !== undefined) return String(whole)
  const real = parseReal(text)
  return real !== undefined && Number.isFinite(real) ? numberText(real) : undefined
}
