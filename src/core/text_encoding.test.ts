import { expect, test } from 'vitest'
import { encodeUtf8, fromHex } from './bytes'
import { decodeTextFile, likelyEncodings } from './text_encoding'

// Written by Python.
test.each([
  ['会议纪要', 'gb18030', 'bbe1d2e9bccdd2aa'],
  ['中', 'gb18030', 'd6d0'],
  ['會議記錄', 'big5', 'b77cc4b3b04fbffd'],
  ['請先看我', 'big5', 'bdd0a5fdacdda7da'],
  ['見積書', 'shift_jis', '8ca990cf8f91'],
  ['使い方', 'shift_jis', '8e6782a295fb'],
  ['これは日本語の文書です。', 'euc-jp', 'a4b3a4eca4cfc6fccbdcb8eca4cecab8bdf1a4c7a4b9a1a3'],
  ['한국어 문서입니다', 'euc-kr', 'c7d1b1b9beee20b9aebcadc0d4b4cfb4d9'],
  ['会议', 'utf-16le', '1a4fae8b'],
  ['Hello', 'utf-16be', '00480065006c006c006f'],
  ['Grèce', 'windows-1252', '4772e86365'],
])('%s is found in %s', (text, encoding, bytes) => {
  expect(likelyEncodings(fromHex(bytes))[0]).toBe(encoding)
  expect(decodeTextFile(fromHex(bytes))).toBe(text)
})

test.each(['e4b8ad', 'efbbbfe4b8ad', 'fffe2d4e', 'feff4e2d'])('a file of %s says 中', (bytes) => {
  expect(decodeTextFile(fromHex(bytes))).toBe('中')
})

test('UTF-8 is certain by its form, and a picture is no text', () => {
  expect(decodeTextFile(encodeUtf8('¥100 路 ไทย\0'))).toBe('¥100 路 ไทย\0')
  expect(() => decodeTextFile(fromHex('ffd8ffe0'))).toThrow('这不是文本文件')
})
