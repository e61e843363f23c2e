import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { PlainObject } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** The last draws of three lotteries, the newest first. */
export function lottery(ask: Ask): Hono {
  return new Hono().get('/api/v1/vantor/lottery', async (c) => {
    const type = c.req.query('type')
    if (type === 'ssq' || type === 'kl8') {
      const path = `/cwl_admin/front/cwlkj/search/kjxx/findDrawNotice?name=${type}&issueCount=30`
      const request = { headers: { referer: 'https://www.cwl.gov.cn/ygkj/wqkjgg/' } }
      return send(c, await ask('WELFARE_LOTTERY', { path, request, read: welfareDraws }))
    }
    if (type === 'dlt') {
      const path = '/gateway/lottery/getHistoryPageListV1.qry?gameNo=85&provinceId=0&pageSize=30&isVerify=1&pageNo=1'
      return send(c, await ask('SPORTS_LOTTERY', { path, read: sportsDraws }))
    }
    throw new HTTPException(422, { message: '没有这个彩种' })
  })
}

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
  return drawsOf(JSON.parse(text).value?.list, ({ lotteryDrawNum, lotteryDrawTime, lotteryDrawResult }) => {
    const balls = String(lotteryDrawResult).match(/\d+/g) ?? []
    const [drawnumber, blue] = [balls.slice(0, 5).join(' '), balls.slice(5).join(' ')]
    return { issue: lotteryDrawNum, drawnumber, blue, opentime: lotteryDrawTime }
  })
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

function moneyText(yuan: unknown): string | undefined {
  const sum = Number(yuan)
  return sum > 0 ? `${sum.toLocaleString('en-US')} 元` : undefined
}
