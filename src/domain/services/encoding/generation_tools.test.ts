import { expect, test } from 'vitest'
import * as GenerationTools from './generation_tools'

test('UUIDs of version 4', () => {
  const uuid = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/
  const made = Array.from({ length: 100 }, () => GenerationTools.uuidV4(true, false))
  expect(made.every((text) => uuid.test(text))).toBe(true)
  expect(new Set(made).size).toBe(100)
  expect(GenerationTools.uuidV4(false, true)).toMatch(/^[\dA-F]{12}4[\dA-F]{3}[89AB][\dA-F]{15}$/)
})

const all = { upperCase: true, lowerCase: true, digits: true, symbols: true }
const none = { upperCase: false, lowerCase: false, digits: false, symbols: false }

test('a password holds each chosen class, and nothing else', () => {
  const short = Array.from({ length: 200 }, () => GenerationTools.password(4, all))
  for (const each of [/[A-Z]/, /[a-z]/, /\d/, /[!@#$%^&*()\-_=+[\]{};:,.?]/]) {
    expect(short.every((password) => each.test(password))).toBe(true)
    // In any place, not only in the order of the classes.
    expect(new Set(short.map((password) => password.search(each))).size).toBe(4)
  }
  expect(GenerationTools.password(128, { ...none, digits: true })).toMatch(/^\d{128}$/)
})

test.each([3, 129])('no password of %i characters', (length) =>
  expect(() => GenerationTools.password(length, none)).toThrow('密码长度必须在 4 到 128 之间'),
)

test('whole numbers of a range', () => {
  const whole = GenerationTools.randomIntegers(1n, 50n, 50, false)
  expect([...whole].sort((a, b) => Number(a - b))).toEqual(Array.from({ length: 50 }, (_, at) => BigInt(at + 1)))
  expect(GenerationTools.randomIntegers(-3n, -3n, 3, true)).toEqual([-3n, -3n, -3n])
  const widest = GenerationTools.randomIntegers(-(2n ** 63n), 2n ** 63n - 1n, 50, false)
  expect(new Set(widest).size).toBe(50)
})

test.each([
  [5n, 4n, 0, true, '最小值不能大于最大值'],
  [1n, 2n, 0, true, '生成数量必须在 1 到 50 之间'],
  [1n, 2n, 51, false, '生成数量必须在 1 到 50 之间'],
  [7n, 7n, 2, false, '不允许重复时，生成数量不能超过可选数字数量'],
])('from %s to %s, %i numbers', (minimum, maximum, count, duplicates, message) =>
  expect(() => GenerationTools.randomIntegers(minimum, maximum, count, duplicates)).toThrow(message),
)

test('a password needs a class', () => {
  expect(() => GenerationTools.password(4, none)).toThrow('请至少选择一种字符类型')
})
