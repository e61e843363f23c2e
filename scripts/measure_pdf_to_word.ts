// Prints how much of everyday documents comes back whole in Word: `npm run bench-word`, with `-- -v` also what doesn't.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { strFromU8, unzipSync } from 'fflate'
import { chromium } from 'playwright'
import { pdfToWord } from '../server/pdf/pdf_to_word'
import { documents, type Part } from './everyday_documents'
import { findChromium } from './find_chromium.js'

/** Each document is printed in each look. */
const looks = [
  'p { text-align: left }',
  'p { text-align: justify; text-indent: 2em }',
  'body { font: 10pt/1.9 "Noto Sans CJK SC", sans-serif; margin: 0 3cm }',
]
const style = `
  body { font: 12pt/1.5 'Noto Serif CJK SC', serif }
  p { margin: 0 }
  table { border-collapse: collapse; width: 9cm; table-layout: fixed }
  td { border: 1px solid; overflow-wrap: anywhere; vertical-align: top }
  section { display: flex }
  section > div { flex: 1 }
  u, i { display: inline-block; width: 6em; text-indent: 0 }
  u { border-bottom: 1px solid }
  i { width: 3em }
  .box { background: #fff3cd; padding: 8px 12px }`

const isDrawing = (part: string) => part.startsWith('<svg')

function htmlOf(part: Part): string {
  if (typeof part !== 'string') {
    const rows = part.map(
      (cells) => `<tr>${cells.map((cell) => `<td>${cell.replaceAll('\n', '<br>')}</td>`).join('')}</tr>`,
    )
    return `<table>${rows.join('')}</table>`
  }
  if (isDrawing(part)) return part
  if (part.includes('‖')) {
    const columns = part.split('‖').map((text) => `<div><p>${text.replaceAll('／', '</p><p>')}</p></div>`)
    return `<section>${columns.join('')}</section>`
  }
  const [, mark, text = part] = /^(> )?(.*)$/.exec(part) ?? []
  return `<p${mark ? ' class="box"' : ''}>${text
    .replace(/([a-zà-ǿ]+)(\p{Script=Han})/gu, '<ruby>$2<rt>$1</rt></ruby>')
    .replaceAll('____', '<u></u>')
    .replaceAll('\t', '<i></i>')
    .replace(/~~(.+?)~~/g, '<s>$1</s>')
    .replace(/==(.+?)==/g, '<mark>$1</mark>')}</p>`
}

/** The paragraphs of a Word document, and the rows of its tables. */
function linesOf(xml: string): string[] {
  const textOf = (part: string) =>
    part
      .replace(/<w:drawing>.*?<\/w:drawing>/gs, '')
      .replace(/<w:strike\/>(.*?)<\/w:r>/gs, '~~$1~~')
      .replace(/<w:highlight .*?<\/w:r>/gs, (marked) => `==${marked}==`)
      .replace(/<w:pBdr><w:top/g, '> $&')
      .replace(/<w:tab\/>/g, '\t')
      .replace(/<[^>]+>/g, '')
  const rows = xml.replace(/<w:tr>.*?<\/w:tr>/gs, (row) => `${row.split('</w:tc>').map(textOf).join('|')}</w:p>`)
  return rows.split('</w:p>').map(textOf)
}

/** Lines that stand level in all cells are rows of their own. */
function rowsIn(cells: readonly string[]): string[] {
  const lines = cells.map((cell) => cell.split('\n'))
  const count = Math.max(...lines.map(({ length }) => length))
  return Array.from({ length: count }, (_, at) => lines.map((cell) => cell[at] ?? '').join('|'))
}

/** How long a blank is, whether room is a tab, a space or dots, and whether that beside struck words is struck, is all the same. */
function plain(line: string): string {
  return line
    .replace(/\s*_+\s*/g, '_')
    .replace(/\s*\.{5,}\s*|\s+/g, ' ')
    .replaceAll('~~ ', ' ~~')
    .replace(/\|$/, '')
    .trim()
}

/** Word has them in the cells of a row. */
const besideEachOther = (part: string) => part.replaceAll('‖', '|').replaceAll('／', '')

async function missingIn(path: string, parts: readonly Part[]): Promise<string[]> {
  const lines: string[] = []
  const word = await pdfToWord({ file: { name: 'a.pdf', path }, remark: (text: string) => lines.push(text) } as never)
  const files = unzipSync(word)
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const around = Object.keys(files).filter((name) => /^word\/(header|footer)\d+\.xml$/.test(name))
  const running = around.flatMap((name) => linesOf(strFromU8(files[name] ?? new Uint8Array())))
  const found = new Set([...lines, ...running, ...linesOf(xml)].map(plain))
  const texts = parts.filter((part) => typeof part !== 'string' || !isDrawing(part))
  const drawings = parts.filter((part) => typeof part === 'string').filter(isDrawing)
  const wanted = texts.flatMap((part) => (typeof part === 'string' ? besideEachOther(part) : part.flatMap(rowsIn)))
  const labels = drawings.flatMap((drawing) =>
    [...drawing.matchAll(/>([^<]+)<\/text>/g)].map(([, label = '']) => label),
  )
  return [
    ...wanted.map(plain).filter((line) => !found.has(line)),
    ...labels.filter((label) => found.has(label)).map((label) => `outside of its drawing: ${label}`),
    ...(xml.split('<w:drawing>').length - 1 === drawings.length ? [] : ['a drawing']),
  ]
}

const folder = mkdtempSync(join(tmpdir(), 'word-'))
const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()
for (const [kind, all] of Object.entries(documents)) {
  let [whole, count] = [0, 0]
  for (const parts of all) {
    for (const look of looks) {
      await page.setContent(`<style>${style}${look}</style>${parts.map(htmlOf).join('')}`)
      const path = join(folder, 'a.pdf')
      writeFileSync(path, await page.pdf({ format: 'A4', printBackground: true }))
      const missing = await missingIn(path, parts)
      if (process.argv.includes('-v')) for (const line of missing) console.log(`  ${line}`)
      count++
      if (missing.length === 0) whole++
    }
  }
  console.log(`${kind.padEnd(8, '\u3000')}${whole} / ${count}`)
}
await browser.close()
rmSync(folder, { recursive: true })
