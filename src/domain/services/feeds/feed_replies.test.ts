import { expect, test } from 'vitest'
import { parseDailyEnglish } from './daily_english'
import { parseIconSearch } from './icon_search'
import { readOilPrices } from './oil_price'
import { parseRumors } from './rumors'

test.each([
  [{ content: ' Hi. ' }, { sentence: 'Hi.', author: '', imageUrl: '' }],
  [{ poster_img_urls: null, share_img_urls: ['a', 'b'] }, { imageUrl: 'a' }],
  [{ poster_img_urls: [], share_img_urls: ['a'] }, { imageUrl: '' }],
  [{ poster_img_urls: 'a' }, { imageUrl: '' }],
])('the sentence of the day in %j', (reply, entry) => {
  expect(parseDailyEnglish(JSON.stringify(reply))).toMatchObject(entry)
})

test.each([
  ['{"newslist":[{"p92":7.5,"time":"今天"}]}', { p92: '7.5', p95: '-', time: '今天' }],
  ['{"newslist":null,"result":{"p0":"7.1"}}', { p0: '7.1' }],
])('oil prices in %s', (reply, prices) => {
  expect(readOilPrices(reply)).toMatchObject(prices)
})

const long = '长'.repeat(501)
test.each([
  [
    { content: '<p>A&amp;B</p><script>alert(1)\n</script>', url: 'u' },
    { title: 'A&B', summary: 'A&B', author: '辟谣前线', date: '', link: 'u' },
  ],
  [
    { content: '假的。真的！', link: 'l', url: 'u', author: '' },
    { title: '假的', author: '', link: 'l' },
  ],
  [
    { content: long, title: '<b>题</b>' },
    { title: '<b>题</b>', summary: `${long.slice(1)}…` },
  ],
  [{ content: long.slice(1) }, { title: `${long.slice(0, 42)}…`, summary: long.slice(1) }],
])('a rumour in %j', (item, entry) => {
  const reply = JSON.stringify({ code: 200, data: [1, { content: '<br>' }, item] })
  expect(parseRumors(reply, 1)).toEqual([expect.objectContaining(entry)])
})

test('icons without a number or an SVG are left out', () => {
  const show_svg = ' <svg/>'
  const icons = [
    { id: 7.9, font_class: 'home', show_svg },
    { id: '12', show_svg },
    { id: 1, show_svg: '<?xml?><svg/>' },
  ]
  expect(parseIconSearch(JSON.stringify({ code: 200, data: { icons } }))).toEqual({
    count: 1,
    icons: [{ id: 7, name: 'home', showSvg: '<svg/>', updatedAt: '' }],
  })
})

test.each([
  [parseDailyEnglish, '[]', '每日英语响应格式异常'],
  [readOilPrices, '{"newslist":[]}', '服务没有返回油价'],
  [(reply: string) => parseRumors(reply, 2), '{"code":"200","data":[]}', '辟谣数据响应异常'],
  [(reply: string) => parseRumors(reply, 2), '{"code":200,"data":[{}]}', '辟谣数据没有有效内容'],
  [(reply: string) => parseRumors(reply, 1), '{"code":200,"data":[]}', '辟谣数据没有有效内容'],
  [parseIconSearch, '<html>', '图标搜索响应异常'],
  [parseIconSearch, '{"code":200,"data":{}}', '图标搜索响应异常'],
])('%o refuses %s', (read, reply, message) => {
  expect(() => read(reply)).toThrow(expect.objectContaining({ name: 'Error', message }))
})
