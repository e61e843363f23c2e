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

const doubling = Array.from({ length: 16 }, (_, at) => `$a${at}: $a${at + 1} $a${at + 1};`).join('')

test.each([
  ['$img: "/i/"; a { b: url("#{$img}c.png") url($img + "d.png") }', 'a{b: url("/i/c.png") url("/i/d.png");}'],
  ['$name: "btn"; .#{$name}-big { &-#{$name + 1} { c: d } }', '.btn-big-btn1{c: d;}'],
  ['$w: 600px; $wide: "(min-width: #{$w})"; @media #{$wide} { a { b: c } }', '@media (min-width: 600px){a{b: c;}}'],
  [
    '$w: 600px; @media (max-width: $w - 1px) { a { b: $w+5px $w*2 $w/2 } }',
    '@media (max-width: 599px){a{b: 605px 1200px 300px;}}',
  ],
  ['a { b: rgba(black, .2) darken(#369, 10%) if(1 > 2, c, d) }', 'a{b: rgba(0, 0, 0, 0.2) #264d73 d;}'],
  ['@mixin b($c: 1) { b: $c; @content } a { @include b { &:d { e: f } } }', 'a{b: 1;}a:d{e: f;}'],
  ['@each $n in a, b { .#{$n} { @extend %c } } %c { d: e }', '.a,.b{d: e;}'],
  ['$宽: 1px, "d"; a { --b: $宽 "$a"; c: calc(100% - #{nth($宽, 1)}) }', 'a{--b: 1px, "d" "$a";c: calc(100% - 1px);}'],
])('%j is worked out: %j', (scss, css) => {
  expect(compile(scss, true).css).toBe(css)
})

test('statements for browsers stand first', () => {
  const scss = '@charset "utf-8"; @import url(x.css); a { filter: saturate(0%); b: "é" }'
  expect(compile(scss, true).css).toBe('@charset "UTF-8";@import url(x.css);a{filter: saturate(0%);b: "é";}')
  expect(compile(scss, false).css).toContain('url(x.css);\n\na {')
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
  ["@import 'x';", "这里还不能转换“@import 'x'”（第 1 行，第 1 列），请把那个文件的内容一起粘贴进来"],
  ['// @include x;\n.a { b: math.div(1px, 2) }', '这里还不能转换“b: math.div(1px, 2)”（第 2 行，第 6 列）'],
  ['.a { @include x { b: c } }', '未定义 mixin：x'],
  ['a { b; }', '属性声明缺少冒号：b'],
  ['a { b：c }', '属性声明缺少冒号：b：c，这里的冒号要用英文的'],
  ['a { b: "；"；}', '属性声明无效：b: "；"；，这里的分号要用英文的'],
  ['$a: 1;', '没有找到可输出的 CSS 规则'],
  [`${doubling} $a16: ${'x'.repeat(100)}; b { c: $a0 }`, '生成的 CSS 过长，请减少嵌套的选择器或变量'],
  [`${'a, b {'.repeat(30)} c: d ${'}'.repeat(30)}`, '生成的 CSS 过长，请减少嵌套的选择器或变量'],
])('%.30s is refused: %s', (scss, message) => {
  expect(() => compile(scss, false)).toThrow(message)
})

test('an embedded picture is no variable to be looked for', () => {
  const picture = `url("data:image/png;base64,${'iVBORw0KGgo'.repeat(40_000)}")`
  expect(compile(`.a { background: ${picture} }`, false).css.includes(picture)).toBe(true)
})
