import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { FormatError } from '@/core/errors'
import { docxToMarkdown as readDocx } from './docx_reader'
import { markdownToDocx as writeDocx } from './docx_writer'
import { readElements } from './office_package'
import { xlsxToJson } from './xlsx_reader'
import { jsonToXlsx as writeXlsx } from './xlsx_writer'

const archive = (parts: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(parts).map(([name, text]) => [name, strToU8(text)])))

const docxToMarkdown = (bytes: Uint8Array) => readDocx(bytes).text
const markdownToDocx = (text: string) => writeDocx(text).file
const jsonToXlsx = (text: string) => writeXlsx(text).file

const written = `# 标题 & <b>

段落 **粗 *斜* 粗** ~~删~~ \`a < b\` [链接](https://a.cn/?x=1&y=2)

- 一

- 二

    1. 子

        - 孙

1. 甲

> 引用 😀

\`\`\`
a
  b
\`\`\``

test('Markdown comes back from a Word document as it was', () => {
  const document = markdownToDocx(written)
  expect(docxToMarkdown(document)).toBe(written)
  const { 'word/document.xml': body = new Uint8Array(), ...others } = unzipSync(document)
  expect(Object.keys(others)).toHaveLength(5)
  expect(new TextDecoder().decode(body)).toContain('<w:rPr><w:b/></w:rPr><w:t xml:space="preserve">粗 </w:t>')
})

test.each([
  ['> | a | b |\n> |-|-|\n> | 1 | 2 |', '> a | b\n1 | 2'],
  ['- 一\n  - 二\n\n  三', '- 一\n二\n三'],
  ['- [x] 甲\n  - [ ] 乙', '- ☑ 甲\n\n    - ☐ 乙'],
  ['注[^1]\n\n[^1]: 说明', '注[^1]\n\n[^1]: 说明'],
  ['&copy; \\* \u0001x', '© * x'],
])('%j is written as paragraphs', (source, read) => {
  expect(docxToMarkdown(markdownToDocx(source))).toBe(read)
})

test('tables stay tables, with their line breaks, strokes and links', () => {
  const text = '前\n\n| 事项 | 负责人 |\n| --- | --- |\n| 一<br>**二** | a \\| b |\n|  | [李](https://a.cn) |\n\n后'
  expect(docxToMarkdown(markdownToDocx(text))).toBe(text)
})

test('merged cells have their text once, tables that lay out a page none', () => {
  const cell = (text: string, look = '') =>
    `<w:tc><w:tcPr>${look}</w:tcPr><w:p><w:r><w:t>${text}</w:t></w:r></w:p></w:tc>`
  const row = (...cells: string[]) => `<w:tr>${cells.join('')}</w:tr>`
  const read = (...rows: string[]) =>
    docxToMarkdown(archive({ 'word/document.xml': `<w:body><w:tbl>${rows.join('')}</w:tbl></w:body>` }))
  const merged = row(cell('总', '<w:gridSpan w:val="2"/>'), cell('月', '<w:vMerge w:val="restart"/>'))
  expect(read(merged, row(cell('1'), cell('2'), cell('', '<w:vMerge/>')))).toBe(
    '| 总 |  | 月 |\n| --- | --- | --- |\n| 1 | 2 |  |',
  )
  expect(read(row(cell('甲')), row(cell('乙')))).toBe('甲\n\n乙')
})

test('code that was pasted from a web page stays code, with its signs and empty lines', () => {
  const styles = '<w:styles><w:style w:styleId="HTML0"><w:name w:val="HTML Preformatted"/></w:style></w:styles>'
  const line = (text: string) =>
    `<w:p><w:pPr><w:pStyle w:val="HTML0"/></w:pPr><w:r><w:rPr><w:b/></w:rPr><w:t>${text}</w:t></w:r></w:p>`
  const body = `<w:body>${['# 注释', '', '  run()', ''].map(line).join('')}<w:p><w:r><w:t>后</w:t></w:r></w:p></w:body>`
  const text = docxToMarkdown(archive({ 'word/document.xml': body, 'word/styles.xml': styles }))
  expect(text).toBe('```\n# 注释\n\n  run()\n```\n\n后')
})

