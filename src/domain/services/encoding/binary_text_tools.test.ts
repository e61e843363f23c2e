import { expect, test } from 'vitest'
import * as BinaryTextTools from './binary_text_tools'

test.each([
  ['Hi', '01001000 01101001', 2],
  ['中', '11100100 10111000 10101101', 3],
  [' ', '00100000', 1],
])('%j is %j', (text, digits, byteCount) => {
  expect(BinaryTextTools.convert(text, 'textToBinary')).toEqual({ text: digits, byteCount })
  const regrouped = digits.replaceAll(' ', '').replace(/.{4}/g, '$&\u3000\n')
  expect(BinaryTextTools.convert(regrouped, 'binaryToText')).toEqual({ text, byteCount })
})

test.each([
  ['', 'textToBinary', '请输入需要转换的文本'],
  [' \n', 'binaryToText', '请输入二进制字节序列'],
  ['01001000,01101001', 'binaryToText', '二进制内容只能包含 0、1 和空白分隔符'],
  ['010010000110100', 'binaryToText', '每个 UTF-8 字节必须由完整的 8 位二进制组成'],
  ['11000000', 'binaryToText', '字节序列不是有效的 UTF-8 文本'],
] as const)('%j is refused', (text, mode, message) =>
  expect(() => BinaryTextTools.convert(text, mode)).toThrow(message),
)
