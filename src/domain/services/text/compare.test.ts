import { expect, test } from 'vitest'
import { compareLines } from './compare'

const marks = { unchanged: '=', added: '+', removed: '-' }

test.each([
  ['', '', ['=']],
  ['a', '', ['-a', '+']],
  ['a\nb', 'b\na', ['-a', '=b', '+a']],
  ['a\nb\nc\nd', 'b\nx\nd\ne', ['-a', '=b', '-c', '+x', '=d', '+e']],
  ['x\ny\nz', 'z\nx\ny', ['+z', '=x', '=y', '-z']],
  ['x\nA', 'x \na', ['-x', '-A', '+x ', '+a']],
  ['a\r\nb\rc\r\n', 'a\nb\nc\n', ['=a', '=b', '=c', '=']],
])('from %j to %j', (left, right, lines) => {
  expect(compareLines(left, right).map(({ kind, text }) => marks[kind] + text)).toEqual(lines)
})

test('each side may have 5000 lines', () => {
  const longest = 'x\n'.repeat(4999)
  expect(compareLines(longest, longest)).toHaveLength(5000)
  expect(() => compareLines(`${longest}\n`, '')).toThrow('单侧文本最多支持 5000 行对比')
  expect(() => compareLines('', `${longest}\n`)).toThrow('单侧文本最多支持 5000 行对比')
})
