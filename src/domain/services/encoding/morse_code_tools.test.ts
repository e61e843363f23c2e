import { expect, test } from 'vitest'
import * as MorseCodeTools from './morse_code_tools'

test.each([
  ['sos', '... --- ...', 'SOS'],
  [' Hi \n there ', '.... .. / - .... . .-. .', 'HI THERE'],
  ['a.b-c"@', '.- .-.-.- -... -....- -.-. .-..-. .--.-.', 'A.B-C"@'],
])('%j is %j', (text, code, back) => {
  expect(MorseCodeTools.convert(text, 'encode')).toBe(code)
  expect(MorseCodeTools.convert(code, 'decode')).toBe(back)
})

test('dots and dashes may be those of an input method', () => {
  expect(MorseCodeTools.convert('···/———  −', 'decode')).toBe('S OT')
  expect(MorseCodeTools.convert('． 。 ••／…  —- …', 'decode')).toBe('EEI SOS')
  expect(MorseCodeTools.convert('⋅ ...---...', 'decode')).toBe('ESOS')
  expect(MorseCodeTools.convert('Ｉ’，', 'encode')).toBe('.. .----. --..--')
})

test.each([
  [' \n', 'encode', '请输入转换内容'],
  ['ok 你', 'encode', '不支持字符“你”（第 1 位）'],
  ['a\u{1f600}', 'encode', '不支持字符“\u{1f600}”（第 2 位）'],
  ['... /', 'decode', '单词分隔符之间缺少摩尔斯码'],
  ['.. / / ..', 'decode', '单词分隔符之间缺少摩尔斯码'],
  ['...a ..', 'decode', '第 1 组包含无效符号“...a”'],
  ['.. / . .......', 'decode', '无法识别第 2 组摩尔斯码“.......”'],
] as const)('%j is refused', (text, direction, message) =>
  expect(() => MorseCodeTools.convert(text, direction)).toThrow(message),
)
