import { expect, test } from 'vitest'
import * as TextTools from './text_tools'

test.each([
  ['b\nB\n b \n\nb', { trim: true, ignoreCase: true, removeEmpty: true }, 'b'],
  ['b\nB\n b \n\nb', { trim: true, ignoreCase: false, removeEmpty: true }, 'b\nB'],
  ['b\nB\n b \n\nb', { trim: false, ignoreCase: false, removeEmpty: true }, 'b\nB\n b '],
  ['x\r\n\n\ny', { trim: false, ignoreCase: false, removeEmpty: false }, 'x\n\ny'],
  ['张三\n张三\u200b', { trim: true, ignoreCase: false, removeEmpty: false }, '张三'],
  ['a\rb\na', { trim: false, ignoreCase: false, removeEmpty: false }, 'a\rb\na'],
  ['\n \n\u0085\u3000', { trim: true, ignoreCase: false, removeEmpty: true }, ''],
])('deduplicating %j with %j gives %j', (text, options, result) => {
  expect(TextTools.deduplicateLines(text, options)).toBe(result)
})

test.each([
  ['  a  \n\n b\t\tc ', { trim: true, collapseSpaces: false, removeEmpty: true }, 'a\nb\t\tc'],
  ['  a  \r\r b\t\tc ', { trim: true, collapseSpaces: true, removeEmpty: true }, 'a\nb c'],
  ['a\u00a0\u00a0b\u3000\u3000c\n\u200b', { trim: true, collapseSpaces: true, removeEmpty: true }, 'a b c'],
  ['  a   b  \n', { trim: false, collapseSpaces: true, removeEmpty: false }, ' a b \n'],
])('cleaning %j with %j gives %j', (text, options, result) => {
  expect(TextTools.cleanLines(text, options)).toBe(result)
})

test('decorated lines are numbered without gaps', () => {
  const options = { prefix: '[', suffix: '],', numbered: true }
  expect(TextTools.decorateLines('a\n\nb', { ...options, skipEmpty: true })).toBe('1. [a],\n\n2. [b],')
  expect(TextTools.decorateLines('a\n\nb', { ...options, skipEmpty: false })).toBe('1. [a],\n2. [],\n3. [b],')
  expect(TextTools.decorateLines('1、a\n2、b', { ...options, skipEmpty: true })).toBe('1. [a],\n2. [b],')
})

test.each([
  ['bullets', '- x\n- "y"', ''],
  ['numbered', '1. x\n2. "y"', ''],
  ['comma', 'x, "y"', ''],
  ['json', '[\n  "x",\n  "\\"y\\""\n]', '[]'],
] as const)('a list as %s', (style, result, empty) => {
  expect(TextTools.toList(' x \n\n "y"', { style, trim: true, ignoreEmpty: true })).toBe(result)
  expect(TextTools.toList(' ', { style, trim: true, ignoreEmpty: true })).toBe(empty)
})

test.each([
  ['1. 苹果\n2.香蕉\n3、梨', '- 苹果\n- 香蕉\n- 梨'],
  ['- 苹果\n• 香蕉', '- 苹果\n- 香蕉'],
  ['1.5 kg\n2.5 kg', '- 1.5 kg\n- 2.5 kg'],
  ['1. 苹果', '- 1. 苹果'],
])('the list of %j has no marks of the list before', (text, result) => {
  expect(TextTools.toList(text, { style: 'bullets', trim: true, ignoreEmpty: true })).toBe(result)
})

test('links end where the sentence goes on', () => {
  const text = '见 (HTTP://a.example/x?y=1,2), www.b.example。ftp://c.example，"https://a.example/（1）" www.b.example.'
  expect(TextTools.extractUrls(text, true)).toEqual([
    'HTTP://a.example/x?y=1,2',
    'www.b.example',
    'ftp://c.example',
    'https://a.example/',
  ])
  expect(TextTools.extractUrls(text, false)).toHaveLength(5)
  expect(TextTools.extractUrls(`https://a.example/${')'.repeat(500_000)}`, false)).toEqual(['https://a.example/'])
})

test('links without a blank between them are several', () => {
  const text = '官网https://a.example备用:https://b.example/x,www.c.example/?to=https://d.example'
  const links = ['https://a.example', 'https://b.example/x', 'www.c.example/?to=https://d.example']
  expect(TextTools.extractUrls(text, false)).toEqual(links)
})

