import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { PlainObject } from '@/core/plain_object'
import { type Ask, newest, send } from './ask'
import { calledObject } from './called_object'

/** As the site has them that stands in while a lottery's own refuses. */
const numbers = { ssq: 1, kl8: 6, dlt: 281 }

/** The last draws of three lotteries, the newest first. */
export function lottery(ask: Ask): Hono {
  const copyOf = (type: keyof typeof numbers) => () => {
    const path = `/port/client_json.php?transactionType=10001001&lotteryId=${numbers[type]}&issueCount=30&type=0&pageNum=1&pageSize=30`
    return ask('LOTTERY_COPY', { path, request: cameFrom('https://www.zhcw.com/'), read: drawsOfCopy })
  }

  return new Hono().get('/api/v1/vantor/lottery', async (c) => {
    const type = c.req.query('type')
    if (type === 'ssq' || type === 'kl8') {
      const path = `/cwl_admin/front/cwlkj/search/kjxx/findDrawNotice?name=${type}&issueCount=30`
      const request = cameFrom('https://www.cwl.gov.cn/ygkj/wqkjgg/')
      return send(c, await newest(ask('WELFARE_LOTTERY', { path, request, read: welfareDraws }), copyOf(type)))
    }
    if (type === 'dlt') {
      const path = '/gateway/lottery/getHistoryPageListV1.qry?gameNo=85&provinceId=0&pageSize=30&isVerify=1&pageNo=1'
      const request = cameFrom('https://static.sporttery.cn/')
      return send(c, await newest(ask('SPORTS_LOTTERY', { path, request, read: sportsDraws }), copyOf(type)))
    }
    throw new HTTPException(422, { message: '没有这个彩种' })
  })
}

/** The sites answer whoever comes from their own pages. */
const cameFrom = (referer: string) => ({ headers: { referer } })

function welfareDraws(text: string) {
  return drawsOf(JSON.parse(text).result, ({ code, date, red, blue, sales }) => ({
    issue: code,
    drawnumber: String(red).replaceAll(',', ' '),
    blue: blue ?? '',
    opentime: date,
    salemoney: moneyText(sales),
  }))
}

function sportsDraws(text: string) {
  return drawsOf(JSON.parse(text).value?.list, (draw) => {
    const balls = String(draw.lotteryDrawResult).match(/\d+/g) ?? []
    return {
      issue: draw.lotteryDrawNum,
      drawnumber: balls.slice(0, 5).join(' '),
      blue: balls.slice(5).join(' '),
      opentime: draw.lotteryDrawTime,
      salemoney: moneyText(draw.totalSaleAmount),
    }
  })
}

function drawsOfCopy(text: string) {
  return drawsOf(calledObject(text).data, ({ issue, openTime, frontWinningNum, backWinningNum, saleMoney }) => ({
    issue,
    drawnumber: String(frontWinningNum),
    blue: backWinningNum ?? '',
    opentime: openTime,
    salemoney: moneyText(saleMoney),
  }))
}

interface Draw {
  readonly issue: unknown
  readonly drawnumber: string
}

function drawsOf(draws: unknown, read: (draw: PlainObject) => Draw) {
  const data = Array.isArray(draws) ? draws.map(read) : []
  if (data.length === 0 || data.some(({ drawnumber }) => !/^\d\d( \d\d)+$/.test(drawnumber)))
    throw new Error('no draws')
  return { code: 200, data: data.sort((a, b) => Number(b.issue) - Number(a.issue)) }
}

/** Some write the sum with commas. */
function moneyText(yuan: unknown): string | undefined {
  const sum = Number(String(yuan).replaceAll(',', ''))
  return sum > 0 ? `${sum.toLocaleString('en-US')} 元` : undefined
}
