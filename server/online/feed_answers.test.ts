import type { ServerResponse } from 'node:http'
import { expect, test } from 'vitest'
import * as LookUps from '@/domain/services/feeds/lookup_replies'
import * as Replies from '@/domain/services/feeds/query_replies'
import { readSong } from '@/domain/services/online/songs'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const feeds = {
  '/v2/gold-price': {
    data: {
      date: '2026-12-31',
      metals: [
        { name: '铂金价格', sell_price: '402', high_price: '410', low_price: '400', unit: '元/克' },
        { name: '伦敦金', sell_price: '4300', high_price: '4310', low_price: '4290', unit: '美元/盎司' },
        { name: '今日金价', sell_price: '978.5', high_price: '980', low_price: '970', unit: '元/克' },
        { name: '黄金价格', sell_price: '978.5', high_price: '980', low_price: '970', unit: '元/克' },
      ],
      stores: [
        { brand: '老店', product: '黄金', price: '1368' },
        { brand: '老店', product: '铂金', price: '620' },
      ],
      recycle: [{ type: '18K金回收', price: '700' }],
    },
  },
  '/v2/maoyan/realtime/movie': {
    data: { list: [{ movie_name: '片子', release_info: '上映3天', sum_box_desc: '1.2亿', box_office_rate: '30%' }] },
  },
  '/v2/today-in-history': {
    data: {
      items: [
        { title: '古事', year: '-44', description: '' },
        { title: '<b>船&"酒"</b>', year: '1904', description: '开航' },
      ],
    },
  },
  '/v2/changya': {
    data: {
      user: { nickname: '小鸭', avatar_url: 'http://a.test/1' },
      song: { name: '歌', lyrics: ['一', '二'] },
      audio: { url: 'http://a.test/2' },
    },
  },
  '/v2/kfc': { data: { kfc: ' 今天星期四 ' } },
  '/v2/duanzi': { data: { duanzi: '从前' } },
  '/v2/dad-joke?encoding=text': '甲：在吗\n乙：不在',
}

test.each([
  ['/ext/free/api/maoyan/', LookUps.parseBoxOffice, '1 片子 上映3天 1.2亿 30% -'],
  [
    '/ext/free/api/goldprice/',
    LookUps.parseGoldPrices,
    [
      '今日金价 978.5 - 980 / 970 - 2026-12-31 查询',
      '铂金价格 402 - 410 / 400 - 2026-12-31 查询',
      '老店 黄金 1368 - - / - - 2026-12-31 查询',
      '老店 铂金 620 - - / - - 2026-12-31 查询',
      '18K金回收 - 700 - / - - 2026-12-31 查询',
    ].join('|'),
  ],
  ['/ext/history/histoday/', LookUps.parseHistoryHtml, '1904 <b>船&"酒"</b> 开航'],
  [
    '/api/v1/vantor/random-song',
    (reply: string) => Object.values(readSong(reply)).join(' '),
    '小鸭 一\n二 http://a.test/1 http://a.test/2',
  ],
  ['/ext/text/kfc', Replies.parseCrazyThursday, '今天星期四'],
  ['/ext/free/api/random/duanzi', Replies.parsePlainText, '从前'],
  ['/ext/free/api/jdyl/qpdh.php', Replies.parsePlainText, '甲：在吗\n乙：不在'],
])('what %s sends of the feed is what its page reads', async (path, parse, expected) => {
  const source = await standIn(feeds)
  const answer = await testServer(undefined, { FEEDS: source.address }).app.request(path)
  const result = parse(await answer.text())
  const text = typeof result === 'string' ? result : result.map((row) => Object.values(row).join(' ')).join('|')
  expect(text).toBe(expected)
})