test('each numbered list counts by itself', () => {
  const text = '1. 甲\n2. 乙\n\n段\n\n1. 丙\n\n段\n\n5. 丁\n\n- 戊\n  1. 己\n- 庚\n  1. 辛'
  const { 'word/document.xml': body, 'word/numbering.xml': lists } = unzipSync(markdownToDocx(text))
  const read = '1. 甲\n\n1. 乙\n\n段\n\n1. 丙\n\n段\n\n5. 丁\n\n- 戊\n\n    1. 己\n\n- 庚\n\n    1. 辛'
  expect(docxToMarkdown(markdownToDocx(text))).toBe(read)
  const numbers = [...strFromU8(body ?? new Uint8Array()).matchAll(/w:numId w:val="(\d)"/g)].map(([, id]) => id)
  expect(numbers.join('')).toBe('2234' + '1516')
  const starts = strFromU8(lists ?? new Uint8Array()).matchAll(
    /w:numId="([2-9])".*?w:ilvl="(\d)".*?startOverride w:val="(\d)"/g,
  )
  expect(Array.from(starts, ([, ...start]) => start.join(' '))).toEqual(['2 0 1', '3 0 1', '4 0 5', '5 1 1', '6 1 1'])
})

const numbered = (levels: readonly string[], body: string) => {
  const levelXml = levels.map((level, at) => {
    const [format, text, ...more] = level.split(' ')
    return `<w:lvl w:ilvl="${at}"><w:numFmt w:val="${format}"/>${more.length > 0 ? `<w:${more.join(' ')}/>` : ''}<w:lvlText w:val="${text}"/></w:lvl>`
  })
  const numbering = `<w:numbering><w:abstractNum w:abstractNumId="0">${levelXml.join('')}</w:abstractNum>
    <w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num></w:numbering>`
  return docxToMarkdown(archive({ 'word/document.xml': `<w:body>${body}</w:body>`, 'word/numbering.xml': numbering }))
}
const item = (level: number, text = '') =>
  `<w:p><w:pPr><w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="1"/></w:numPr></w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`

// LibreOffice shows the same, but neither articles that are counted through all chapters nor "1.1" below 第一章.
test.each([
  [
    ['chineseCounting 第%1章', 'chineseCountingThousand 第%2条 lvlRestart w:val="0"', 'decimal %3.'],
    '0总则 1目的 1范围 2买卖 2租赁 0责任 1见第二条',
    '第一章 总则|第一条 目的|第二条 范围|1. 买卖|1. 租赁|第二章 责任|第三条 见第二条',
  ],
  [
    ['chineseCounting %1、', 'chineseCounting （%2）', 'decimal %3)', 'lowerLetter %4.'],
    '0情况 1人员 2教师 3男 3女 2学生 0问题 1管理',
    '一、情况|（一）人员|1) 教师|    a. 男|    b. 女|1) 学生|二、问题|（一）管理',
  ],
  [['chineseCounting 第%1章', 'decimal %1.%2 isLgl'], '1甲 0乙 1丙', '1.1 甲|第二章 乙|2.1 丙'],
  [['decimalZero %1.'], '0甲 0乙', '01\\. 甲|02\\. 乙'],
])('items numbered with %j read as in Word', (levels, items, expected) => {
  const body = items.split(' ').map((text) => item(Number(text[0]), text.slice(1)))
  expect(numbered(levels, body.join('')).replaceAll('\n\n', '|')).toBe(expected)
})

test('a table that counts its rows has their numbers', () => {
  const rows = ['甲', '乙'].map(
    (name) => `<w:tr><w:tc>${item(0)}</w:tc><w:tc><w:p><w:r><w:t>${name}</w:t></w:r></w:p></w:tc></w:tr>`,
  )
  expect(numbered(['decimal %1'], `<w:tbl>${rows.join('')}</w:tbl>`)).toBe('| 1 | 甲 |\n| --- | --- |\n| 2 | 乙 |')
})

