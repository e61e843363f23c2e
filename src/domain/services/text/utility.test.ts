import { expect, test } from 'vitest'
import { decorateNickname, segmentPhrases, splitLongText } from './text_tools'

test('a long text is cut into parts under headings, never through a character', () => {
  expect(splitLongText('abcdefg', 3)).toBe('—— 第 1 段 ——\nabc\n\n—— 第 2 段 ——\ndef\n\n—— 第 3 段 ——\ng')
  expect(splitLongText('😀😀', 1)).toBe('—— 第 1 段 ——\n😀\n\n—— 第 2 段 ——\n😀')
  expect(splitLongText('', 3)).toBe('')
  expect(
    splitLongText('去公园玩。孩子们很高兴！Good weather 👨‍👩‍👧👨‍👩‍👧', 8).replace(/—.*\n/g, '').split('\n\n'),
  ).toEqual(['去公园玩。', '孩子们很高兴！', 'Good ', 'weather ', '👨‍👩‍👧', '👨‍👩‍👧'])
  expect(splitLongText('请在九点前到达，在机场 T3 登机', 14)).toBe(
    '—— 第 1 段 ——\n请在九点前到达，\n\n—— 第 2 段 ——\n在机场 T3 登机',
  )
  expect(() => splitLongText('a', 0)).toThrow('分割长度必须大于 0')
})

test.each([
  ['1. 八点在校门口集合。\n2. 请带水和雨衣。', 18, ['1. 八点在校门口集合。', '2. 请带水和雨衣。']],
  ['At noon we saw Mr. Wang there.', 20, ['At noon we saw ', 'Mr. Wang there.']],
])('%j is cut where nothing is torn apart', (text, maximum, parts) => {
  expect(splitLongText(text, maximum).split(/\n*—— 第 \d 段 ——\n/)).toEqual(['', ...parts])
})

test.each([
  ['南京市长江大桥今天正式通车。', '南京市 | 长江 | 大 | 桥 | 今天 | 正式 | 通车'],
  ["他说：“Don't！”\n3.5 元", "他 | 说 | Don't | 3.5 | 元"],
  [' \n', ''],
])('the words of %j', (text, segments) => {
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
