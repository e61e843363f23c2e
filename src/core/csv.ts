import { FormatError } from './errors'
import { placeText, trimStart } from './text'

/** The rest of a line, up to the first quotation mark. */
const unquoted = /[^"\r\n]*/y

/** What is copied from a spreadsheet has tabs between its cells, files of some countries have semicolons, those of banks bars. */
function separatorOf(text: string): string {
  const [names = ''] = /\S.*/.exec(text) ?? []
  const cells = (mark: string) => names.split(mark).length
  // Between tabs a name may hold a comma.
  if (cells('\t') > cells(',')) return '\t'
  return (!names.includes(',') && [';', '|', '，'].find((mark) => names.includes(mark))) || ','
}

/** Tells Excel what stands between the cells, and is no row. */
const separatorLine = /^\ufeff?"?sep=(.)"?(?:\r\n|\r|\n)/i

/** Reads a table with commas between its cells, or what else separates those of its first row. Rows without any content are left out. */
export function parseCsv(text: string): string[][] {
  const rows: string[][] = []
  readTable(text, (row) => rows.push(row))
  return rows
}

/** Longer ones are tables of a single column. */
const longestTitle = 50

/**
 * Like `readCsv`, without the title and notes that banks and payment apps write above their tables: rows of a single cell,
 * before two with several. `leave` gets them. Gives their number.
 */
export function readTable(
  text: string,
  take: (row: string[]) => void,
  leave: (row: string[]) => void = () => {},
): number {
  const first: string[][] = []
  let above: number | undefined
  const begin = (from: number) => {
    above = from
    for (const row of first.slice(0, from)) leave(row)
    for (const row of first.slice(from)) take(row)
  }
  let mayFollowTitle = false
  readCsv(text, (row) => {
    if (above !== undefined) return take(row)
    const filled = row.filter(Boolean).length
    first.push(row)
    if (mayFollowTitle) begin(row.length > 2 ? first.length - 2 : 0)
    else if (filled === 2 || (filled > 2 && first.length === 1) || first.length > longestTitle) begin(0)
    mayFollowTitle = filled > 2
  })
  if (above === undefined) begin(0)
  return above ?? 0
}

/** Gives `take` one row after the other: a long table needn't be held in memory. */
export function readCsv(text: string, take: (row: string[]) => void): void {
  if (trimStart(text) === '') throw new FormatError('请输入 CSV 内容')
  const [firstLine = '', named] = separatorLine.exec(text) ?? []
  const separator = named ?? separatorOf(text)
  let row: string[] = []
  let at = firstLine.length || (text.startsWith('\ufeff') ? 1 : 0)

  const endRow = () => {
    if (row.some((cell) => cell !== '')) take(row)
    row = []
    at += text[at] === '\r' && text[at + 1] === '\n' ? 2 : 1
  }
  /** Most rows have no quotation marks and are cut at once. */
  const readPlainRow = () => {
    unquoted.lastIndex = at
    unquoted.test(text)
    const end = unquoted.lastIndex
    if (text[end] === '"') return false
    row = text.slice(at, end).split(separator)
    at = end
    endRow()
    return true
  }
  /** From one quotation mark to its partner; a doubled one stands for itself. */
  const readQuoted = () => {
    const start = at
    let quoted = ''
    for (;;) {
      const end = text.indexOf('"', at + 1)
      if (end < 0) throw new FormatError(`CSV 存在未闭合的双引号${placeText(text, start)}`)
      quoted += text.slice(at + 1, end)
      at = end + 1
      if (text[at] !== '"') return quoted
      quoted += '"'
    }
  }

  while (at < text.length) {
    if (row.length === 0 && readPlainRow()) continue
    const quoted = text[at] === '"' ? readQuoted() : ''
    const start = at
    while (at < text.length && text[at] !== separator && text[at] !== '\n' && text[at] !== '\r') at++
    row.push(quoted + text.slice(start, at))
    if (text[at] === separator) {
      // What a separator begins is a cell, also at the very end.
      if (++at === text.length) row.push('')
    } else endRow()
  }
  endRow()
}

export function rowsToCsv(rows: readonly (readonly string[])[]): string {
  return rows.map(csvRow).join('\r\n')
}

export function csvRow(cells: readonly string[]): string {
  return cells.map((cell) => (/[",\r\n]/.test(cell) ? quotedCell(cell) : cell)).join(',')
}

/** For columns in which every cell stands between quotation marks. */
export function quotedCell(text: string): string {
  return `"${text.replaceAll('"', '""')}"`
}
