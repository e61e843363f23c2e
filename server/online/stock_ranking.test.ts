import { expect, test } from 'vitest'
import { readStocks } from '@/domain/services/feeds/market_replies'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const path =
  '/api/qt/clist/get?pn=1&pz=20&po=1&np=1&fltt=2&invt=2&fid=f3&fs=m:0+t:6,m:0+t:80,m:1+t:2&fields=f12,f14,f2,f3,f4'
const copyPath =
  '/cgi/cgi-bin/rank/hs/getBoardRankList?board_code=aStock&sort_type=priceRatio&direct=down&offset=0&count=20'

test.each([
  [
    'STOCKS',
    '/api/v1/tools/stock-ranking',
    path,
    { rc: 102, data: null },
    '{"rc":0,"data":{"total":5000,"diff":[{"f2":636.35,"f3":10.28,"f4":2.05,"f12":"300308","f14":"甲"}]}}',
  ],
  [
    'STOCKS_COPY',
    `/ext/market${path}`,
    copyPath,
    { code: 0, data: { rank_list: [], total: 0 } },
    { code: 0, data: { rank_list: [{ code: 'sz300308', name: '甲', zxj: '636.35', zdf: '10.28', hsl: '3.46' }] } },
  ],
])(
  'the ranking of %s comes with its digits, and nothing else passes for one',
  async (name, asked, at, other, ranking) => {
    const replies: Record<string, unknown> = { [at]: other }
    const source = await standIn(replies)
    const ask = () => testServer(undefined, { [name]: source.address }).app.request(asked)
    expect((await ask()).status).toBe(502)
    replies[at] = ranking
    const shown = { code: '300308', name: '甲', price: '636.35', change: '10.28%' }
    expect(readStocks(await (await ask()).text())).toEqual([shown])
  },
)
