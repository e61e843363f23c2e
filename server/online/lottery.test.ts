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
        list: [
          {
            lotteryDrawNum: '26150',
            lotteryDrawTime: '2026-12-30',
            lotteryDrawResult: '04 10 17 19 29 05 11',
            totalSaleAmount: '314,000,000',
          },
        ],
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
  expect(await draws('dlt')).toEqual([['26150', '314,000,000 元', 5, ['05', '11']]])
})

test.each<[LotteryKind, number, object, readonly unknown[]]>([
  [
    'ssq',
    1,
    { issue: '2026094', openTime: '2026-08-16', frontWinningNum: '06 13 15 17 24 25', backWinningNum: '01' },
    ['2026094', '2026-08-16', '06 13 15 17 24 25', '01'],
  ],
  [
    'dlt',
    281,
    { issue: '26092', openTime: '2026-08-15', frontWinningNum: '12 16 19 29 33', backWinningNum: '07 09' },
    ['26092', '2026-08-15', '12 16 19 29 33', '07 09'],
  ],
  [
    'kl8',
    6,
    { issue: '2026168', openTime: '2026-06-27', frontWinningNum: '02 06 08 09 20', backWinningNum: '' },
    ['2026168', '2026-06-27', '02 06 08 09 20', ''],
  ],
])('while the own site of %s refuses, another one tells the draws', async (type, number, draw, shown) => {
  const refusing = await standIn({})
  const path = `/port/client_json.php?transactionType=10001001&lotteryId=${number}&issueCount=30&type=0&pageNum=1&pageSize=30`
  const copy = await standIn({ [path]: { resCode: '000000', data: [draw] } })
  const { app } = testServer(undefined, {
    WELFARE_LOTTERY: refusing.address,
    SPORTS_LOTTERY: refusing.address,
    LOTTERY_COPY: copy.address,
  })
  const [read] = parseLottery(await (await app.request(`/api/v1/vantor/lottery?type=${type}`)).text(), type)
  expect([read?.issue, read?.openTime, read?.reds.join(' '), read?.blues.join(' ')]).toEqual(shown)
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
