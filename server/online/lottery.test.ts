import type { ServerResponse } from 'node:http'
import { expect, test } from 'vitest'
import { type LotteryKind, parseLottery } from '@/domain/services/feeds/query_replies'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const welfare = '/cwl_admin/front/cwlkj/search/kjxx/findDrawNotice?name='
const sports = '/gateway/lottery/getHistoryPageListV1.qry?gameNo=85&provinceId=0&pageSize=30&isVerify=1&pageNo=1'

test('the draws of three lotteries, the newest first', async () => {
  const draw = { code: '2026150', date: '2026-12-29(二)', red: '01,02,03,04,05,06', blue: '16', sales: '384234234' }
  const twenty = Array.from({ length: 20 }, (_, index) => String(index + 1).padStart(2, '0')).join(',')
  const source = await standIn({
    [`${welfare}ssq&issueCount=30`]: { result: [draw, { ...draw, code: '2026151', sales: null }] },
    [`${welfare}kl8&issueCount=30`]: { result: [{ ...draw, red: twenty, blue: '' }] },
    [sports]: {
      value: {
        list: [{ lotteryDrawNum: '26150', lotteryDrawTime: '2026-12-30', lotteryDrawResult: '04 10 17 19 29 05 11' }],
      },
    },
  })
  const { app } = testServer(undefined, { WELFARE_LOTTERY: source.address, SPORTS_LOTTERY: source.address })
  const draws = async (type: LotteryKind) => {
    const answer = await app.request(`/api/v1/vantor/lottery?type=${type}`)
    return parseLottery(await answer.text(), type).map(({ issue, saleMoney, reds, blues }) => [
      issue,
      saleMoney,
      reds.length,
      blues,
    ])
  }
  expect(await draws('ssq')).toEqual([
    ['2026151', '-', 6, ['16']],
    ['2026150', '384,234,234 元', 6, ['16']],
  ])
  expect(await draws('kl8')).toEqual([['2026150', '384,234,234 元', 20, []]])
  expect(await draws('dlt')).toEqual([['26150', '-', 5, ['05', '11']]])
})

test('a source that wants its own cookie gets it back', async () => {
  const seen: unknown[] = []
  const answer = (response: ServerResponse) => {
    seen.push(response.req.headers.cookie)
    if (!response.req.headers.cookie) return response.writeHead(403, { 'set-cookie': 'id=7; path=/' }).end()
    return response.end(JSON.stringify({ result: [{ code: '1', red: '01,02', blue: '' }] }))
  }
  const source = await standIn({ [`${welfare}kl8&issueCount=30`]: answer })
  const { app } = testServer(undefined, { WELFARE_LOTTERY: source.address })
  expect((await app.request('/api/v1/vantor/lottery?type=kl8')).status).toBe(200)
  expect(seen).toEqual([undefined, 'id=7'])
})
