import { strToU8, unzipSync, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { docxToMarkdown } from './docx_reader'
import { markdownToDocx } from './docx_writer'
import { jsonToXlsx, xlsxToJson } from './xlsx_tools'

const archive = (parts: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(parts).map(([name, text]) => [name, strToU8(text)])))

const written = `# 标题 & <b>

段落 **粗 *斜* 粗** ~~删~~ \`a < b\` [链接](https://a.cn/?x=1&y=2)

- 一
- 二

1. 甲

> 引用 😀`

test('Markdown comes back from a Word document as it was', () => {
  const document = markdownToDocx(written)
  expect(docxToMarkdown(document)).toBe(written.replace('- 一\n- 二', '- 一\n\n- 二'))
  const { 'word/document.xml': body = new Uint8Array(), ...others } = unzipSync(document)
  expect(Object.keys(others)).toHaveLength(5)
  expect(new TextDecoder().decode(body)).toContain('<w:rPr><w:b/></w:rPr><w:t xml:space="preserve">粗 </w:t>')
})

test.each([
  ['| a | b |\n|-|-|\n| 1 | 2 |', 'a | b\n1 | 2'],
  ['- 一\n  - 二\n\n  三', '- 一\n二\n三'],
  ['注[^1]\n\n[^1]: 说明', '注[^1]\n\n[^1]: 说明'],
  ['&copy; \\* \u0001x', '© * x'],
])('%j is written as paragraphs', (source, read) => {
  expect(docxToMarkdown(markdownToDocx(source))).toBe(read)
})

test('a text box stands behind its paragraph, without the copy for older programs', () => {
  const box = '<w:txbxContent><w:p><w:r><w:t>框</w:t></w:r></w:p></w:txbxContent>'
  const body = `<w:body><w:p><w:r><w:t>段</w:t></w:r><w:drawing><mc:Choice>${box}</mc:Choice><mc:Fallback>${box}</mc:Fallback></w:drawing></w:p></w:body>`
  expect(docxToMarkdown(archive({ 'word/document.xml': body }))).toBe('段\n\n框')
})

test('what is no document gets its sentence', () => {
  const read = (body: string) => docxToMarkdown(archive({ 'word/document.xml': body }))
  expect(() => docxToMarkdown(strToU8('hello'))).toThrow('无法读取 DOCX 压缩结构')
  expect(() => docxToMarkdown(archive({ a: 'b' }))).toThrow('DOCX 中缺少正文内容')
  expect(() => read('<w:p>')).toThrow('Word 正文 XML 损坏')
  expect(() => read('<w:p><w:r><w:br/></w:r></w:p>')).toThrow('Word 文档中没有可转换的文字')
  expect(() => markdownToDocx('[a]: https://a.cn')).toThrow('没有可导出的文档内容')
})

test('objects come back from a workbook as they were', () => {
  const text = `[
  {
    "姓名": "张 & 三 ",
    "卡号": "6222020200112233445",
    "分数": 92.5,
    "通过": true
  },
  {
    "姓名": null,
    "卡号": "{\\"a\\":[1]}",
    "分数": -7,
    "通过": null
  }
]`
  const given = text.replace('"6222020200112233445"', '6222020200112233445').replace('"{\\"a\\":[1]}"', '{"a": [1]}')
  expect(xlsxToJson(jsonToXlsx(given))).toBe(text)
  expect(() => jsonToXlsx('[1]')).toThrow('JSON 顶层必须是非空对象数组')
  expect(() => jsonToXlsx('[{}]')).toThrow('JSON 对象没有可导出的字段')
})

test('the cells of a sheet', () => {
  const read = (rows: string) =>
    xlsxToJson(
      archive({
        'xl/worksheets/sheet1.xml': `<x:worksheet><x:sheetData>${rows.replaceAll(/<(\/?)/g, '<$1x:')}</x:sheetData></x:worksheet>`,
        'xl/sharedStrings.xml': '<sst><si><r><t>名</t></r><r><t>称</t></r></si></sst>',
      }),
    )
  const sheet = `<row><c r="A1" t="s"><v>0</v></c><c r="B1"><v>2024</v></c></row><row/>
    <row><c r="B9"><f>1+1</f><v> 007 </v></c><c r="XFE9"><v>1</v></c><c><v>2</v></c></row>`
  expect(JSON.parse(read(sheet))).toEqual([{ 名称: null, 2024: 7 }])
  expect(() => read('<row><c r="B1"><v>1</v></c></row><row><c r="A2"><v>1</v></c></row>')).toThrow(
    '第一行表头不能为空或重复',
  )
  expect(() => read('<row><c r="A1"><v>1</v></c></row>')).toThrow('工作表至少需要表头和一行数据')
})
