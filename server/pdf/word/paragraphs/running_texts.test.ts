import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { SeenPage } from '../page_content'
import { writeWord } from '../write_word'
import { withRunningTexts } from './running_texts'

const word = (text: string, x: number, y: number, size = 10) => {
  return { text, x, y, size, width: text.length * size, font: '' }
}
const line = { isLevel: true, thickness: 0.5, colour: '000000', at: 46, from: 60, to: 540 }

const pagesWith = (count: number, around: (page: number) => SeenPage['words']): SeenPage[] =>
  Array.from({ length: count }, (_, page) => ({
    width: 600,
    height: 800,
    pictures: [],
    dividers: [line],
    words: [...around(page), word(`这是正文${'一二三四五'[page]}`, 60, 90)],
  }))

async function partsOf(pages: readonly SeenPage[]) {
  const files = Object.entries(unzipSync(await writeWord(pages)))
  const textOf = (kind: string) =>
    files
      .filter(([name]) => name.startsWith(`word/${kind}`))
      .map(([, data]) => strFromU8(data).replace(/<w:instrText[^>]*>(\w+)<\/w:instrText>/g, '{$1}'))
  const plain = (kind: string) => textOf(kind).map((xml) => xml.replace(/<[^>]+>/g, ''))
  return {
    headers: plain('header'),
    footers: plain('footer'),
    text: plain('document').join(),
    xml: textOf('document').join(),
  }
}

test('what pages repeat around their texts becomes the header and the footer, with its line and the numbers as fields', async () => {
  const pages = pagesWith(3, (page) => [word('租赁合同', 60, 40), word(`第 ${page + 5} 页 共 3 页`, 260, 770)])
  const { headers, footers, text, xml } = await partsOf(pages)
  expect([headers, footers, text]).toEqual([
    ['租赁合同'],
    ['第 {PAGE} 页 共 {NUMPAGES} 页'],
    '这是正文一这是正文二这是正文三',
  ])
  expect(xml).toContain('<w:pgNumType w:start="5"/>')
  // It stood between the header and the text.
  expect(withRunningTexts(pages).map(({ dividers }) => dividers)).toEqual([[], [], []])
})

test('the first page may have none', async () => {
  const pages = pagesWith(4, (page) => (page > 0 ? [word(`- ${page} -`, 280, 770)] : []))
  const { footers, text, xml } = await partsOf(pages)
  expect([footers, text]).toEqual([['- {PAGE} -', ''], '这是正文一这是正文二这是正文三这是正文四'])
  expect(xml).toContain('<w:titlePg/>')
  expect(xml).toContain('w:start="0"')
})

test('the first page may show its number in another way', async () => {
  const pages = pagesWith(3, (page) => [word(page > 0 ? `— ${page + 1} —` : '1', 280, 770)])
  const { footers, text } = await partsOf(pages)
  expect([footers, text]).toEqual([['— {PAGE} —', '{PAGE}'], '这是正文一这是正文二这是正文三'])
})

test('a page’s number right between its words is a field, too, and no spread title', async () => {
  const { footers } = await partsOf(pagesWith(2, (page) => [{ ...word(`第${page + 1}页`, 280, 770), width: 25 }]))
  expect(footers).toEqual(['第{PAGE}页'])
})

test('the second of two pages has the title of the first one as its header', async () => {
  const title = (page: number) => (page > 0 ? word('租赁合同', 280, 40) : word('租赁合同', 260, 60, 20))
  const { headers, text } = await partsOf(pagesWith(2, (page) => [title(page)]))
  expect([headers, text]).toEqual([['租赁合同', ''], '租赁合同这是正文一这是正文二'])
})

test('a title over several lines is one, too', async () => {
  const title = (page: number) =>
    page > 0
      ? [word('食堂运营现状与改进对策', 200, 40)]
      : ['食堂运营现状', '与改进对策'].map((text, at) => word(text, 200, 90 + 25 * at, 20))
  expect((await partsOf(pagesWith(2, title))).headers).toContain('食堂运营现状与改进对策')
})

test('numbers at the outer side of right and left pages stay there', async () => {
  const pages = pagesWith(3, (page) => [word(`- ${page + 1} -`, page % 2 === 0 ? 490 : 60, 770)])
  const files = unzipSync(await writeWord(pages))
  const [odd, even] = ['footer1', 'footer2'].map((name) => strFromU8(files[`word/${name}.xml`] ?? new Uint8Array()))
  expect([odd, even].map((xml) => /<w:jc w:val="(\w+)"/.exec(xml ?? '')?.[1])).toEqual(['right', 'left'])
  expect(strFromU8(files['word/settings.xml'] ?? new Uint8Array())).toContain('<w:evenAndOddHeaders/>')
})

const titles = ['第一章', '第二章', '第三章']
test.each<[string, (page: number) => SeenPage['words']]>([
  ['differs', (page) => [word(titles[page] ?? '', 60, 40)]],
  ['has numbers that don’t count up', (page) => [word(`第 ${2 * page} 页`, 60, 40)]],
  ['counts something else', (page) => [word(`第 ${page + 1} 天`, 60, 40)]],
  ['stands elsewhere', (page) => [word('合同', 60, 40 + 5 * page)]],
  ['is a title', () => [word('工资条', 60, 40, 20)]],
  ['stands close to the text', () => [word('姓名 部门', 60, 78)]],
])('what %s stays in the text of its page', (_, around) => {
  const pages = pagesWith(3, around)
  expect(withRunningTexts(pages)).toEqual(pages)
})
