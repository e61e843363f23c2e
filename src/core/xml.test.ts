import { expect, test } from 'vitest'
import { parseXml, type XmlNode } from './xml'

const document = `<?xml version="1.0"?>
<!DOCTYPE a [<!ENTITY space "http://a.example/">]>
<!-- 注 --><a xmlns="&space;" b = '1&#10;"'
> t &lt;<w:b/><![CDATA[ ]]] ]]><?p q?></a >
`

test('a document is read with its values, and keeps how it was written', () => {
  const { root, nodes } = parseXml(`\n${document}`)
  const sources = (nodes: readonly XmlNode[]) => nodes.map(({ source }) => source)
  expect(sources(nodes).join('')).toBe(document)
  expect([...root.attributes]).toEqual([
    ['xmlns', 'http://a.example/'],
    ['b', '1\n"'],
  ])
  expect(root.children.map((node) => (node.kind === 'element' ? node.name : node.text))).toEqual([
    ' t <',
    'w:b',
    ' ]]] ',
    'p q',
  ])
  expect(sources(root.children)).toEqual([' t &lt;', '<w:b/>', '<![CDATA[ ]]] ]]>', '<?p q?>'])
})

test('entities that another file declares are left as they are', () => {
  const { root } = parseXml('<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Strict//EN" "xhtml1.dtd"><p>&nbsp;</p>')
  expect(root.children).toEqual([{ kind: 'text', text: '&nbsp;', source: '&nbsp;' }])
  const book = parseXml('<!DOCTYPE a [<!ENTITY b SYSTEM "b.xml"><!ENTITY c "">]><a><d/>&b;&c;</a>').root
  expect(book.children.at(-1)).toEqual({ kind: 'text', text: '&b;&c;', source: '&b;&c;' })
})

test.each([
  ['', '缺少根元素（第 1 行，第 1 列）'],
  ['{"a":1}', '根元素之外不能有文字（第 1 行，第 1 列）'],
  ['\n <a>\n <b>\n</a>', '结束标签 </a> 与 <b> 不对应（第 4 行，第 1 列）'],
  ['<a>\n <b></b>', '<a> 没有闭合（第 1 行，第 1 列）'],
  ['<a>\n<b x="?y=1&z=2"/>&lt;</a>', '“&”应写成 &amp;（第 2 行，第 11 列）'],
  ['<a>Q & A</a>', '“&”应写成 &amp;（第 1 行，第 6 列）'],
  ['<a>&toString;</a>', '实体无效或没有定义（第 1 行，第 13 列）'],
  ['<a><!-- b</a>', '从这里开始的标签、注释或 CDATA 没有结束（第 1 行，第 4 列）'],
  ['<a b="1" b="2"/>', '属性 b 重复（第 1 行，第 16 列）'],
  ['<a b=1/>', '属性值缺少引号（第 1 行，第 6 列）'],
  ['＜a/>', '根元素之外不能有文字（第 1 行，第 1 列），这里的括号要用英文的'],
])('the text %j is refused: %s', (text, reason) => {
  expect(() => parseXml(text)).toThrow(expect.objectContaining({ message: `XML 语法错误：${reason}`, reason }))
})

test('too many levels are refused before anybody runs out of stack', () => {
  expect(() => parseXml('<a>'.repeat(100_000))).toThrow('XML 嵌套层级过深')
})
