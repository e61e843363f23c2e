import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { visitorLimit } from '../account/try_limit'
import { testServer } from '../test_server'

const disk = vi.hoisted(() => ({ free: 1e12, beforeFolder: async (): Promise<unknown> => undefined }))
vi.mock('node:fs', async (load) => ({
  ...(await load<typeof import('node:fs')>()),
  statfsSync: () => ({ bavail: disk.free, bsize: 1 }),
}))
vi.mock('node:fs/promises', async (load) => {
  const real = await load<typeof import('node:fs/promises')>()
  return {
    ...real,
    mkdir: (path: string, options: object) => disk.beforeFolder().then(() => real.mkdir(path, options)),
  }
})

afterEach(() => void vi.useRealTimers())

const megabyte = 1024 * 1024
const png = (size = 100) => {
  const bytes = new Uint8Array(size)
  bytes.set(Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'))
  return bytes
}

function uploader(dataDir?: string) {
  const server = testServer(dataDir)
  return {
    ...server,
    tokenOf: async (login: string): Promise<string> => (await server.connect(login)).access_token,
    async upload(token: string, body: Uint8Array<ArrayBuffer>) {
      const headers = { Authorization: `Bearer ${token}` }
      const answer = await server.app.request('/api/v1/vantor/image-upload', { method: 'POST', headers, body })
      return { status: answer.status, ...(await answer.json()) }
    },
  }
}

test('an uploaded picture is seen under its address for 30 days, also by a server that starts in between', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2026-11-01T12:00:00Z') })
  const { app, dataDir, upload, tokenOf, register } = uploader()
  const { url, expires_at } = await upload(await tokenOf((await register('甲')).access_token), png())
  expect(expires_at).toBe('2026-12-01T12:00:00.000Z')
  expect(url).toMatch(/^http:\/\/localhost\/pictures\/[\w-]{43}\.png$/)

  vi.setSystemTime('2026-12-01T11:59:00Z')
  for (const server of [app, testServer(dataDir).app]) {
    const answer = await server.request(url, {
      headers: { 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'no-cors' },
    })
    expect(new Uint8Array(await answer.arrayBuffer())).toEqual(png())
    expect(answer.headers.get('content-type')).toBe('image/png')
    expect(answer.headers.get('x-content-type-options')).toBe('nosniff')
    expect(answer.headers.get('content-security-policy')).toBe("default-src 'none'; sandbox")
  }
  vi.setSystemTime('2026-12-01T12:00:00Z')
  expect((await app.request(url)).status).toBe(404)
  expect((await testServer(dataDir).app.request(url)).status).toBe(404)
  const filesLeft = () =>
    readdirSync(join(dataDir, 'picture_links'), { recursive: true }).filter((name) => /png/.test(`${name}`))
  await vi.waitFor(() => expect(filesLeft()).toEqual([]))
})

test('only pictures of up to 10 MB are taken, and only from users', async () => {
  const { upload, tokenOf, register } = uploader()
  const token = await tokenOf((await register('甲')).access_token)
  const refusal = { status: 422, detail: '上传内容不是有效图片，请重新选择' }
  for (const text of [
    '<script>alert(1)</script>',
    '<svg xmlns="http://www.w3.org/2000/svg"/>',
    'BMW 汽车销售合同，甲方和乙方',
    '',
  ])
    expect(await upload(token, new TextEncoder().encode(text))).toEqual(refusal)
  expect((await upload(token, png(10 * megabyte))).status).toBe(200)
  expect(await upload(token, png(10 * megabyte + 1))).toEqual({ status: 413, detail: '图片过大，请压缩后重试' })
  expect((await upload('', png())).status).toBe(401)
})

test('the pictures of a user and those of all have limited room; a user’s go with the account', async () => {
  const first = uploader()
  const { access_token } = await first.register('甲')
  const token = await first.tokenOf(access_token)
  const { url } = await first.upload(token, png())
  const folder = join(first.dataDir, 'picture_links')
  const [userId = ''] = readdirSync(folder)

  const stranger = (await first.register('乙')).id
  const leave = (user_id: string, megabytes: number) =>
    first.database
      .insertInto('shared_pictures')
      .values({ name: user_id, user_id, size: megabytes * megabyte, until: Date.now() + 1e9 })
      .execute()
  const uploadAnew = async () => uploader(first.dataDir).upload(token, png(megabyte))
  await leave(userId, 198)
  expect((await uploadAnew()).status).toBe(200)
  expect(await uploadAnew()).toEqual({ status: 507, detail: '你的 200 MB 图片空间已满，较早的图片到期后才能继续上传' })
  await leave(stranger, 1900)
  expect(await uploadAnew()).toEqual({ status: 507, detail: '服务器存放图片的空间已满，较早的图片到期后才能继续上传' })

  await first.account('user/destory', { password: '一二三四五六' }, access_token)
  expect(readdirSync(folder)).toEqual([])
  expect((await first.app.request(url)).status).toBe(404)
})

test('from where two hundred pictures have come today no more are taken, whoever sends them', async () => {
  const { database, register, tokenOf, upload } = uploader()
  const token = await tokenOf((await register('甲')).access_token)
  const uploads = visitorLimit(database, 'shared pictures', 200, 24 * 60 * 60_000)
  for (let count = 0; count < 199; count++) await uploads.take('local')
  expect((await upload(token, png())).status).toBe(200)
  expect(await upload(token, png())).toEqual({ status: 429, detail: '你的网络今天上传的图片太多，请明天再试' })
})

test('a disk that is nearly full takes neither pictures nor avatars, and what is there stays', async () => {
  const { account, app, register, tokenOf, upload } = uploader()
  const { access_token } = await register('甲')
  const token = await tokenOf(access_token)
  const { url } = await upload(token, png())
  const { upload_url } = (await account('exs.oss/create_upload_url', {}, access_token)).data
  disk.free = 1e6
  expect((await upload(token, png())).status).toBe(507)
  expect((await app.request(upload_url, { method: 'PUT', body: png() })).status).toBe(507)
  expect(new Uint8Array(await (await app.request(url)).arrayBuffer())).toEqual(png())
  disk.free = 1e12
})

test('a picture that comes while its account is deleted leaves nothing behind', async () => {
  const { account, dataDir, register, tokenOf, upload } = uploader()
  const { access_token } = await register('甲')
  const token = await tokenOf(access_token)
  disk.beforeFolder = () => account('user/destory', { password: '一二三四五六' }, access_token)
  expect((await upload(token, png())).status).toBe(401)
  expect(readdirSync(join(dataDir, 'picture_links'))).toEqual([])
})
