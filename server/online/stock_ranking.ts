import { Hono } from 'hono'
import { isPlainObject, plainObjectsIn } from '@/core/plain_object'
import { stocksPath } from '@/domain/services/feeds/market_paths'
import { type Ask, send } from './ask'

const copyPath =
  '/cgi/cgi-bin/rank/hs/getBoardRankList?board_code=aStock&sort_type=priceRatio&direct=down&offset=0&count=20'
/** The site answers whoever comes from its own pages. */
const copyRequest = { headers: { referer: 'https://stockapp.finance.qq.com/' } }

/** The shares that rose most, as two market services tell it: the first one cuts off many a program. */
export function stockRanking(ask: Ask): Hono {
  return new Hono()
    .get('/api/v1/tools/stock-ranking', async (c) =>
      send(c, await ask('STOCKS', { path: stocksPath, read: rankingIn })),
    )
    .get('/ext/market/api/qt/clist/get', async (c) =>
      send(c, await ask('STOCKS_COPY', { path: copyPath, request: copyRequest, read: rankingOfCopy })),
    )
}

/** Unchanged, so that prices keep their digits. */
function rankingIn(text: string): string {
  const { data } = JSON.parse(text)
  if (!isPlainObject(data) || !Array.isArray(data.diff)) throw new Error('no ranking')
  return text
}

/** The second service writes prices as texts, and the exchange before each share's number. */
function rankingOfCopy(text: string) {
  const shares = plainObjectsIn(JSON.parse(text).data.rank_list)
  if (shares.length === 0) throw new Error('no ranking')
  const diff = shares.map(({ code, name, zxj, zdf }) => ({
    f12: String(code).replace(/^\D+/, ''),
    f14: name,
    f2: zxj,
    f3: zdf,
  }))
  return { data: { diff } }
}
