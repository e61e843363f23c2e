import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const link = 'https://wwx.lanzoux.com/iAbc?p="><script>'

async function bridge(address: string | undefined, target: string) {
  const { app } = testServer(undefined, { CLOUD_DRIVE: address })
  const answer = await app.request(`/api/v1/vantor/lanzou-bridge?target=${encodeURIComponent(target)}`)
  expect(answer.headers.get('content-security-policy')).toMatch(/^sandbox (?!.*allow-same-origin)/)
  return [answer.status, await answer.text()]
}

test('the service’s page comes for share links of the cloud drive and for no others', async () => {
  const path = `/parse?key=1&target=${encodeURIComponent(link)}`
  const service = await standIn({ [path]: '<p>直链</p>' })
  const address = `${service.address}/parse?key=1`
  expect(await bridge(address, link)).toEqual([200, '<p>直链</p>'])
  for (const other of [
    '',
    'http://wwx.lanzoux.com/a',
    'https://lanzoux.com.site.test/a',
    'https://site.test/https://lanzoux.com/a',
    `${link} a`,
  ])
    expect(await bridge(address, other)).toEqual([400, expect.stringContaining('不是蓝奏云的 HTTPS 分享链接')])
  expect(service.asked).toEqual([path])
})

test('without its service a page says so and leads to the shared file', async () => {
  const [status, page] = await bridge(undefined, link)
  expect(status).toBe(503)
  expect(page).toContain('还没有设置')
  expect(page).toContain('href="https://wwx.lanzoux.com/iAbc?p=&quot;&gt;&lt;script&gt;"')
})
