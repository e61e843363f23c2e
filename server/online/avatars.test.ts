import sharp from 'sharp'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'

test('every style draws pictures of its own, the same each time', async () => {
  const { app, call } = testServer()
  const { res } = await call('GET', '/api/v1/vantor/avatar-categories')
  const draw = async (url: string) => {
    const picture = await app.request(`/api/v1/vantor/avatar-image?url=${encodeURIComponent(url)}`)
    return Buffer.from(await picture.arrayBuffer())
  }
  const drawn = new Set<string>()
  for (const { _id, img, author } of res.category) {
    const { res: page } = await call('GET', `/api/v1/vantor/avatars?cid=${_id}&skip=30`)
    expect([page.avatar.length, page.avatar[0]]).toEqual([30, { id: `${_id}-31`, thumb: `${_id}/31` }])
    const [cover, again, other] = await Promise.all([img, img, page.avatar[0].thumb].map(draw))
    expect(again).toEqual(cover)
    expect(await sharp(cover).metadata()).toMatchObject({ format: 'png', width: 512, height: 512 })
    for (const picture of [cover, other]) drawn.add(String(picture?.toString('base64')))
    expect(author).toMatch(/，(CC0 1.0|CC BY 4.0|可自由使用)$/)
  }
  expect(drawn.size).toBe(2 * res.category.length)
})

test.each(['avatars?cid=constructor', 'avatars?cid=micah&skip=-1', 'avatar-image?url=micah/x'])(
  'refuses %s',
  async (path) => {
    expect(await testServer().call('GET', `/api/v1/vantor/${path}`)).toMatchObject({ status: 404 })
  },
)
