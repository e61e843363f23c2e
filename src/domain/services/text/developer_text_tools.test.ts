import { expect, test } from 'vitest'
import * as DeveloperTextTools from './developer_text_tools'

test('English text keeps the rules of letter case, but only English punctuation ends a sentence', () => {
  expect(DeveloperTextTools.convertEnglish('ok。then! go', 'sentence')).toBe('Ok。then! Go')
  expect(DeveloperTextTools.convertEnglish('Ab', 'invert')).toBe('aB')
  expect(DeveloperTextTools.convertEnglish('the fox', 'title')).toBe('The Fox')
})

test('CSS as assignments and as an object', () => {
  const css = '.card { background-color: #fff !important; --main-color: red; -webkit-mask: url("a;b.png") }'
  expect(DeveloperTextTools.cssToJavaScript(css, 'domJavaScript').split('\n')).toEqual([
    "element.style.setProperty('background-color', '#fff', 'important');",
    "element.style.setProperty('--main-color', 'red');",
    `element.style.webkitMask = 'url("a;b.png")';`,
  ])
  expect(DeveloperTextTools.cssToJavaScript(css, 'reactObject').split('\n')).toEqual([
    '{',
    "  backgroundColor: '#fff',",
    "  '--main-color': 'red',",
    `  webkitMask: 'url("a;b.png")',`,
    '}',
  ])
})

test.each([
  ['color: ;', { color: '' }],
  ["/* don't; { */ color: red /* } */; /* top: 0; */ left: 1px/**/2px", { color: 'red', left: '1px 2px' }],
  ['transition: top 1s,\r\n    left 1s', { transition: 'top 1s, left 1s' }],
  ['--a\u2028b: 1\u20292', { '--a b': '1 2' }],
  ['--\\: "\'"', { '--\\': '"\'"' }],
  [`content: "\\"; /* ' */"; top: 0`, { content: '"\\"; /* \' */"', top: '0' }],
  ['content: "a\nb"', { content: '"a b"' }],
  [
    'background: url(data:image/png;base64,QQ==); float: left',
    { background: 'url(data:image/png;base64,QQ==)', float: 'left' },
  ],
  ["content: 'open; top: 0", { content: "'open; top: 0" }],
])('the code for %j can be run', (css, declarations) => {
  const object = DeveloperTextTools.cssToJavaScript(css, 'reactObject')
  expect(new Function(`return ${object}`)()).toEqual(declarations)

  const style: Record<string, unknown> = {}
  const setProperty = (name: string, value: string) => {
    style[name] = value
  }
  Object.defineProperty(style, 'setProperty', { value: setProperty })
  new Function('element', DeveloperTextTools.cssToJavaScript(css, 'domJavaScript'))({ style })
  expect(style).toEqual(declarations)
})

test.each([
  ['', '没有找到有效的 CSS 属性声明'],
  ['a { /* top: 0 */ }', '没有找到有效的 CSS 属性声明'],
  ['color:', '无法解析 CSS 声明：color:'],
  ['top: 0; (a:b) ', '无法解析 CSS 声明：(a:b)'],
  ['a { top: 0; } b { left: 0 }', '无法解析 CSS 声明：} b { left: 0'],
  ['a { top: 0 } b { left: 0 }', '无法解析 CSS 声明：top: 0 } b { left: 0'],
  ['-: 0', 'CSS 属性名称无效'],
])('the CSS %j is refused', (css, message) => {
  expect(() => DeveloperTextTools.cssToJavaScript(css, 'domJavaScript')).toThrow(message)
})

test.each([
  ['<p>Hi <b>there</b><!-- x --></p>', undefined, 'Hi there'],
  ['<p>Hi <b>there</b><!-- x --></p>', ['B', ' '], '<p>Hi there<!-- x --></p>'],
  ['<!doctype html><a title="a > b">x</a>&amp;&nbsp;y', undefined, 'x& y'],
  ['<ul>\n <li>一</li>\n <li>二<br>三</li></ul><style>li { top: 0 }</style>', undefined, '一\n二\n三'],
  ['<table><tr><th>a</th> <th>b</th></tr><tr><td>1<td>2</table>', undefined, 'a\tb\n1\t2'],
  ['<p>例\n子</p>\n<pre class="a b">\nif x:\n    <b>y</b>\n\n\tz\n</pre>', undefined, '例 子\nif x:\n    y\n\n\tz'],
  ['1<!-- don\'t <b>say</b> "> --><b>2</b><!-->3', undefined, '123'],
  ['<!-- <b>1</b> --><b>2</b>', ['b'], '<!-- <b>1</b> -->2'],
  ['<h1>一</h1><section>二</section><section>三</section>', undefined, '一\n二\n三'],
  ['<p a="1"" b=\'>\'>一</p><a b="x <c d="e">二</a>', undefined, '一\n二'],
  ['</ SVG:a ><br/><b-c>', ['svg:a', 'br', 'b'], '<b-c>'],
  ["a < b 且 c > d, don't <b>x</b>\ny", undefined, "a < b 且 c > d, don't x\ny"],
  ['<p>价格<100元，>50元<姓名></p>', undefined, '价格<100元，>50元<姓名>'],
  ['a <!-- d > e', undefined, 'a <!-- d > e'],
])('the tags of %j without %j', async (html, names, text) => {
  expect(await DeveloperTextTools.removeHtmlTags(html, names)).toBe(text)
})