test('what neither side can hold is counted', () => {
  const picture = '<w:r><w:drawing><a:blip/></w:drawing></w:r>'
  const old = '<w:r><mc:Choice><a:blip/></mc:Choice><mc:Fallback><v:imagedata/></mc:Fallback></w:r>'
  const body = `<w:body><w:p>${picture}${old}</w:p><w:p><m:oMath><m:r><m:t>x</m:t></m:r></m:oMath></w:p></w:body>`
  expect(readDocx(archive({ 'word/document.xml': body }))).toEqual({ text: 'x', pictures: 2, formulas: 1 })
  expect(writeDocx('![图](a.png) 与 [![标](b.png)](c)').pictures).toBe(2)
})

test('a text box stands behind its paragraph, without the copy for older programs', () => {
  const box = '<w:txbxContent><w:p><w:r><w:t>框</w:t></w:r></w:p></w:txbxContent>'
  const body = `<w:body><w:p><w:r><w:t>段</w:t><w:drawing><mc:Choice>${box}</mc:Choice><mc:Fallback>${box}</mc:Fallback></w:drawing></w:r></w:p></w:body>`
  expect(docxToMarkdown(archive({ 'word/document.xml': body }))).toBe('段\n\n框')
})

test('a file of a Chinese Word, where styles have other ids and changes are tracked', () => {
  const styles = `<w:styles>
    <w:style w:styleId="1"><w:name w:val="heading 1"/></w:style>
    <w:style w:styleId="Heading2"><w:name w:val="标题 2"/></w:style>
    <w:style w:styleId="a0"><w:name w:val="条"/><w:basedOn w:val="1"/></w:style>
    <w:style w:styleId="a3"><w:name w:val="List Number"/><w:numPr><w:numId w:val="5"/></w:numPr></w:style></w:styles>`
  const numbering = `<w:numbering>
    <w:abstractNum w:abstractNumId="0"><w:lvl w:ilvl="0"><w:numFmt w:val="decimal"/></w:lvl></w:abstractNum>
    <w:abstractNum w:abstractNumId="1"><w:lvl w:ilvl="0"><w:numFmt w:val="bullet"/></w:lvl></w:abstractNum>
    <w:num w:numId="2"><w:abstractNumId w:val="1"/></w:num><w:num w:numId="5"><w:abstractNumId w:val="0"/></w:num></w:numbering>`
  const run = (text: string) => `<w:r><w:rPr><w:b w:val="0"/></w:rPr><w:t>${text}</w:t></w:r>`
  const paragraph = (look: string, text: string) => `<w:p><w:pPr>${look}</w:pPr>${text}</w:p>`
  const listed = '<w:numPr><w:ilvl w:val="0"/><w:numId w:val="2"/></w:numPr>'
  const body = [
    paragraph('<w:pStyle w:val="a0"/>', `<w:r><w:br w:type="page"/></w:r>${run('总')}<w:r><w:br/></w:r>${run('则')}`),
    paragraph('<w:pStyle w:val="Heading2"/>', run('名单')),
    paragraph('<w:pStyle w:val="a3"/>', run('甲')),
    paragraph(listed, run('乙')),
    paragraph(
      '',
      `<w:smartTag>${run('五月')}</w:smartTag><w:moveFrom>${run('一日')}</w:moveFrom><w:ins>${run('二日')}</w:ins>`,
    ),
  ]
  const parts = { 'word/styles.xml': styles, 'word/numbering.xml': numbering }
  const document = archive({ ...parts, 'word/document.xml': `<w:body>${body.join('')}</w:body>` })
  expect(docxToMarkdown(document)).toBe('# 总 则\n\n## 名单\n\n1. 甲\n\n- 乙\n\n五月二日')
})

