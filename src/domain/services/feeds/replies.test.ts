import { expect, test } from 'vitest'
import { parseGoldPrices, parseHistoryHtml, parseIdioms, parseIp, rowsAsText } from './lookup_replies'
import { parseMovieLines } from './movie_lines'
import { parseGarbage, parseLottery, parsePlainText, parseRuozhiba, parseTrademarks } from './query_replies'

const dl = (number: number, event: string, details: string) =>
  `<dl class="tih-item">\n<dt><em>${number}</em>. ${event}</dt><dd>${details}</dd></dl>`

test.each([
  ['years', dl(1904, '<a href="/">船&amp;nbsp;</a>', '<div class="desc">开 航</div>x'), '1904 船&nbsp; 开 航'],
  ['places before events', dl(1, '1904年-船', '开航') + dl(2, '无年', ''), '1904 船 开航|2 无年 '],
  ['a text', '_1_. 1904年船\n\n开航![图](a.png)\n_2_. 66年火\n\n很大', '1904 船 开航|66 火 很大'],
  ['nothing', '<html>', ''],
])('events of a page with %s', (_, page, expected) => {
  const rows = parseHistoryHtml(page)
  expect(rows.map((row) => Object.values(row).join(' ')).join('|')).toBe(expected)
})

test('rows are copied as lines, with an empty one between them', () => {
  const rows = parseGoldPrices('{"code":200,"time":"今天","data":[{"title":"金","maxprice":5},{"date":"昨天"}]}')
  expect(rowsAsText(rows)).toBe(
    '名称：金\n买入价：-\n回收价：-\n最高/最低：5 / -\n涨跌：-\n日期：今天\n\n名称：-\n买入价：-\n回收价：-\n最高/最低：- / -\n涨跌：-\n日期：昨天',
  )
})

test.each([
  [() => parseIp('{"success":"true"}'), '查询失败'],
  [() => parseIdioms('[]'), /^返回数据格式不正确$/],
  [() => parseIdioms('{"code":"200","msg":"太忙了"}'), '太忙了'],
  [() => parseIdioms('{"code":500}'), '查询失败'],
  [() => parseGoldPrices('{"code":200,"data":{}}'), '服务返回的数据格式不正确'],
  [() => parsePlainText(' \n'), '服务返回了空内容'],
  [() => parseRuozhiba('{"data":{"output":"答"}}'), '没有获取到问题'],
  [() => parseGarbage('{"list":[{"type":"1"}]}'), '服务返回的数据格式不正确'],
])('%s fails with "%s"', (parse, message) => {
  expect(parse).toThrow(message)
})

test.each([
  ['ssq', { drawnumber: '01 02\t03  04 05 06 07' }, '01 02 03 04 05 06', '07'],
  ['dlt', { drawnumber: '01 02 03 04 05 06 07', blue: '' }, '01 02 03 04 05', '06 07'],
  ['kl8', { drawnumber: '01 02 03 04 05 06 07' }, '01 02 03 04 05 06 07', ''],
  ['ssq', { drawnumber: '01 02 03 04 05 06', bluenumber: '07' }, '01 02 03 04 05 06', '07'],
] as const)('balls of %s %o', (kind, draw, reds, blues) => {
  const [read] = parseLottery(JSON.stringify({ data: [draw] }), kind)
  expect([read?.reds.join(' '), read?.blues.join(' ')]).toEqual([reds, blues])
})

test('services call the same by different names', () => {
  expect(parseTrademarks('{"data":[{"tmName":null,"name":"甲","category":9}]}')[0]).toMatchObject({
    name: '甲',
    intCls: '9',
    regNo: '-',
  })
  for (const reply of ['{"result":{"list":[{"name":"灯","type":1.9}]}}', '{"newslist":[{"name":"灯","type":1}]}'])
    expect(parseGarbage(reply)).toEqual([{ name: '灯', type: 1, explain: '', tip: '' }])
  expect(parseMovieLines('{"code":200,"data":""}', '')).toEqual([])
})
