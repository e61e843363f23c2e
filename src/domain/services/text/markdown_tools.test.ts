import { expect, test } from 'vitest'
import * as MarkdownTools from './markdown_tools'

test('Markdown becomes HTML in GitHub’s dialect', () => {
  expect(MarkdownTools.toHtml('# 标题\n\n~~旧~~ <b>新</b>\n\n|a|\n|-|\n|1|')).toMatch(
    /^<h1>标题<\/h1>\n<p><del>旧<\/del> <b>新<\/b><\/p>\n<table>.*<td>1<\/td>/s,
  )
  expect(MarkdownTools.toHtml('文[^1]\n\n[^1]: 注')).toBe('<p>文[^1]</p>\n<p>[^1]: 注</p>\n')
  expect(() => MarkdownTools.toHtml(' \n\u3000')).toThrow('请输入 Markdown 内容')
})

test.each([
  ['**注意：**请看', '<strong>注意：</strong>请看'],
  ['他说**“好”**了', '他说<strong>“好”</strong>了'],
  ['用时3~5天，尺寸10*20*30cm', '用时3~5天，尺寸10*20*30cm'],
  ['见https://a.example/b，再说', '见<a href="https://a.example/b">https://a.example/b</a>，再说'],
])('Chinese Markdown: %s', (source, html) => {
  expect(MarkdownTools.toHtml(source)).toBe(`<p>${html}</p>\n`)
})

const lines = (line: string) => `${line}\n`.repeat(4000)

test.each([
  ['a text without empty lines', lines('一行 **重点** 文字'), '<strong>重点</strong>', 4000],
  ['a text without line breaks', '字'.repeat(40_000), '字', 40_000],
  ['paragraphs', lines('一段文字\n'), '<p>一段文字</p>', 4000],
  ['a list', lines('- 一项'), '<li>一项</li>', 4000],
  ['an item that never ends', `- ${lines('一行文字')}`, '一行文字', 4000],
  ['a quotation', lines('> 引用'), '引用', 4000],
  ['code', `\`\`\`\n${lines('代码 **')}\`\`\``, '代码 **\n', 4000],
  ['an element that never ends', `<div>\n\n${lines('一段 **重点** 文字\n')}`, '<strong>重点</strong>', 4000],
  ['a table', `|a|\n|-|\n${lines('|一格|')}`, '<td>一格</td>', 4000],
])('%s comes in pieces that hold all of it', (_, source, part, count) => {
  const pieces = MarkdownTools.toHtmlPieces(source)
  expect(Math.max(...pieces.map((piece) => piece.length))).toBeLessThan(60_000)
  expect(pieces.join('').split(part)).toHaveLength(count + 1)
})

test('what belongs together stays in one piece', () => {
  const short = '1. a\n2. b\n\n[c]\n\n[c]: https://a.example'
  expect(MarkdownTools.toHtmlPieces(short)).toEqual([MarkdownTools.toHtml(short)])

  const [first, ...others] = MarkdownTools.toHtmlPieces(
    `<details>\n\n${lines('一段\n')}</details>\n\n${lines('二段\n')}`,
  )
  expect(first).toMatch(/^<details>.*<\/details>/s)
  expect(others.length).toBeGreaterThan(1)
})