test('hyphens that hold words together and signs of symbol fonts stay in the text', () => {
  const signs = [
    ['Wingdings', 'F0FE'],
    ['Symbol', 'F0A3'],
    ['Symbol', '0031'],
    ['SimSun', '2610'],
    ['Webdings', 'F061'],
  ].map(([font, place]) => `<w:sym w:font="${font}" w:char="${place}"/>`)
  const body = `<w:p><w:r><w:t>0755</w:t><w:noBreakHyphen/><w:t>8</w:t>${signs.join('')}</w:r></w:p>`
  expect(docxToMarkdown(archive({ 'word/document.xml': body }))).toBe('0755-8☑≤1☐•')
})

test('the text stands in the part that the package names', () => {
  const links = '<Relationships><Relationship Type="/officeDocument" Target="/word/document2.xml"/></Relationships>'
  const body = '<w:p><w:hyperlink r:id="a"><w:r><w:t>文</w:t></w:r></w:hyperlink></w:p>'
  const bodyLinks = '<Relationships><Relationship Id="a" Target="https://a.cn"/></Relationships>'
  const parts = { '_rels/.rels': links, 'word/document2.xml': body, 'word/_rels/document2.xml.rels': bodyLinks }
  expect(docxToMarkdown(archive(parts))).toBe('[文](https://a.cn)')
})

test('notes follow the text in the order of their signs, and links written as fields keep their address', () => {
  const field = (type: string) => `<w:r><w:fldChar w:fldCharType="${type}"/></w:r>`
  const run = (text: string) => `<w:r><w:t>${text}</w:t></w:r>`
  const instruction = '<w:r><w:instrText>HYPERLINK "https://a.cn" \\l "b"</w:instrText></w:r>'
  const note = (kind: string, text: string) =>
    `<w:${kind} w:id="2"><w:p>${text}</w:p><w:p>${run('下')}</w:p></w:${kind}>`
  const document = archive({
    'word/document.xml': `<w:body><w:p><w:r><w:t>文</w:t><w:endnoteReference w:id="2"/></w:r>
      <w:r><w:footnoteReference w:id="2"/></w:r><w:r><w:footnoteReference w:id="9"/></w:r>
      ${field('begin')}${instruction}${field('separate')}${run('链')}${run('接')}${field('end')}${run('。')}</w:p></w:body>`,
    'word/footnotes.xml': note('footnote', `<w:hyperlink r:id="a">${run('脚')}</w:hyperlink>`),
    'word/_rels/footnotes.xml.rels': '<Relationships><Relationship Id="a" Target="https://c.cn"/></Relationships>',
    'word/endnotes.xml': note('endnote', run('尾')),
  })
  const markdown = '文[^1][^2][链接](https://a.cn#b)。\n\n[^1]: 尾\n下\n\n[^2]: [脚](https://c.cn)\n下'
  expect(docxToMarkdown(document)).toBe(markdown)
  expect(docxToMarkdown(markdownToDocx(markdown))).toBe(markdown)
})

test('what is no document gets its sentence', () => {
  const read = (body: string) => docxToMarkdown(archive({ 'word/document.xml': body }))
  expect(() => docxToMarkdown(strToU8('hello'))).toThrow('无法读取 DOCX 压缩结构')
  expect(() => docxToMarkdown(Uint8Array.of(0xd0, 0xcf, 0x11, 0xe0))).toThrow('文件有密码保护')
  expect(() => docxToMarkdown(archive({ a: 'b' }))).toThrow('DOCX 中缺少正文内容')
  expect(() => read('<w:p>')).toThrow('Word 正文 XML 损坏')
  expect(() => read('<w:body><w:altChunk r:id="a"/></w:body>')).toThrow('文档里嵌有网页')
  expect(() => read('<w:p><w:r><w:br/></w:r></w:p>')).toThrow('Word 文档中没有可转换的文字')
  // 100 links to an address of a megabyte.
  const links = `<Relationships><Relationship Id="a" Target="${'a'.repeat(1024 * 1024)}"/></Relationships>`
  const link = '<w:p><w:hyperlink r:id="a"><w:r><w:t>a</w:t></w:r></w:hyperlink></w:p>'
  const parts = { 'word/_rels/document.xml.rels': links, 'word/document.xml': `<w:body>${link.repeat(100)}</w:body>` }
  expect(() => docxToMarkdown(archive(parts))).toThrow('Word 文档的内容过多')
  expect(() => markdownToDocx('[a]: https://a.cn')).toThrow('没有可导出的文档内容')
})

