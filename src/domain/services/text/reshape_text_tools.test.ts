import { expect, test } from 'vitest'
import * as FourthBatchTextTools from './reshape_text_tools'

test.each([
  { mode: 'ascending', text: 'b\r\na\rB', sorted: 'B\na\nb' },
  { mode: 'ascending', ignoreCase: true, text: 'b\nApple\napple\nB\na', sorted: 'a\nApple\napple\nb\nB' },
  { mode: 'descending', removeBlank: true, text: 'a\n \u0085\nc\n\nb', sorted: 'c\nb\na' },
  { mode: 'ascending', text: '张三\n李四\nTom\n王五\n阿强\n李雷', sorted: 'Tom\n阿强\n李雷\n李四\n王五\n张三' },
  {
    mode: 'ascending',
    text: '张三\n曾强\n赵四\n重庆\n重点\n厦门\n沙市\n长春\n陈六\n翟红',
    sorted: '长春\n陈六\n重庆\n沙市\n厦门\n曾强\n翟红\n张三\n赵四\n重点',
  },
  { mode: 'numeric', text: '1,234.50\n56\nB-7', sorted: 'B-7\n56\n1,234.50' },
  { mode: 'numeric', text: '第十章\n第二十一章\n第二章', sorted: '第二章\n第十章\n第二十一章' },
  { mode: 'numeric', text: '第十章 3 节\n第二章 2024 年', sorted: '第二章 2024 年\n第十章 3 节' },
  { mode: 'numeric', text: '二（1）班\n一（10）班\n一（2）班', sorted: '一（2）班\n一（10）班\n二（1）班' },
  { mode: 'numeric', text: '十二月\n三月\n李四（2）\n张三（1）', sorted: '张三（1）\n李四（2）\n三月\n十二月' },
  { mode: 'numeric', text: '1.2万元\n９００元\n3k\n−7', sorted: '−7\n９００元\n3k\n1.2万元' },
  { mode: 'numeric', text: '3,120\n10,98', sorted: '3,120\n10,98' },
  { mode: 'numeric', text: '2024.12.1\n2024-3-15\n2024-3-5', sorted: '2024-3-5\n2024-3-15\n2024.12.1' },
  { mode: 'numeric', text: '10.0.0.12\n10.0.0.9', sorted: '10.0.0.9\n10.0.0.12' },
  { mode: 'numeric', text: 'x\nitem 10\ny\nitem 9\n-2.5 x\n+3\n1e9', sorted: '-2.5 x\n1e9\n+3\nitem 9\nitem 10\nx\ny' },
  { mode: 'length', text: '三个字\n\n😀\na\n', sorted: '\na\n😀\n三个字\n' },
] as const)('lines are sorted: $mode', ({ text, sorted, ...options }) => {
  expect(FourthBatchTextTools.sortLines(text, { ignoreCase: false, removeBlank: false, ...options })).toBe(sorted)
})

test('long lists are sorted by UTF-16 units, and lines that differ in case alone keep their order', () => {
  const sort = (lines: string[], mode: 'ascending' | 'descending', ignoreCase: boolean) =>
    FourthBatchTextTools.sortLines(lines.join('\n'), { mode, ignoreCase, removeBlank: false }).split('\n')
  const starts = ['', 'a', 'a\0', 'B', '坐', '😀', '\uffff', '一样长的开头，']
  const lines = Array.from({ length: 2000 }, (_, at) => `${starts[at % 8]}${starts[at % 5]}${(at * 7919) % 100}`)
  const sorted = [...lines].sort()
  expect(sort(lines, 'ascending', false)).toEqual(sorted)
  expect(sort(lines, 'descending', false)).toEqual(sorted.reverse())

  const alike = Array.from({ length: 100 }, (_, at) => (at % 3 ? 'tessel' : 'Tessel'))
  expect(sort(alike, 'ascending', true)).toEqual(alike)
  expect(sort(alike, 'descending', true)).toEqual(alike)
})

test.each([
  ['characters', 'a😀\r\nb', 'b\n\r😀a'],
  ['characters', `${'a'.repeat(999)}😀b`, `b😀${'a'.repeat(999)}`],
  ['lineCharacters', 'a😀\r\nbc', '😀a\ncb'],
  ['lineOrder', 'ab\rcd\n', 'cd\nab\n'],
] as const)('%s are reversed', (mode, text, reversed) => {
  expect(FourthBatchTextTools.reverse(text, mode)).toBe(reversed)
})

test('a seed repeats the order of the lines, and seeds that differ only in their high digits differ', () => {
  const lines = Array.from({ length: 100 }, (_, at) => String(at))
  const shuffle = (seed?: bigint) => FourthBatchTextTools.shuffleLines(lines.join('\n'), seed)
  expect(shuffle(42n)).toBe(shuffle(42n))
  expect(FourthBatchTextTools.shuffleLines(`${lines.join('\n')}\n`, 42n)).toBe(`${shuffle(42n)}\n`)
  expect(new Set([shuffle(42n), shuffle(42n + (1n << 62n)), shuffle(-42n), shuffle(), shuffle()]).size).toBe(5)
  expect(
    shuffle(42n)
      .split('\n')
      .sort((a, b) => Number(a) - Number(b)),
  ).toEqual(lines)
})

