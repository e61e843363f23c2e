import { describe, expect, test } from 'vitest'
import * as RichTextTools from './rich_text_tools'

test.each([
  ['typing inside widens', [1, 4], { at: 2, removed: '', inserted: 'X' }, [1, 5]],
  ['typing at the end leaves', [1, 4], { at: 4, removed: '', inserted: 'X' }, [1, 4]],
  ['typing at the start shifts', [1, 4], { at: 1, removed: '', inserted: 'X' }, [2, 5]],
  ['deleting all of it drops', [1, 4], { at: 1, removed: 'bcd', inserted: '' }, undefined],
  ['deleting over its end shortens', [1, 4], { at: 3, removed: 'de', inserted: '' }, [1, 3]],
  ['deleting over its start leaves the rest of', [3, 6], { at: 2, removed: 'cd', inserted: '' }, [2, 4]],
  ['another text of the same length keeps', [1, 4], { at: 0, removed: 'abcdef', inserted: 'uvwxyz' }, [1, 4]],
  ['letters that a new text keeps also keep', [4, 5], { at: 0, removed: 'abcdef', inserted: 'Xdef' }, [2, 3]],
] as const)('in "abcdef", %s the mark', (_, [start, end], { at, removed, inserted }, becomes) => {
  const marks = RichTextTools.adjustMarks([{ start, end, bold: true }], at, removed, inserted)
  expect(marks).toEqual(becomes ? [{ start: becomes[0], end: becomes[1], bold: true }] : [])
})

describe('export', () => {
  const body = (text: string, marks: readonly RichTextTools.RichTextMark[]) =>
    RichTextTools.toHtml(text, marks).replace(/^.*<body>(.*)<\/body><\/html>$/s, '$1')

  test('is a page of its own', () => {
    expect(RichTextTools.toHtml('a\nb', [])).toBe(
      '<!doctype html><html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><style>body{font-family:system-ui,sans-serif;line-height:1.7;max-width:760px;margin:40px auto;padding:0 20px;color:#2f2926}p{margin:0 0 1em}a{color:#1769aa}</style></head><body><p>a</p><p>b</p></body></html>',
    )
  })

  test.each([
    ['an indented line stays so', 'a b\n  c  d', [], '<p>a b</p><p>\u00a0\u00a0c \u00a0d</p>'],
    ['text is escaped', `<&'/">`, [], '<p>&lt;&amp;&#39;&#47;&quot;&gt;</p>'],
    [
      'overlapping marks are cut into stretches',
      'abcdef',
      [
        { start: 0, end: 4, bold: true },
        { start: 2, end: 6, italic: true },
      ],
      '<p><strong>ab</strong><strong><em>cd</em></strong><em>ef</em></p>',
    ],
    [
      'the later size counts, beside the colour',
      'a',
      [
        { start: 0, end: 1, size: 18 },
        { start: 0, end: 1, color: '#d9473f' },
        { start: 0, end: 1, size: 24 },
      ],
      '<p><span style="font-size:24px;color:#d9473f">a</span></p>',
    ],
    [
      'underlined and struck',
      'a',
      [
        { start: 0, end: 1, underline: true },
        { start: 0, end: 1, strike: true },
      ],
      '<p><span style="text-decoration:underline;text-decoration:underline line-through">a</span></p>',
    ],
    [
      'a link is outermost',
      'a',
      [
        { start: 0, end: 1, link: `https://a.example/?a='&b="` },
        { start: 0, end: 1, bold: true },
      ],
      `<p><a href="https://a.example/?a='&amp;b=&quot;"><strong>a</strong></a></p>`,
    ],
    [
      'a style goes on in the next paragraph',
      'a\n\nb',
      [{ start: 0, end: 4, color: '#16856b' }],
      '<p><span style="color:#16856b">a</span></p><p></p><p><span style="color:#16856b">b</span></p>',
    ],
  ] as const)('%s', (_, text, marks, html) => {
    expect(body(text, marks)).toBe(html)
  })

  test('refuses a blank text and marks outside of it', () => {
    expect(() => RichTextTools.toHtml(' \n', [])).toThrow('请输入富文本内容')
    expect(() => RichTextTools.toHtml('a', [{ start: 0, end: 2, bold: true }])).toThrow('富文本样式范围无效')
    expect(() => RichTextTools.toHtml('a', [{ start: 1, end: 1, bold: true }])).toThrow('富文本样式范围无效')
  })
})
