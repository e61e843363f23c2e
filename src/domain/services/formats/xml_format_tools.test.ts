import { expect, test } from 'vitest'
import { format } from './xml_format_tools'

const pretty = { mode: 'pretty', indent: '  ', keepDeclaration: true, stripWhitespace: true } as const

const document = `
<?xml version="1.0"?><a
  x = "1&#10;"   y='"'><!-- 注 --><b> </b><b></b>
<p>见 <i>第 1 页</i> <i>末行</i></p><c>
  <![CDATA[<&]]>
</c><w xml:space="preserve"> </w></a>
`

test('tags get lines of their own, texts stay letter by letter', () => {
  expect(format(document, pretty)).toEqual({
    text: `<?xml version="1.0"?>
<a x="1&#10;" y='"'>
  <!-- 注 -->
  <b/>
  <b></b>
  <p>见 <i>第 1 页</i> <i>末行</i></p>
  <c><![CDATA[<&]]></c>
  <w xml:space="preserve"> </w>
</a>`,
    rootName: 'a',
    elementCount: 8,
    attributeCount: 3,
    commentCount: 1,
  })
})

test('white space can stay, the declaration can go', () => {
  const { text } = format(document, { ...pretty, mode: 'compact', keepDeclaration: false })
  expect(text).toBe(
    `<a x="1&#10;" y='"'><!-- 注 --><b/><b></b><p>见 <i>第 1 页</i> <i>末行</i></p><c><![CDATA[<&]]></c><w xml:space="preserve"> </w></a>`,
  )
  const asStored = '<a>\n  <b> </b>\n  <c>\n<![CDATA[x]]></c>\n</a>'
  expect(format(asStored, { ...pretty, mode: 'compact', stripWhitespace: false }).text).toBe(asStored)
  const indented = '<a>\n\t<b> </b>\n\t<c>\n<![CDATA[x]]></c>\n</a>'
  expect(format(asStored, { ...pretty, indent: '\t', stripWhitespace: false }).text).toBe(indented)
})

test('the margins of a web page are no text', () => {
  expect(format('\u200b<a>\n\u00a0 <b>\u00a0</b>\n</a>', pretty).text).toBe('<a>\n  <b>\u00a0</b>\n</a>')
  const paragraph = '<a>\n\u3000\u3000<b>重点</b>在<![CDATA[\n\u3000\u3000<c>]]></a>'
  expect(format(paragraph, pretty).text).toBe(paragraph)
})

test('an empty text and one that is no XML are refused', () => {
  expect(() => format(' \n', pretty)).toThrow('请输入 XML 内容')
  expect(() => format('\n<a><b></a>', pretty)).toThrow('XML 语法错误：结束标签 </a> 与 <b> 不对应（第 2 行，第 7 列）')
})