test('objects come back from a workbook as they were', () => {
  const text = `[
  {
    "姓名": "张 & 三 ",
    "卡号": "6222020200112233445",
    "分数": 0.3333333333333333,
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
  expect(xlsxToJson(jsonToXlsx(given))).toEqual({ text })
  expect(() => jsonToXlsx('[1]')).toThrow('JSON 顶层必须是非空对象数组')
  expect(() => jsonToXlsx('[{}]')).toThrow('JSON 对象没有可导出的字段')
})

test.each([
  ['[13800138000, 13900139001]', 'text', 13],
  ['["110101199003077777", 110101199003077778]', 'text', 20],
  ['[2100000000000, 1800000000000]', 'number', 15],
  ['[12345678901, 987654321]', 'number', 13],
  ['[1, 2.5]', 'number', 9],
  ['["产品研发与客户服务中心"]', 'text', 26],
  [`["${'长'.repeat(300)}"]`, 'text', 50],
])('the column %s has cells of the kind %s and is %d wide', (values, kind, width) => {
  const objects = values.slice(1, -1).split(', ')
  const workbook = jsonToXlsx(`[${objects.map((value) => `{"a":${value}}`).join()}]`)
  const sheet = strFromU8(unzipSync(workbook)['xl/worksheets/sheet1.xml'] ?? new Uint8Array())
  const cells = sheet.match(/<c r="A(?!1").*?>/g) ?? []
  expect(cells.map((cell) => (cell.includes('t="inlineStr"') ? 'text' : 'number'))).toEqual(objects.map(() => kind))
  expect(sheet).toContain(`width="${width}"`)
})

test('a text too long for a cell of Excel has its beginning there', () => {
  const most = '长'.repeat(32_767)
  const { file, cut } = writeXlsx(JSON.stringify([{ a: most, b: `${most}长`, c: `${most.slice(1)}😀` }]))
  expect(cut).toBe(2)
  expect(JSON.parse(xlsxToJson(file).text)).toEqual([{ a: most, b: most, c: most.slice(1) }])
})

test('the cells of a sheet', () => {
  const read = (rows: string) =>
    xlsxToJson(
      archive({
        'xl/worksheets/sheet1.xml': `<x:worksheet><x:sheetData>${rows.replaceAll(/<(\/?)/g, '<$1x:')}</x:sheetData></x:worksheet>`,
        'xl/sharedStrings.xml': '<sst><si><r><t>名</t></r><r><t>称</t></r><rPh><t>míng</t></rPh></si></sst>',
      }),
    )
  const sheet = `<row><c r="A1" t="s"><v>0</v></c><c r="B1"><v>2024</v></c><c r="C1" s="1"/></row><row><c r="A2" s="1"/></row>
    <row><c r="B9"><f>1+1</f><v> 007 </v></c><c r="D9"><v>1</v></c><c r="XFE9"><v>1</v></c><c><v>2</v></c></row>`
  expect(JSON.parse(read(sheet).text)).toEqual([{ 名称: null, 2024: 7, 列4: 1 }])
  // Cells without their places follow each other, and the last row names nothing, however full it is.
  const unplaced = '<row><c t="str"><v>a</v></c></row><row><c><v>1</v></c><c><v>2</v></c></row>'
  expect(JSON.parse(read(unplaced).text)).toEqual([{ a: 1, 列2: 2 }])
  expect(() => read('<row><c r="A1"><v>1</v></c></row>')).toThrow('工作表至少需要表头和一行数据')
})

test.each([
  [
    'A1:A2 B1:C1 A3:A4',
    '部门,成绩, ,语文,数学 销售,1,2 ,3,4',
    [
      { 部门: '销售', '成绩-语文': 1, '成绩-数学': 2 },
      { 部门: '销售', '成绩-语文': 3, '成绩-数学': 4 },
    ],
  ],
  ['A1:C1 A2:B2 A3:B3', '通讯录,, 姓名,,电话 张三,,1', [{ 姓名: '张三', 电话: 1 }]],
  ['B1:C1 D1:E1', ',春,,秋, 店,量,额,量,额 甲,1,2,3,4', [{ 店: '甲', '春-量': 1, '春-额': 2, '秋-量': 3, '秋-额': 4 }]],
])('the merged cells %s count for all that they cover', (merged, table, expected) => {
  const cell = (text: string) =>
    /\d/.test(text) ? `<c><v>${text}</v></c>` : text ? `<c t="str"><v>${text}</v></c>` : '<c/>'
  const rows = table.split(' ').map((row) => `<row>${row.split(',').map(cell).join('')}</row>`)
  const areas = merged.split(' ').map((area) => `<mergeCell ref="${area}"/>`)
  const sheet = `<worksheet><sheetData>${rows.join('')}</sheetData><mergeCells>${areas.join('')}</mergeCells></worksheet>`
  expect(JSON.parse(xlsxToJson(archive({ 'xl/worksheets/sheet1.xml': sheet })).text)).toEqual(expected)
})

test('a workbook of a phone: parts in UTF-16 under other names, returns as codes, a sum left to the spreadsheet', () => {
  const sheet = `<worksheet><row><c t="s"><v>0</v></c><c t="str"><v>合计</v></c></row>
    <row><c t="str"><v>上_x000D_\n下_x005F_x0041_</v></c><c><f>SUM(A1)</f></c></row></worksheet>`
  const utf16 = new Uint8Array(Uint16Array.from(`\ufeff${sheet}`, (character) => character.charCodeAt(0)).buffer)
  const strings = strToU8('<sst><si><t>地址</t></si></sst>')
  const workbook = zipSync({ 'xl\\worksheets\\sheet1.xml': utf16, 'xl\\sharedstrings.xml': strings })
  const { text, note } = xlsxToJson(workbook)
  expect(JSON.parse(text)).toEqual([{ 地址: '上\r\n下_x0041_', 合计: null }])
  expect(note).toContain('1 个公式没有计算结果')
  const back = jsonToXlsx(text)
  expect(JSON.parse(xlsxToJson(back).text)[0].地址).toContain('下_x0041_')
})

test('what a reader refuses keeps its own reason', () => {
  const open = () => {
    throw new FormatError('内容过多')
  }
  expect(() => readElements(strToU8('<a/>'), 'XML 损坏', { open })).toThrow('内容过多')
})

test('the first table that is shown, with the dates of an old Mac', () => {
  const workbook = archive({
    'xl/workbook.xml': `<workbook><workbookPr date1904="1"/><sheets>
      <sheet state="hidden" r:id="a"/><sheet r:id="c"/><sheet name="明细" r:id="b"/><sheet r:id="a"/></sheets><x15:workbookPr/></workbook>`,
    'xl/_rels/workbook.xml.rels': `<Relationships>
      <Relationship Id="a" Type="/worksheet" Target="worksheets/sheet1.xml"/>
      <Relationship Id="b" Type="/worksheet" Target="/xl/b.xml"/>
      <Relationship Id="c" Type="/worksheet" Target="/xl/c.xml"/></Relationships>`,
    'xl/worksheets/sheet1.xml': '<worksheet/>',
    'xl/c.xml': '<worksheet><row><c t="str"><v>封面</v></c></row></worksheet>',
    'xl/b.xml': `<worksheet><row><c r="A1" t="str"><v>日期</v></c></row>
      <row><c r="A2" s="1"><v>42429</v></c></row></worksheet>`,
    'xl/styles.xml': '<styleSheet><cellXfs><xf numFmtId="0"/><xf numFmtId="31"/></cellXfs></styleSheet>',
  })
  const { text, note } = xlsxToJson(workbook)
  expect(JSON.parse(text)).toEqual([{ 日期: '2020-03-01' }])
  expect(note).toBe('第一个工作表里没有表格，这里是“明细”')
})
