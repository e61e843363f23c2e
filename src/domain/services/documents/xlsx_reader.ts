import { FormatError } from '@/core/errors'
import { JoinedText } from '@/core/text_builder'
import { mergedCells, repeatMerged } from './merged_cells'
import { columnNames, headerLines, namedColumns, placeName, titlesIn } from './sheet_header'
import { type NumberedRow, type Row, readRows } from './xlsx_rows'
import { readSheets, type Sheet } from './xlsx_workbook'

const largestFile = 30 * 1024 * 1024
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
