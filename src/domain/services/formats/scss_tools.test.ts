import { expect, test } from 'vitest'
import { compile } from './scss_tools'

const card = `$brand: #ff6633;
$space: 16px;

.tool-card {
  padding: $space;
  .title { color: $brand }
  border: 1px solid $brand;
  &:hover, .on & { border-color: currentColor; }
}`

test('nested rules follow their own, with all values filled in', () => {
  expect(compile(card, false)).toEqual({
    css: `.tool-card {
  padding: 16px;
  border: 1px solid #ff6633;
}

.tool-card .title {
  color: #ff6633;
}

.tool-card:hover, .on .tool-card {
  border-color: currentColor;
}`,
    ruleCount: 3,
    variableCount: 2,
  })
})

test.each([
  ['.a { color: red; margin: 0 }', '.a{color: red;margin: 0;}'],
  ['.a { --said: 你好，（b） }', '.a{--said: 你好，（b）;}'],
  ['.a\u00a0.b { c:\u00a0d\u00a0"\u00a0" }', '.a .b{c: d "\u00a0";}'],
  ['a/**/b { // }\n c: url(//x.y/a.png) "//;}" }', 'ab{c: url(//x.y/a.png) "//;}";}'],
  [':is(.a, .b), [c="d,&"] { &:x, y { z: 1 } }', ':is(.a, .b):x,:is(.a, .b) y,[c="d,&"]:x,[c="d,&"] y{z: 1;}'],
  ['a { b: $c; $c: $d } $d: 1; $d: 2; $c: 3 !default;', 'a{b: 2;}'],
  [
    '.a { @media (x) { b: c; @supports (y) { d { e: f } } } @media (z) {} }',
    '@media (x){.a{b: c;}@supports (y){.a d{e: f;}}}',
  ],
  ['@font-face { a: b } @page { c: d; @top-left { e: f } }', '@font-face{a: b;}@page{c: d;@top-left{e: f;}}'],
  ['@keyframes a { from { b: c } } @keyframes d {}', '@keyframes a{from{b: c;}}@keyframes d{}'],
])('%j becomes %j', (scss, css) => {
  expect(compile(scss, true).css).toBe(css)
})

const doubling = Array.from({ length: 18 }, (_, at) => `$a${at}: $a${at + 1} $a${at + 1};`).join('')

test.each([
  ['.a { margin: $gap * 2 }', 'margin: $gap * 2'],
  ['.a { color: darken($brand, 10%) }', 'color: darken($brand, 10%)'],
  ['.a-#{$n + 1} { b: c }', '.a-#{$n + 1}'],
  ['// @include x;\n.a { @include x { b: c } }', '@include x'],
  ['.a { b: math.div(1px, 2) }', 'b: math.div(1px, 2)'],
])('%j would be nonsense in CSS', (scss, named) => {
  expect(() => compile(`$gap: 1px; $brand: red; $n: 1;${scss}`, true)).toThrow(`这里还不能转换“${named}”（第 `)
})

test('statements for browsers stand first', () => {
  const scss = '@charset "utf-8"; @import url(x.css); a { filter: saturate(0%) }'
  expect(compile(scss, true).css).toBe('@charset "utf-8";@import url(x.css);a{filter: saturate(0%);}')
  expect(compile(scss, false).css).toContain('url(x.css);\n\na {')
})

test('what browsers work out themselves stays', () => {
  expect(compile('a { b: calc((1 - var(--c)) * 2%); --d: ; }', true).css).toBe('a{b: calc((1 - var(--c)) * 2%);--d:;}')
  const css = 'a{b: calc(1px * (2 + 3));c: 1px -1px;d: 1px/2 url(a*b.png) "1 * 2";}'
  expect(compile('$x: 1px; a { b: calc($x * (2 + 3)); c: $x -$x; d: 1px/2 url(a*b.png) "1 * 2" }', true).css).toBe(css)
})

test.each([
  [' ', '请输入 SCSS 内容'],
  ['a'.repeat(500_001), 'SCSS 内容不能超过 500,000 个字符'],
  ['a { /* b }', '块注释未闭合'],
  ['a { { b: c } }', '选择器不能为空'],
  ['/* x\n */ a { b: c } }', '存在多余的右大括号（第 2 行，第 16 列）'],
  ['a { b { } c: d', 'SCSS 缺少右大括号（第 1 行，第 3 列）'],
  ['a {'.repeat(1000), 'SCSS 嵌套层级过深'],
  ['$: 1;', '变量声明格式错误：$: 1'],
  ['$a: 1; b { c: $a-b }', '未定义变量：$a-b'],
  ['$a: $b; $b: $a; c { d: $a }', '变量引用层级过深或存在循环引用'],
  ['color: red;', 'CSS 属性必须位于选择器规则中'],
  ["@import 'x';", "这里还不能转换“@import 'x'”（第 1 行，第 1 列）"],
  ['a { b; }', '属性声明缺少冒号：b'],
  ['a { b：c }', '属性声明缺少冒号：b：c，这里的冒号要用英文的'],
  ['a { b: "；"；}', '属性声明无效：b: "；"；，这里的分号要用英文的'],
  ['$a: 1;', '没有找到可输出的 CSS 规则'],
  [`${doubling} $a18: ${'x'.repeat(100)}; b { c: $a0 }`, '生成的 CSS 过长，请减少嵌套的选择器或变量'],
  [`${'a, b {'.repeat(30)} c: d ${'}'.repeat(30)}`, '生成的 CSS 过长，请减少嵌套的选择器或变量'],
])('%.30s is refused: %s', (scss, message) => {
  expect(() => compile(scss, false)).toThrow(message)
})

test('a variable may stand within a word, a sum or a pair', () => {
  const scss = '$w: 10px; $n: a; .i-#{$n}-b { width: calc(100% - #{$w}); font: #{$w}/#{$w} x; margin: -#{ $w } }'
  expect(compile(scss, true).css).toBe('.i-a-b{width: calc(100% - 10px);font: 10px/10px x;margin: -10px;}')
})

test('an embedded picture is no variable to be looked for', () => {
  const picture = `url("data:image/png;base64,${'iVBORw0KGgo'.repeat(40_000)}")`
  expect(compile(`.a { background: ${picture} }`, false).css.includes(picture)).toBe(true)
})
