import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { transform } from './javascript_obfuscator_tools'

const minify = (source: string) => transform(source, 'minify').output

test.each([
  ['let a = 1 // 一\nlet b = 2\n', 'let a=1\nlet b=2'],
  ['if ( a ) {\n  b ( /* c */ ) ;\n}', 'if(a){b();}'],
  ["const 名称 = '//' + \"/*\" ; return 'x'", "const 名称='//'+\"/*\";return 'x'"],
  [`\`a  \${ b /* c */ }  d\` ; e`, `\`a  \${ b /* c */ }  d\`;e`],
  ['a = / [/] \\/ "/g in b ;', 'a=/ [/] \\/ "/g in b;'],
])('%j becomes %j', (source, output) => {
  expect(minify(source)).toBe(output)
})

test('minified code does the same', () => {
  const source = `<!-- 旧网页
    var x = 5 , y = { z : 2 }
    var log = [ x / 2 / 1 , x - -1 , x + + x , 1 .toFixed ( 1 ) , typeof / /  . test ]
    function none () { return /* 换
      行 */ x }
    log . push ( none ( ) )
    x
    ++ y . z
    ; [ x , y . z ] . forEach ( ( n ) => log . push ( n ) )
    log . join ( )
  --> 结束`
  const output = minify(source)
  expect(output.length).toBeLessThan(source.length * 0.7)
  expect(runInNewContext(output)).toBe(runInNewContext(source))
})

test('packed code runs with every letter', () => {
  const { output, inputLength, outputLength } = transform('  result = "é中😀"', 'base64Wrapper')
  const context = { atob, TextDecoder, Uint8Array, result: '' }
  runInNewContext(output, context)
  expect(context.result).toBe('é中😀')
  expect([inputLength, outputLength]).toEqual([17, output.length])
})

test.each([
  [' \n', 'minify', '请输入 JavaScript 代码'],
  ['a\n /* b', 'minify', '存在未闭合的块注释（第 2 行，第 2 列）'],
  ['alert（1）', 'minify', 'JavaScript 格式无效，这里的括号要用英文的（第 1 行，第 6 列）'],
  ["a = 'b", 'minify', '存在未闭合的字符串或模板文本'],
  ['a = `b ${c', 'minify', '存在未闭合的字符串或模板文本（第 1 行，第 5 列）'],
  [
    'a = "<b/>" < b\nc = <b>不要  删 // 字</b>',
    'minify',
    '这是 JSX，浏览器不能直接运行，请先编译为 JavaScript（第 2 行，第 5 列）',
  ],
  ['a\n export default b', 'base64Wrapper', 'Base64 运行包装不支持 ES Module 的 import/export 语句'],
] as const)('%j is refused by %s: %s', (source, mode, message) => {
  expect(() => transform(source, mode)).toThrow(message)
})