test('prefix and suffix go around every line, blank ones may stay as they are', () => {
  const options = { prefix: '- ', suffix: ';' }
  expect(FourthBatchTextTools.decorateLines('a\n \nb', { ...options, skipBlank: true })).toBe('- a;\n \n- b;')
  expect(FourthBatchTextTools.decorateLines('a\n', { ...options, skipBlank: false })).toBe('- a;\n- ;')
})

test.each([
  { text: 'hello world foo', maxLength: 12, keepWords: true, result: 'hello...' },
  { text: 'hello world foo', maxLength: 12, keepWords: false, result: 'hello wor...' },
  { text: 'hello world foo', maxLength: 2, keepWords: true, result: '..' },
  { text: 'hello world foo', maxLength: 15, keepWords: true, result: 'hello world foo' },
  { text: 'one  two  three', maxLength: 13, keepWords: true, result: 'one  two...' },
  { text: '新华社北京3月5日电 （记者甲乙）', maxLength: 15, keepWords: true, result: '新华社北京3月5日电 （...' },
  { text: '没有空格的一段话', maxLength: 6, keepWords: true, result: '没有空...' },
  { text: '😀😀😀😀😀', maxLength: 4, keepWords: false, result: '😀...' },
  { text: '我们👨‍👩‍👧去公园玩', maxLength: 8, keepWords: true, result: '我们...' },
  { text: '我爱中国🇨🇳加油哦', maxLength: 8, keepWords: true, result: '我爱中国...' },
  { text: 'a', maxLength: 0, keepWords: true, result: '' },
])('$text is cut to $maxLength characters: $result', ({ text, result, ...options }) => {
  expect(FourthBatchTextTools.truncate(text, { ellipsis: '...', ...options })).toBe(result)
})

test.each([
  ['  Hello, World!  ', '-', 'hello-world'],
  ["Don't stop – L’été ²", '_', 'dont_stop_lété_²'],
  ['你好 世界', '-', '你好-世界'],
  ['!😀!', '-', ''],
  ['标题 一\n\n标题 二\n', '-', '标题-一\n\n标题-二'],
])('%j becomes a slug with %j', (text, separator, slug) => {
  expect(FourthBatchTextTools.slugify(text, { lowerCase: true, separator })).toBe(slug)
})

test('placeholder text has the wished size, and a seed repeats it', () => {
  const text = FourthBatchTextTools.lorem({ paragraphs: 30, sentences: 4, seed: 7n })
  expect(text).toMatch(/^(?:[A-Z][a-z]+(?: [a-z]+){6,13}\.(?: (?=[A-Z]))?){4}(?:\n\n|$)/)
  expect(text.split('\n\n')).toHaveLength(30)
  expect(text.split('.')).toHaveLength(30 * 4 + 1)
  expect(FourthBatchTextTools.lorem({ paragraphs: 30, sentences: 4, seed: 7n })).toBe(text)
  expect(() => FourthBatchTextTools.lorem({ paragraphs: 0, sentences: 21 })).toThrow('段落数必须在 1 到 100 之间')
  expect(() => FourthBatchTextTools.lorem({ paragraphs: 1, sentences: 21 })).toThrow('每段句数必须在 1 到 20 之间')
})

test.each([
  ['{{name}} {{ name }} ｛｛name｝｝ {{name}! {{name) {{name]] {{name】', 'Bob Bob Bob Bob! Bob Bob Bob'],
  ['{{{name}}}}', '{Bob'],
  ['{{\n name\n}} {{na\nme}} {{ }} {name}', 'Bob {{na\nme}} {{ }} {name}'],
  ['{{price}} {{constructor}}', '$&{{name}} {{constructor}}'],
])('the template %j becomes %j', (template, text) => {
  const values = new Map([
    ['name', 'Bob'],
    ['price', '$&{{name}}'],
  ])
  expect(FourthBatchTextTools.renderTemplate(template, values, true)).toBe(text)
})

test('unknown variables can vanish, and are listed once in order', () => {
  const template = 'Hi {{ name }}, {{age)，{{name}}'
  expect(FourthBatchTextTools.renderTemplate(template, new Map([['name', 'Bob']]), false)).toBe('Hi Bob, ，Bob')
  expect(FourthBatchTextTools.templateVariables(template)).toEqual(['name', 'age'])
})

test('a template of blanks is read in linear time', () => {
  expect(FourthBatchTextTools.templateVariables('{{'.repeat(50_000) + ' '.repeat(100_000))).toEqual([])
})

test('a list of variables is read line by line', () => {
  const values = FourthBatchTextTools.parseVariables(
    'name = Bob\n# note\n\norder=1=2\r\n收件人＝a＝b\n电话：1:2\n链接：https://a.example/?id=12\n时间\t08:30\nname=',
  )
  expect([...values]).toEqual([
    ['name', ''],
    ['order', '1=2'],
    ['收件人', 'a＝b'],
    ['电话', '1:2'],
    ['链接', 'https://a.example/?id=12'],
    ['时间', '08:30'],
  ])
  expect(() => FourthBatchTextTools.parseVariables('a=1\n =x')).toThrow('变量格式无效：=x')
  expect(() => FourthBatchTextTools.parseVariables('a{b=1')).toThrow('变量名无效：a{b')
})
