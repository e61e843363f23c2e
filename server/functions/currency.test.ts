import { expect, test } from 'vitest'
import { standIn } from '../online/stand_in'
import { testServer } from '../test_server'

const page = `<gesmes:Envelope><Cube><Cube time='2025-06-30'><Cube currency='USD' rate='1.172'/>
<Cube currency='CNY' rate='8.397'/></Cube></Cube></gesmes:Envelope>`

test.each([
  [page, { code: 0, data: { base: 'EUR', date: '2025-06-30', rates: { USD: 1.172, CNY: 8.397 } } }],
  ['<html>', { code: 502, message: '暂时连不上「欧洲中央银行」，请稍后重试' }],
])('rates have their own date, and are never invented', async (text, expected) => {
  const { address } = await standIn({ '/rates.xml': text })
  const server = testServer(undefined, { CURRENCY: `${address}/rates.xml` })
  const answer = await server.call('POST', '/api/functions/call', { body: { apiKey: 'currency' } })
  expect(answer).toMatchObject(expected)
})
