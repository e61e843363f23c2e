/** What each code in a document's texts stands for, in one font. */
export type Characters = Map<number, string>

/** Reads the table of characters that a font may carry. */
export function readCharacters(table: string): Characters {
  const characters: Characters = new Map()
  for (const [, kind, block = ''] of table.matchAll(/beginbf(char|range)([\s\S]*?)endbf\1/g)) {
    const row = kind === 'char' ? single : range
    for (const [, from = '', to, first = '', list] of block.matchAll(row)) {
      const [start, end] = [Number.parseInt(from, 16), Number.parseInt(to || from, 16)]
      const each = list?.match(/[\da-f][\da-f\s]*/gi)
      const units = unitsOf(first)
      for (let code = start; code <= Math.min(end, 0xffff); code++) {
        if (each) characters.set(code, String.fromCharCode(...unitsOf(each[code - start] ?? '')))
        else characters.set(code, String.fromCharCode(...units.with(-1, (units.at(-1) ?? 0) + code - start)))
      }
    }
  }
  return characters
}

const code = '<\\s*([\\da-f]+)\\s*>\\s*'
const single = new RegExp(`${code}()<([\\da-f\\s]*)>`, 'gi')
const range = new RegExp(`${code}${code}(?:<([\\da-f\\s]*)>|\\[([^\\]]*)\\])`, 'gi')

function unitsOf(digits: string): number[] {
  const units = digits.replace(/\s/g, '').match(/.{1,4}/g) ?? ['0']
  return units.map((unit) => Number.parseInt(unit, 16))
}

/** Writes such a table, for codes of so many bytes. */
export function writeCharacters(characters: Characters, bytes: 1 | 2): string {
  const digits = (value: number, length: number) => value.toString(16).padStart(length, '0')
  const rows = [...characters].map(([code, text]) => {
    const units = Array.from({ length: text.length }, (_, at) => digits(text.charCodeAt(at), 4))
    return `<${digits(code, 2 * bytes)}> <${units.join('')}>`
  })
  const blocks = Array.from({ length: Math.ceil(rows.length / 100) }, (_, at) => {
    const block = rows.slice(100 * at, 100 * at + 100)
    return `${block.length} beginbfchar\n${block.join('\n')}\nendbfchar\n`
  })
  const last = digits(256 ** bytes - 1, 2 * bytes)
  return `begincmap\n1 begincodespacerange\n<${digits(0, 2 * bytes)}> <${last}>\nendcodespacerange\n${blocks.join('')}endcmap\n`
}
