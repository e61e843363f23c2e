import { expect, test } from 'vitest'
import { filterLinesByKeywords, wordFrequency } from './words'

test.each([
  ['b a b a c', true, 1, 'a 2, b 2, c 1'],
  ['Apple apple', true, 1, 'apple 2'],
  ['Apple apple', false, 1, 'Apple 1, apple 1'],
  ['数据data数据', true, 2, '数据 2, data 1'],
  ['café Café 1,234', true, 1, 'café 2, 1,234 1'],
  ['数据data数据', true, 5, ''],
  ['李四\r\n王五 \n1. 李四\n李四,宫保鸡丁', true, 1, '李四 3, 1 1, 宫保鸡丁 1, 王五 1'],
  ['user_name2 user-name constructor', true, 1, 'constructor 1, name 1, user 1, user_name2 1'],
])('the words of %j, ignoring case %j, from length %j', (text, ignoreCase, minLength, frequencies) => {
  const words = wordFrequency(text, { ignoreCase, minLength })
  expect(words.map(({ word, count }) => `${word} ${count}`).join(', ')).toBe(frequencies)
})

test('the first hundred words are listed', () => {
  const words = Array.from({ length: 150 }, (_, at) => `w${1149 - at}`)
  const listed = wordFrequency(`${words.join(' ')} w1149`, { ignoreCase: true, minLength: 1 })
  expect(listed).toHaveLength(100)
  expect(listed.slice(0, 2)).toEqual([
    { word: 'w1149', count: 2 },
    { word: 'w1000', count: 1 },
  ])
})

const anyKeyword = { keywords: [' error ', '', 'warn'], caseSensitive: false, keepMatches: true, requireAll: false }

test.each([
  [{}, 'ERROR x\nwarning\nwarn: error'],
  [{ caseSensitive: true }, 'warning\nwarn: error'],
  [{ keepMatches: false }, 'ok'],
  [{ requireAll: true }, 'warn: error'],
  [{ requireAll: true, keepMatches: false }, 'ERROR x\nwarning\nok'],
  [{ keywords: ['none'] }, ''],
])('lines filtered with %j', (options, lines) => {
  const text = 'ERROR x\r\nwarning\rok\nwarn: error'
  expect(filterLinesByKeywords(text, { ...anyKeyword, ...options })).toBe(lines)
})

test('filtering needs a keyword', () => {
  expect(() => filterLinesByKeywords('a', { ...anyKeyword, keywords: [' ', '\n', ''] })).toThrow('请输入至少一个关键词')
})
