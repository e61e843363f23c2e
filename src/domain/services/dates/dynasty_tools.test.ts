import { expect, test } from 'vitest'
import { copyText, lookup } from './dynasty_tools'

test.each([
  [618, '隋 唐'],
  [-221, '战国 秦'],
  [960, '后周 十国 辽 北宋'],
  [24, '更始政权'],
  [-204, '楚汉相争'],
  [-2070, '夏'],
  [-3000, ''],
  [9999, '中华人民共和国'],
])('the year %i belongs to %s', (year, names) => {
  const { matches } = lookup(year)
  expect(matches.map(({ name }) => name).join(' ')).toBe(names)
})

test('a result is copied on one line', () => {
  expect(copyText(lookup(618))).toBe('公元 618 年：隋（公元 581 年 - 公元 618 年）；唐（公元 618 年 - 公元 907 年）')
  expect(copyText(lookup(2024))).toBe('公元 2024 年：中华人民共和国（公元 1949 年 - 至今）')
  expect(copyText(lookup(-3000))).toBe('公元前 3000 年：未收录对应朝代')
})

test.each([
  [0, '公元纪年没有 0 年'],
  [-3001, '年份应在'],
  [10000, '年份应在'],
])('%i is refused', (year, message) => {
  expect(() => lookup(year)).toThrow(message)
})