test.each([
  ['详见https://a.example/x.htm的公告', 'https://a.example/x.htm'],
  ['https://a.example/或者', 'https://a.example/'],
  ['<a href="https://a.example/?x=1&amp;y=2">', 'https://a.example/?x=1&y=2'],
  ['{"url":"https:\\/\\/a.example\\/x"}', 'https://a.example/x'],
  ['https://a.example/搜索?q=x', 'https://a.example/搜索?q=x'],
  ['“https://a.example/wiki/北京”', 'https://a.example/wiki/北京'],
  ['https://a.example/2026年报告.pdf下载', 'https://a.example/2026年报告.pdf'],
  ['https://a.example/AbC123(密码8888)', 'https://a.example/AbC123'],
  ['https://a.example/x\u200b', 'https://a.example/x'],
  ['（见 https://a.example/A_(b)）', 'https://a.example/A_(b)'],
  ['(https://a.example/A_(b)).', 'https://a.example/A_(b)'],
])('the link in %j', (text, url) => {
  expect(TextTools.extractUrls(text, false)).toEqual([url])
})

test.each([
  [
    '收入 1,234,567.50 元；张三,85,120',
    { decimals: true, negative: true, unique: false },
    ['1,234,567.50', '85', '120'],
  ],
  ['订单 300 件，优惠 -12.5 元', { decimals: true, negative: true, unique: false }, ['300', '-12.5']],
  ['iOS17.2.1 和 v2.0 占 4.5 GB', { decimals: true, negative: true, unique: false }, ['4.5']],
  ['订单 300 件，优惠 -12.5 元', { decimals: false, negative: false, unique: false }, ['300', '12', '5']],
  [
    '138-0013-8000，010-12345678，11010519900307123X，QQ123456789，RMB5000，2026-12-31',
    { decimals: true, negative: true, unique: false },
    ['138-0013-8000', '010-12345678', '11010519900307123X', '123456789', '5000', '2026', '12', '31'],
  ],
  [
    '卡号 6222 0212 3456 7890 123，取件码 6-2-3045，2025 2026',
    { decimals: true, negative: true, unique: false },
    ['6222 0212 3456 7890 123', '6-2-3045', '2025', '2026'],
  ],
  [
    '桌号 301,405；房间101,102；体重120,130,125；¥101,102；12,800；3号 120,350 人；120,125.5',
    { decimals: true, negative: true, unique: false },
    ['301', '405', '101', '102', '120', '130', '125', '101,102', '12,800', '3', '120,350', '120,125.5'],
  ],
  ['abc123 x-5 １２ 3.14.15 5 −7', { decimals: true, negative: true, unique: true }, ['5', '１２', '3.14', '15', '-7']],
])('the numbers of %j with %j', (text, options, numbers) => {
  expect(TextTools.extractNumbers(text, options)).toEqual(numbers)
})

test('statistics', () => {
  expect(Object.values(TextTools.statistics('')).every((count) => count === 0)).toBe(true)
  expect(TextTools.statistics('a\r\nb')).toMatchObject({ characters: 4, nonWhitespace: 2, lines: 2, utf8Bytes: 4 })
  expect(TextTools.statistics('好——吧……')).toMatchObject({ punctuation: 4 })
  expect(TextTools.statistics('第一段\n \n第二段\n')).toMatchObject({ paragraphs: 2, lines: 4, chineseCharacters: 6 })
  expect(TextTools.statistics("第一段\n第二段 don't 3.5")).toMatchObject({ paragraphs: 2, words: 8 })
  expect(TextTools.statistics('a well-known e-mail: a@b.example and/or - https://a.example/')).toMatchObject({
    words: 6,
  })
  expect(TextTools.statistics('Hello snake_case2 你好，😀!')).toEqual({
    characters: 23,
    nonWhitespace: 21,
    words: 4,
    lines: 1,
    paragraphs: 1,
    utf8Bytes: 32,
    chineseCharacters: 2,
    letters: 14,
    digits: 1,
    punctuation: 2,
  })
})

test.each([
  ['Cat cat CAT', { search: 'cat', replacement: '$&', useRegex: false, caseSensitive: true }, 'Cat $& CAT'],
  ['Cat cat CAT', { search: 'cat', replacement: 'dog', useRegex: false, caseSensitive: false }, 'dog dog dog'],
  ['a.b aXb A.B', { search: 'a.b', replacement: '', useRegex: false, caseSensitive: false }, ' aXb '],
  ['x1\nx2', { search: '^x', replacement: '$1', useRegex: true, caseSensitive: true }, '$11\n$12'],
  ['a, b', { search: ', ?', replacement: '\\n', useRegex: true, caseSensitive: true }, 'a\nb'],
  ['😀a', { search: '^.', replacement: '', useRegex: true, caseSensitive: true }, 'a'],
  ['a-b', { search: '\\-', replacement: '+', useRegex: true, caseSensitive: true }, 'a+b'],
])('replacing in %j with %j gives %j', (text, options, result) => {
  expect(TextTools.replace(text, options)).toBe(result)
})

test('a search that cannot work is refused', () => {
  const options = { replacement: '', useRegex: true, caseSensitive: true }
  expect(() => TextTools.replace('a', { ...options, search: '' })).toThrow('请输入查找内容')
  expect(() => TextTools.replace('a', { ...options, search: '(' })).toThrow('正则表达式格式无效')
})
