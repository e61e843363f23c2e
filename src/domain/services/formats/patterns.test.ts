import { expect, test } from 'vitest'
import { testRegex } from './patterns'

const options = { caseSensitive: true, dotAll: false, multiLine: false }

test('matches come with their places and groups, as the engine steps through them', () => {
  expect(testRegex('baa', { ...options, pattern: 'a*' })).toEqual([
    { text: '', start: 0, end: 0, groups: [] },
    { text: 'aa', start: 1, end: 3, groups: [] },
    { text: '', start: 3, end: 3, groups: [] },
  ])
  expect(testRegex('b', { ...options, pattern: '(a)|(?<second>b)' })).toEqual([
    { text: 'b', start: 0, end: 1, groups: [undefined, 'b'] },
  ])
  expect(testRegex('a'.repeat(600), { ...options, pattern: 'a' })).toHaveLength(500)
})

test.each([
  ['abc', 'ABC', { caseSensitive: false }],
  ['^x', 'y\nx', { multiLine: true }],
  ['a.b', 'a\nb', { dotAll: true }],
])('%s finds %j only with %j', (pattern, text, option) => {
  expect(testRegex(text, { ...options, pattern })).toEqual([])
  expect(testRegex(text, { ...options, pattern, ...option })).toHaveLength(1)
})

test.each([
  ['\\p{L}', '1你', '你'],
  ['[😀😂]+', 'a😂😀', '😂😀'],
  ['😀\\-', 'a😀-', '😀-'],
  ['[\\u{1f600}-\\u{1f64f}]', 'a😀', '😀'],
])('%s finds in %s the characters that are meant', (pattern, text, found) => {
  expect(testRegex(text, { ...options, pattern })).toMatchObject([{ text: found }])
})

test('patterns are taken as code has them', () => {
  expect(testRegex('a12', { ...options, pattern: '/\\d+/g' })).toMatchObject([{ text: '12' }])
  expect(testRegex('x/g/', { ...options, pattern: '/g/' })).toMatchObject([{ text: '/g/' }])
  expect(testRegex('a12', { ...options, pattern: '(?P<digit>\\d)' })).toHaveLength(2)
})

test('a pattern that is none is refused', () => {
  expect(() => testRegex('a', { ...options, pattern: '' })).toThrow('请输入正则表达式')
  expect(() => testRegex('a', { ...options, pattern: '[' })).toThrow('正则表达式格式无效')
})