test.each([
  ['手机', { title: '手机', abstract: '移动电话' }, []],
  ['没有', undefined, []],
  [
    '畫龍點睛。',
    { title: '画龙点睛', abstract: '画龙点睛是一则成语，最早出自唐·张彦远《历代名画记》。' },
    [
      [
        '画龙点睛',
        'huà lóng diǎn jīng',
        '画龙点睛是一则成语，最早出自唐·张彦远《历代名画记》。',
        '唐·张彦远《历代名画记》',
        '-',
      ],
    ],
  ],
])('the dictionary knows of %s what belongs there', async (word, data, expected) => {
  const article = (word: string) => `/v2/baike?word=${encodeURIComponent(word)}`
  const source = await standIn({
    [article('成语')]: { data: { title: '成语', abstract: '汉语中定型的词' } },
    [article(data?.title ?? word)]: data && { data },
  })
  const { app } = testServer(undefined, { FEEDS: `http://127.0.0.1:1 ${source.address}` })
  const reply = await (await app.request(`/api/v1/vantor/idiom?word=${encodeURIComponent(word)}`)).text()
  expect(LookUps.parseIdioms(reply).map((row) => Object.values(row))).toEqual(expected)
})

test('while the encyclopedia is away, no idiom is said to be unknown', async () => {
  const { address } = await standIn({})
  const { call } = testServer(undefined, { FEEDS: address })
  const reply = await call('GET', `/api/v1/vantor/idiom?word=${encodeURIComponent('一鸣惊人')}`)
  expect(reply).toEqual({ status: 502, detail: '暂时连不上「60 秒资讯」，请稍后重试' })
})

test.each([
  ['A', 'O', 'A、O', 'B、AB'],
  ['AB', 'O', 'A、B', 'AB、O'],
  ['A', 'B', 'A、B、AB、O', '无'],
])('children of %s and %s', async (father, mother, possible, impossible) => {
  const reply = await testServer().app.request(`/ext/free/api/bloodtype/?father=${father}&mother=${mother}`)
  expect(LookUps.parseBloodType(await reply.text())).toEqual([{ 可能血型: possible, 不可能血型: impossible }])
})

test('an address on the internet has a place, one at home a sentence', async () => {
  /** The service's free plan answers no web pages. */
  const toPrograms = (answer: object) => (response: ServerResponse) => {
    const { origin, 'sec-fetch-mode': mode } = response.req.headers
    const refusal = { success: false, message: 'CORS is not supported on the Free plan' }
    if (origin || mode) response.writeHead(403).end(JSON.stringify(refusal))
    else response.end(JSON.stringify(answer))
  }
  const source = await standIn({
    '/8.8.8.8?lang=zh-CN': toPrograms({
      success: true,
      ip: '8.8.8.8',
      country: '美国',
      latitude: 37.3,
      timezone: { id: 'America/Los_Angeles' },
    }),
    '/10.0.0.1?lang=zh-CN': toPrograms({ success: false, message: 'Reserved range' }),
  })
  const { app } = testServer(undefined, { IP: source.address })
  const ask = async (ip: string) => LookUps.parseIp(await (await app.request(`/ext/ip/${ip}`)).text())
  expect(await ask('8.8.8.8')).toEqual([
    { IP: '8.8.8.8', 归属地: '美国', 国家代码: '-', 坐标: '37.3, -', 时区: 'America/Los_Angeles' },
  ])
  await expect(ask('10.0.0.1')).rejects.toThrow('这是内网或保留的地址，没有归属地')
})

test('while the first source of places has reached its limit, another one tells them in Chinese as well', async () => {
  const limit = await standIn({ '/1.3.3.7': { success: false, message: "You've hit the monthly limit" } })
  const copy = await standIn({
    '/json/1.3.3.7?lang=zh-CN': {
      status: 'success',
      country: '中国',
      countryCode: 'CN',
      region: 'GD',
      regionName: '广东',
      city: '广州',
      lat: 23.379,
      lon: 113.763,
      timezone: 'Asia/Shanghai',
      query: '1.3.3.7',
    },
    '/json/10.0.0.1?lang=zh-CN': { status: 'fail', message: 'private range', query: '10.0.0.1' },
  })
  const { app } = testServer(undefined, { IP: limit.address, IP_COPY: copy.address })
  const ask = async (ip: string) => LookUps.parseIp(await (await app.request(`/ext/ip/${ip}`)).text())
  expect(await ask('1.3.3.7')).toEqual([
    { IP: '1.3.3.7', 归属地: '中国 广东 广州', 国家代码: 'CN', 坐标: '23.379, 113.763', 时区: 'Asia/Shanghai' },
  ])
  await expect(ask('10.0.0.1')).rejects.toThrow('这是内网或保留的地址，没有归属地')
})
