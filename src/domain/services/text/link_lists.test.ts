import { expect, test } from 'vitest'
import * as LinkListTools from './link_list_tools'
import * as UrlFilenameTools from './url_filename_tools'

test.each([
  {
    format: 'markdown',
    label: 'fullUrl',
    line: 'HTTPS://A.example/x y_(1)[z]',
    code: '[HTTPS://A.example/x y_(1)\\[z\\]](HTTPS://A.example/x%20y_\\(1\\)[z])',
  },
  { format: 'markdown', label: 'host', line: '1. 官网：https://a.example', code: '[a.example](https://a.example)' },
  { format: 'markdown', label: 'host', line: 'HTTPS://A.example/x', code: '[a.example](HTTPS://A.example/x)' },
  {
    format: 'html',
    label: 'filename',
    line: 'http://a.example/%E6%8A%A5%3C1%3E.pdf?a=1&b="',
    code: '<a href="http://a.example/%E6%8A%A5%3C1%3E.pdf?a=1&amp;b=&quot;">报&lt;1&gt;.pdf</a>',
  },
  {
    format: 'bbcode',
    label: 'filename',
    line: 'http://a.example/b/',
    code: '[url=http://a.example/b/]a.example[/url]',
  },
  { format: 'bbcode', label: 'filename', line: 'http://a.example/%FF', code: '[url=http://a.example/%FF]%FF[/url]' },
] as const)('$line as $format with its $label', ({ format, label, line, code }) => {
  expect(LinkListTools.convert(line, format, label)).toEqual({ text: code, skipped: [] })
})

test('lines that are no web link are skipped and told', () => {
  const lines = ' https://a.example \r\n\r\nftp://a.example/x\nb.example\n/c\nhttps:/d.example\nhttps://e.example'
  expect(LinkListTools.convert(lines, 'markdown', 'host')).toEqual({
    text: '[a.example](https://a.example)\n[e.example](https://e.example)',
    skipped: ['ftp://a.example/x', 'b.example', '/c', 'https:/d.example'],
  })
  expect(() => LinkListTools.convert('b.example', 'html', 'host')).toThrow('没有可转换的 HTTP 或 HTTPS 链接')
})

test.each([
  { url: 'https://a.example/report.pdf?download=other.txt#x/y.zip', fileName: 'report.pdf' },
  { url: 'https://a.example/%E6%8A%A5%E5%91%8A.pdf', fileName: '报告.pdf' },
  { url: 'https://a.example/%B1%A8%B8%E6.doc', fileName: '报告.doc' },
  { url: 'ftp://a.example/get?file=a+b.zip&download=c', fileName: 'a b.zip' },
  { url: 'https://a.example/get?name=%20&download=x.bin', fileName: 'x.bin' },
  { url: 'https://a.example/download?id=1&fileName=%E5%90%88%E5%90%8C.docx', fileName: '合同.docx' },
  { url: 'https://a.example/o/docs%2F2024%2F%E6%8A%A5%E5%91%8A.pdf?alt=media', fileName: '报告.pdf' },
  { url: 'https://a.example/get?file=/docs/a.pdf', fileName: 'a.pdf' },
  { url: 'https://a.example/get', fileName: 'get' },
  { url: 'https://a.example/a.zip/', error: '链接中未找到文件名' },
  { url: 'https://a.example/%FF/a.zip', error: '链接转义格式无效' },
  { url: 'https://a.example/a.zip?x=%FF', error: '链接转义格式无效' },
  { url: 'a.example/a.zip', error: '链接格式无效' },
  { url: 'mailto:me@a.example', error: '链接格式无效' },
])('the file name of $url', (result) => {
  expect(UrlFilenameTools.extract(result.url)).toEqual(result)
})

test('words and further links behind a link are no part of it', () => {
  const lines = [
    '链接：https://a.example/s/1abc 提取码：x8y9',
    'https://a.example/s/2（提取码：x8y9）',
    'https://a.example/作业.docx 请下载',
    'https://a.example/我的 作业.docx',
    'https://a.example/1.pdf\thttps://a.example/2.pdf, https://a.example/3.pdf?to=https://b.example 备用：https://a.example/4.pdf',
  ]
  expect(UrlFilenameTools.extractAll(lines.join('\n'))).toEqual([
    { url: 'https://a.example/s/1abc', fileName: '1abc' },
    { url: 'https://a.example/s/2', fileName: '2' },
    { url: 'https://a.example/作业.docx', fileName: '作业.docx' },
    { url: 'https://a.example/我的 作业.docx', fileName: '我的 作业.docx' },
    { url: 'https://a.example/1.pdf', fileName: '1.pdf' },
    { url: 'https://a.example/2.pdf', fileName: '2.pdf' },
    { url: 'https://a.example/3.pdf?to=https://b.example', fileName: '3.pdf' },
    { url: 'https://a.example/4.pdf', fileName: '4.pdf' },
  ])
})

test('lists hold 1 to 500 links', () => {
  const links = 'https://a.example/x\r\n\r\n'.repeat(500)
  const names = UrlFilenameTools.extractAll(links)
  expect(names).toHaveLength(500)
  expect(UrlFilenameTools.copyText([...names.slice(0, 2), { url: 'b', error: '链接格式无效' }])).toBe('x\nx')
  expect(() => UrlFilenameTools.extractAll(`${links}b`)).toThrow('单次最多处理 500 条链接')
  expect(() => LinkListTools.convert(`${links}b`, 'html', 'host')).toThrow('单次最多转换 500 条链接')
  expect(() => UrlFilenameTools.extractAll(' \n')).toThrow('请至少输入一条链接')
})
