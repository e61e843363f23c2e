import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { DrawnRule } from '../tables/drawn_lines'
import { withTables } from '../tables/tables'
import { writeWord } from '../write_word'

const word = (text: string, x: number, y: number) => ({ text, x, y, width: 20, size: 10, font: '' })
const stroke = { thickness: 1, colour: '000000' }

/** Rows with a line of text each, below their titles. */
function pageWith(start: number, top: number, names: readonly string[], after = '') {
  const bottom = top + 20 * (names.length + 1)
  const rules: DrawnRule[] = [
    ...Array.from({ length: names.length + 2 }, (_, row) => ({
      ...stroke,
      isLevel: true,
      at: top + 20 * row,
      from: 40,
      to: 240,
    })),
    ...[40, 140, 240].map((at) => ({ ...stroke, isLevel: false, at, from: top, to: bottom })),
  ]
  const words = ['姓名', ...names].flatMap((name, row) => [
    word(name, 45, top + 14 + 20 * row),
    word(row === 0 ? '工号' : `${start + row}`, 145, top + 14 + 20 * row),
  ])
  const all = after ? [...words, word(after, 45, bottom + 30)] : words
  return { width: 300, height: 400, pictures: [], ...withTables(all, { rules, grounds: [], others: [], rounded: [] }) }
}

async function textOf(pages: Parameters<typeof writeWord>[0]) {
  const xml = strFromU8(unzipSync(await writeWord(pages))['word/document.xml'] ?? new Uint8Array())
  return xml
    .replace(/<w:tblHeader\/>/g, '*')
    .replace(/<w:pageBreakBefore\/>/g, '=')
    .replace(/<\/w:tc>/g, '|')
    .replace(/<w:tbl>/g, '[')
    .replace(/<\/w:tbl>/g, ']')
    .replace(/<[^>]+>/g, '')
}

test('a table over several pages is one with its titles once, and what follows it no page further', async () => {
  const many = Array.from({ length: 14 }, () => '甲')
  const pages = [pageWith(0, 40, many), pageWith(14, 40, many), pageWith(28, 40, ['乙', '丙'], '完')]
  const text = await textOf(pages)
  expect(text.match(/姓名/g)).toHaveLength(1)
  expect(text).toMatch(/^\[\*姓名\|工号\|甲\|1\|.*甲\|28\|乙\|29\|丙\|30\|\]完$/)
  // The first one ends before the page does.
  expect(await textOf([pageWith(0, 40, ['甲', '乙', '丙']), pageWith(0, 40, ['丁', '戊', '己'])])).toMatch(/\]=\[姓名/)
})
