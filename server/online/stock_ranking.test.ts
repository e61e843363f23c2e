import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const path =
  '/api/qt/clist/get?pn=1&pz=20&po=1&np=1&fltt=2&invt=2&fid=f3&fs=m:0+t:6,m:0+t:80,m:1+t:2&fields=f12,f14,f2,f3,f4'

test.each([
  ['STOCKS', '/api/v1/tools/stock-ranking'],
  ['STOCKS_COPY', `/ext/market${path}`],
])('the ranking of %s comes as it was written, and nothing else passes for one', async (name, asked) => {
  const ranking = '{"rc":0,"data":{"total":5000,"diff":[{"f2":12.30,"f3":20.0,"f4":2.05,"f12":"300001","f14":"甲"}]}}'
  const replies: Record<string, unknown> = { [path]: { rc: 102, data: null } }
  const source = await standIn(replies)
  const ask = () => testServer(undefined, { [name]: source.address }).app.request(asked)
  expect((await ask()).status).toBe(502)
  replies[path] = ranking
  expect(await (await ask()).text()).toBe(ranking)
})
