import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { Words } from '../words'
import { writeWord } from '../write_word'

const line = (text: string, row: number, x = 40): Words => {
  return { text, x, y: 60 + 20 * row, width: 10 * text.length, size: 10, font: '' }
}

const full = '雨下了一整夜河水涨到了石阶上渡船靠在岸边'
const pageWith = (words: readonly Words[]) => ({ width: 280, height: 400, pictures: [], words })
/** A paragraph of full lines, and what stands in the last line of the page. */
const pageEndingWith = (end: string) =>
  pageWith([...Array.from({ length: 14 }, (_, row) => line(full, row)), line(end, 14)])

async function paragraphsOf(pages: Parameters<typeof writeWord>[0]) {
  const xml = strFromU8(unzipSync(await writeWord(pages))['word/document.xml'] ?? new Uint8Array())
  return xml
    .split('</w:p>')
    .map((part) => part.replace(/<w:pageBreakBefore\/>/g, '=').replace(/<[^>]+>/g, ''))
    .filter(Boolean)
}

test('a paragraph over the end of a page is one, and its text flows on without a page break', async () => {
  const next = pageWith([line('老人披上蓑衣出了门。', 0), line('第二天天晴了。', 1, 60)])
  const [first, second] = await paragraphsOf([pageEndingWith(full), next])
  expect(first).toMatch(/渡船靠在岸边老人披上蓑衣出了门。$/)
  expect(second).toBe('第二天天晴了。')
  // Others follow it as they did, without a page break too.
  for (const end of ['雨停了', `${full.slice(1)}。`])
    expect(await paragraphsOf([pageEndingWith(end), next])).toContain('老人披上蓑衣出了门。')
})

test('a page that ends early, and one before an attachment, keep their page break', async () => {
  const next = pageWith([line('老人披上蓑衣出了门。', 0)])
  const early = pageWith([line(full, 0), line('雨停了。', 1)])
  expect(await paragraphsOf([early, next])).toContain('=老人披上蓑衣出了门。')
  expect(await paragraphsOf([pageEndingWith('雨停了。'), pageWith([line('附件', 0)])])).toContain('=附件')
})

test('a text in columns goes on in those of the next page, with titles beside their texts', async () => {
  const column = (x: number, lines: number) => Array.from({ length: lines }, (_, row) => line('船', row, x))
  const columns = (lines: number) =>
    pageWith(
      [...column(20, lines), ...column(150, lines)].map((part) => ({ ...part, text: full.slice(0, 11), width: 110 })),
    )
  const parts = unzipSync(await writeWord([columns(15), columns(15), columns(8)]))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  expect(xml.match(/<w:cols [^>]*w:num="2"/g)).toHaveLength(1)
  // Word fills full columns by itself, and those of the last page alike.
  expect(xml.match(/<w:br w:type="column"\/>/g)).toHaveLength(1)
  expect(xml).not.toContain('<w:pageBreakBefore/>')
})

test('a question stays with the answers to choose from', async () => {
  const next = pageWith([line('第二题问的是什么。', 0), line('A. 河水 B. 渡船', 1)])
  const parts = unzipSync(await writeWord([pageEndingWith('雨停了。'), next]))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  expect(xml).toMatch(/<w:keepNext\/>(?:(?!<w:p>).)*第二题/)
  expect(xml.match(/<w:keepNext\/>/g)).toHaveLength(1)
})

test('a caption at the end of columns stays above the note below them', async () => {
  const column = (x: number) =>
    Array.from({ length: 12 }, (_, row) => ({ ...line('船'.repeat(11), row, x), width: 110 }))
  const caption = { ...line('图一', 12, 150), size: 14, width: 28 }
  const words = [...column(20), ...column(150), caption, { ...line(full, 14, 20), width: 240 }]
  const xml = strFromU8(unzipSync(await writeWord([pageWith(words)]))['word/document.xml'] ?? new Uint8Array())
  expect(xml).toContain('w:num="2"')
  expect(xml).not.toContain('<w:keepNext/>')
})
