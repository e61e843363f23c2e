import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const days = Array.from({ length: 130 }, (_, day) => new Date(Date.UTC(2026, 0, 1 + day)).toISOString().slice(0, 10))

test.each([
  [
    'GOLD',
    '/graph/Dailyhq',
    { time: [...days.map((day) => [day, 800, 810.5, 799, 812]), ['2026-05-11', 0, 0, 0, 0]] },
    '/api/v1/tools/gold-kline?days=',
  ],
  [
    'GOLD_COPY',
    '/api/qt/stock/kline/get?secid=118.AU9999&fields1=f1%2Cf2%2Cf3%2Cf4%2Cf5%2Cf6&fields2=f51%2Cf52%2Cf53%2Cf54%2Cf55%2Cf56&klt=101&fqt=1&end=20500000&lmt=120',
    { rc: 0, data: { code: 'AU9999', klines: days.slice(-120).map((day) => `${day},800,810.5,812,799,`) } },
    '/ext/market/api/qt/stock/kline/get?secid=118.AU9999&lmt=',
  ],
])('%s tells the prices of the last days, also after it has gone', async (name, path, reply, asked) => {
  const source = await standIn({ [path]: reply })
  const server = testServer(undefined, { [name]: source.address })
  const { data } = await server.call('GET', `${asked}30`)
  expect([data.klines.length, data.klines[0], data.klines[29]]).toEqual([
    30,
    '2026-04-11,800,810.5,812,799,',
    '2026-05-10,800,810.5,812,799,',
  ])
  source.stop()
  const restarted = testServer(server.dataDir, { [name]: source.address })
  expect((await restarted.call('GET', `${asked}120`)).data.klines).toHaveLength(120)
})

test.each([[{ time: [] }], [{ time: [['2026-01-01', null, null, null, null]] }], ['<html>']])(
  'what is no series is refused: %j',
  async (reply) => {
    const source = await standIn({ '/graph/Dailyhq': reply })
    const { status } = await testServer(undefined, { GOLD: source.address }).call('GET', '/api/v1/tools/gold-kline')
    expect(status).toBe(502)
  },
)
