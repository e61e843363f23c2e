import { expect, test } from 'vitest'
import { decorateNickname, segmentPhrases, splitLongText } from './text_tools'

test('a long text is cut into parts under headings, never through a character', () => {
  expect(splitLongText('abcdefg', 3)).toBe('—— 第 1 段 ——\nabc\n\n—— 第 2 段 ——\ndef\n\n—— 第 3 段 ——\ng')
  expect(splitLongText('😀😀', 1)).toBe('—— 第 1 段 ——\n😀\n\n—— 第 2 段 ——\n😀')
  expect(splitLongText('', 3)).toBe('')
  expect(() => splitLongText('a', 0)).toThrow('分割长度必须大于 0')
})

test.each([
  ['你好，世界！今天 天气 好。', '你好 | 世界 | 今天 | 天气 | 好 |'],
  ['，\u0085你好', '| 你好'],
  ['a,b：c', 'a,b：c'],
  [' \n', ''],
])('%j is segmented at Chinese marks and white space', (text, segments) => {
  expect(segmentPhrases(text)).toBe(segments)
})

test('a nickname is decorated in six ways', () => {
  expect(decorateNickname('  Ann  ').split('\n')).toEqual([
    '꧁༺Ann༻꧂',
    '『 Ann 』',
    '✦ Ann ✦',
    'ʚ Ann ɞ',
    '☾ Ann ☽',
    '\u2014\u035e\u035f\u035e Ann',
  ])
  expect(decorateNickname(' ')).toContain('✦ 昵称 ✦')
})
