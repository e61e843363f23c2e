import { expect, test } from 'vitest'
import { joinedWith } from './line_ends'

test.each([
  ['地址 user2@exampl', 'e.com', '地址 user2@example.com'],
  ['write to user@example.com', 'for details', 'write to user@example.com for details'],
  ['https://example.com/notice-of-a-', 'year/a.html', 'https://example.com/notice-of-a-year/a.html'],
  ['DD20260418000', '123456789', 'DD20260418000123456789'],
  ['13800138000', '13900139000', '13800138000 13900139000'],
  ['the self-', 'service terminals', 'the self-service terminals'],
  ['an exam-', 'ple', 'an example'],
  ['KFR-', '35GW', 'KFR-35GW'],
  ['two', 'words', 'two words'],
  ['中文', '文字', '中文文字'],
])('"%s" goes on with "%s"', (text, next, whole) => {
  expect(joinedWith(next, text, { isFull: true, isWord: !text.includes(' ') }) + next).toBe(whole)
})
