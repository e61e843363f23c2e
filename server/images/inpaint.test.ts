import sharp from 'sharp'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'

const flat = (width: number, height: number, colour: string) =>
  sharp({ create: { width, height, channels: 3, background: colour } }).png()

async function signedIn() {
  const server = testServer()
  const { access_token } = await server.register('a')
  const { access_token: token } = await server.connect(access_token)
  const send = async (image: Uint8Array<ArrayBuffer>, mask: Uint8Array<ArrayBuffer>, headers = {}) => {
    const body = new FormData()
    body.append('image', new Blob([image]), 'image')
    body.append('mask', new Blob([mask]), 'mask')
    const options = { method: 'POST', body, headers: { Authorization: `Bearer ${token}`, ...headers } }
    return server.app.request('/api/v1/inpaint', options)
  }
  return send
}

test('a marked spot is filled from what is around it; what is no picture of the right size gets its sentence', async () => {
  const send = await signedIn()
  const spot = await flat(20, 20, 'white').toBuffer()
  const at = { input: spot, left: 50, top: 40 }
  const picture = new Uint8Array(await flat(120, 100, '#3060a0').composite([at]).toBuffer())
  const mask = new Uint8Array(await flat(120, 100, 'black').composite([at]).toBuffer())

  const answer = await send(picture, mask)
  expect(answer.status).toBe(200)
  const { data, info } = await sharp(await answer.arrayBuffer())
    .raw()
    .toBuffer({ resolveWithObject: true })
  expect([info.width, info.height]).toEqual([120, 100])
  const middle = 3 * (50 * 120 + 60)
  for (const [channel, value] of [0x30, 0x60, 0xa0].entries()) {
    expect(Math.abs((data[middle + channel] ?? 0) - value)).toBeLessThan(4)
  }

  const wide = new Uint8Array(await flat(2049, 1, 'red').toBuffer())
  const cases = [
    [await send(picture, mask, { Authorization: 'Bearer x' }), 401, '登录状态已过期，请重新登录'],
    [await send(wide, wide), 422, '图片边长不能超过 2048 像素'],
    [await send(new TextEncoder().encode('<svg/>'), mask), 422, '上传内容不是有效图片，请重新选择'],
    [await send(picture.slice(0, 60), mask), 422, '上传内容不是有效图片，请重新选择'],
  ] as const
  for (const [answer, status, message] of cases) {
    expect([answer.status, await answer.json()]).toEqual([status, { message }])
  }
})

test('a session has one spot filled at a time', async () => {
  const send = await signedIn()
  const picture = new Uint8Array(await flat(1000, 1000, 'red').toBuffer())
  const answers = await Promise.all([send(picture, picture), send(picture, picture)])
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 429])
})

test('somebody with many sessions doesn’t fill the memory with pictures that wait', async () => {
  const { app, connect, register } = testServer()
  const { access_token } = await register('a')
  const begin = async (device: string) => {
    const { access_token: token } = await connect(access_token, device)
    const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'multipart/form-data; boundary=x' }
    const endless = { method: 'POST', headers, body: new ReadableStream(), duplex: 'half' } as RequestInit
    return (await app.request('/api/v1/inpaint', endless)).status
  }
  expect(await Promise.race(Array.from({ length: 21 }, (_, at) => begin(`${at}`)))).toBe(429)
})
