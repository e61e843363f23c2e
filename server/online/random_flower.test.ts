import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

test('flowers are drawn from all pages of the source, and from the first while it is away', async () => {
  const pageOf = (page: number) =>
    `/v1/images/?q=flower&license=cc0%2Cpdm&source=stocksnap%2Crawpixel&mature=false&page_size=20&page=${page}`
  const source = await standIn({
    [pageOf(1)]: { results: [{ url: 'https://a.test/1.jpg' }, { url: 'http://a.test/plain.jpg' }, { id: 7 }] },
    [pageOf(2)]: { results: [{ url: 'https://a.test/2.jpg' }] },
    [pageOf(3)]: { results: [] },
  })
  const { app } = testServer(undefined, { PICTURES: source.address })
  const draw = async () => (await app.request('/api/v1/tools/random-flower')).json()
  expect(await draw()).toEqual({ code: 200, echo: 'https://a.test/1.jpg' })
  expect(await draw()).toEqual({ code: 200, echo: 'https://a.test/2.jpg' })
  expect(await draw()).toEqual({ code: 200, echo: 'https://a.test/1.jpg' })
  source.stop()
  expect(await draw()).toEqual({ code: 200, echo: 'https://a.test/1.jpg' })
})
