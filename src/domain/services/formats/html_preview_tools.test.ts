import { expect, test } from 'vitest'
import { prepare } from './html_preview_tools'

test('a fragment is completed, a document stays as it is', () => {
  const { html, ...fragment } = prepare('\n<p>你好<br></p><!-- <b -->\n')
  expect(fragment).toEqual({ title: 'HTML Preview', tagCount: 9, wrapped: true })
  expect(html).toMatch(
    /^<!doctype html>\n<html lang="zh-CN">\n.*<body>\n<p>你好<br><\/p><!-- <b -->\n<\/body>\n<\/html>$/s,
  )

  const page = '<!DOCTYPE  html><TITLE id="a"> 我的\n 网页 </TITLE>'
  expect(prepare(page)).toEqual({ html: page, title: '我的 网页', tagCount: 1, wrapped: false })
  expect(prepare('<script>"<html>"</script>')).toMatchObject({ title: '未命名页面', wrapped: false })
})

test.each([
  [' ', '请输入 HTML 代码'],
  ['x'.repeat(500_001), 'HTML 代码不能超过 500,000 个字符'],
  ['a\0', 'HTML 代码包含无效的空字符'],
])('%.5s is refused: %s', (html, message) => {
  expect(() => prepare(html)).toThrow(message)
})