test('tags can only be chosen by a name', async () => {
  await expect(DeveloperTextTools.removeHtmlTags('<p>', [' '])).rejects.toThrow('请输入至少一个标签名称')
})

const drawnByTree = `.
├── a b
│\u00a0\u00a0 ├── c
│\u00a0\u00a0 │\u00a0\u00a0 └── x.ts
│\u00a0\u00a0 └── y.ts
└── test
    └── z.md

3 directories, 3 files
`
const pathsOfTree = ['.', './a b', './a b/c', './a b/c/x.ts', './a b/y.ts', './test', './test/z.md']

test.each([
  [drawnByTree, pathsOfTree],
  [
    drawnByTree.replace(/[├└│─\u00a0]/g, (drawn) => ({ '├': '|', '└': '`', '│': '|', '─': '-' })[drawn] ?? ' '),
    pathsOfTree,
  ],
  [
    'project/\r\n│\r\n├── lib/\r\n│   └── a.txt\r\n└── test\\',
    ['project', 'project/lib', 'project/lib/a.txt', 'project/test'],
  ],
  ['a/  #根目录\n├─ b/ // 源码\n│  └─ c # d.ts\n│     └─ e\n└─ C#', ['a', 'a/b', 'a/b/c', 'a/b/c/e', 'a/C#']],
  ['/\n├── bin\n└── etc', ['/', '/bin', '/etc']],
  ['a\n\tb\n\t\tc\nd', ['a', 'a/b', 'a/b/c', 'd']],
  ['a\n  b\n    c\n      d\n  e', ['a', 'a/b', 'a/b/c', 'a/b/c/d', 'a/e']],
  ['a\n        b\n    c', ['a', 'a/b', 'a/c']],
  ['a\n  ├── b', ['a', 'a/├── b']],
  ['[4.0K]  a\n├── [  11]  b -> ../c\n└── 📄 d', ['a', 'a/b', 'a/d']],
  ['- 📁 a\n  - 📄 b\n\n- c', ['a', 'a/b', 'c']],
  ['📦a\n ┣ 📂b\n ┃ ┣ 📂c\n ┃ ┃ ┗ 📜d\n ┃ ┗ 📜e\n ┗ 📜f', ['a', 'a/b', 'a/b/c', 'a/b/c/d', 'a/b/e', 'a/f']],
  [' \n\n', []],
])('the tree %j', (tree, paths) => {
  expect(DeveloperTextTools.directoryTreeToPaths(tree, '/')).toEqual(paths)
})

test.each([
  '卷 新加卷 的文件夹 PATH 列表\r\n卷序列号为 1A2B\r\nD:.\r\n│  a.txt\r\n│  \r\n├─b\r\n│  └─c\r\n│          d.txt\r\n└─e',
  'C:.\n│   a.txt\n│   \n├───b\n│   └───c\n│           d.txt\n└───e',
  'C:.\n|   a.txt\n|   \n+---b\n|   \\---c\n|           d.txt\n|           \n\\---e\n',
])('trees of Windows are read too', (tree) => {
  const paths = ['.', './a.txt', './b', './b/c', './b/c/d.txt', './e']
  expect(DeveloperTextTools.directoryTreeToPaths(tree, '/')).toEqual(paths)
})

test('long gaps in trees and CSS are read at once', () => {
  const gap = '\u3000'.repeat(500_000)
  expect(DeveloperTextTools.directoryTreeToPaths(`a${gap}b`, '/')).toEqual([`a${gap}b`])
  expect(DeveloperTextTools.cssToJavaScript(`color: a${gap}b`, 'domJavaScript')).toContain('b')
})

test('paths with backslashes', () => {
  expect(DeveloperTextTools.directoryTreeToPaths('a/\n└── b/', '\\')).toEqual(['a', 'a\\b'])
})
