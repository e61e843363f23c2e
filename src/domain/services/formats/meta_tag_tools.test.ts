import { expect, test } from 'vitest'
import { generate } from './meta_tag_tools'

const page = {
  title: ' A & "B" <1> ',
  description: "它's",
  keywords: '',
  canonicalUrl: '',
  imageUrl: '',
  allowIndex: true,
  allowFollow: true,
  openGraph: true,
  twitterCard: true,
}

test('a title and a description make nine tags', () => {
  expect(generate(page)).toBe(`<title>A &amp; "B" &lt;1&gt;</title>
<meta name="description" content="它&#39;s">
<meta name="robots" content="index, follow">
<meta property="og:type" content="website">
<meta property="og:title" content="A &amp; &quot;B&quot; &lt;1&gt;">
<meta property="og:description" content="它&#39;s">
<meta name="twitter:card" content="summary">
<meta name="twitter:title" content="A &amp; &quot;B&quot; &lt;1&gt;">
<meta name="twitter:description" content="它&#39;s">`)
})

test('links and keywords add theirs, switches take away', () => {
  const links = {
    keywords: 'a,b，c、d',
    canonicalUrl: 'HTTPS://a.cn/?b&c',
    imageUrl: 'http://a.cn/d.png',
    allowIndex: false,
  }
  const [, , keywords, robots, canonical, ...rest] = generate({ ...page, ...links }).split('\n')
  expect([keywords, robots, canonical]).toEqual([
    '<meta name="keywords" content="a,b, c, d">',
    '<meta name="robots" content="noindex, follow">',
    '<link rel="canonical" href="HTTPS://a.cn/?b&amp;c">',
  ])
  expect(rest).toContain('<meta property="og:url" content="HTTPS://a.cn/?b&amp;c">')
  expect(rest).toContain('<meta name="twitter:card" content="summary_large_image">')
  expect(generate({ ...page, openGraph: false, twitterCard: false }).split('\n')).toHaveLength(3)
})

test.each([
  [{ title: ' ', canonicalUrl: 'x' }, '请输入网页标题'],
  [{ description: '' }, '请输入网页描述'],
  [{ title: 'x'.repeat(121) }, '网页标题不能超过 120 个字符'],
  [{ description: 'x'.repeat(321) }, '网页描述不能超过 320 个字符'],
  [{ canonicalUrl: 'a.cn' }, '规范链接必须是完整的 HTTP 或 HTTPS 地址'],
  [{ canonicalUrl: 'https:/a.cn' }, '规范链接必须是完整的 HTTP 或 HTTPS 地址'],
  [{ imageUrl: 'ftp://a.cn' }, '分享图片链接必须是完整的 HTTP 或 HTTPS 地址'],
])('%j is refused: %s', (change, message) => {
  expect(() => generate({ ...page, ...change })).toThrow(message)
})
