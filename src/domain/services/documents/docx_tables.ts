import { attributeOf, child, type Element } from './docx_elements'

/** Reads what stands in a cell. */
type ReadCell = (cell: Element) => string

/** The texts of a table by rows. Of merged cells the first one has the text, the others are empty. */
export function rowsOf(table: Element, read: ReadCell): string[][] {
  return [...inner(table, 'tr')].map((row) => {
    const properties = child(row, 'trPr')
    const cells = [...inner(row, 'tc')].flatMap((cell) => {
      const span = Number(attributeOf(child(child(cell, 'tcPr'), 'gridSpan')) ?? 1)
      return [read(cell), ...empty(span - 1)]
    })
    return [...empty(Number(attributeOf(child(properties, 'gridBefore')) ?? 0)), ...cells]
  })
}

/** Word has no more columns. */
const mostColumns = 63

function empty(count: number): string[] {
  return Array(Math.max(0, Math.min(mostColumns, Math.floor(count) || 0))).fill('')
}

/** The rows or cells of a table, and not those of tables in it. */
function* inner(element: Element, name: string): Generator<Element> {
  for (const child of element.children) {
    if (child.name === name) yield child
    else if (child.name !== 'tbl' && child.name !== 'p') yield* inner(child, name)
  }
}

export function tableMarkdown(rows: readonly (readonly string[])[]): string {
  const columns = Math.max(...rows.map((row) => row.length))
  const lines = rows.map((row) => {
    const cells = [...row, ...empty(columns - row.length)]
    return `| ${cells.map((text) => text.replaceAll('|', '\\|').replace(/\s*\n\s*/g, '<br>')).join(' | ')} |`
  })
  return lines.toSpliced(1, 0, `|${' --- |'.repeat(columns)}`).join('\n')
}
