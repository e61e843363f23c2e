import { mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import ExifReader from 'exifreader'
import sharp from 'sharp'
import { afterEach, expect, test, vi } from 'vitest'
import { coreInNode, fileInNode } from '@/platform/media/core_in_node'
import { AndroidFfmpegRunner } from '@/platform/media/ffmpeg_runner'
import { testServer } from '../test_server'
import { openLivePhotoJobs } from './live_photo_jobs'

const path = '/api/v1/live-photo/call'
const clip = readFileSync(new URL('../../src/platform/media/second_with_sound.mp4', import.meta.url))
const picture = await sharp({ create: { width: 90, height: 120, channels: 3, background: 'red' } })
  .jpeg()
  .toBuffer()
const text = Buffer.from('no picture')

afterEach(() => vi.useRealTimers())

function livePhotoServer(dataDir?: string) {
  const { app, call, ...server } = testServer(dataDir)
  return {
    app,
    dataDir: server.dataDir,
    async create(...files: readonly Buffer[]) {
      const body = new FormData()
      for (const file of files) body.append('materials[]', new Blob([new Uint8Array(file)]), 'a.jpg')
      body.append('options', JSON.stringify({ target: 'android', tz_offset: 480 }))
      const answer = await app.request(path, { method: 'POST', body })
      return { status: answer.status, ...(await answer.json()) }
    },
    poll: (job_id: string) => call('POST', path, { body: { data: { job_id } } }),
    async outcome(id: string) {
      const poll = async () => (await this.poll(id)).data
      await expect.poll(async () => (await poll()).status).toMatch(/succeeded|failed/)
      return poll()
    },
  }
}

test.each([
  ['a picture and a clip', [picture, clip], { width: 90, height: 120, hasAudio: false }],
  ['a clip with its sound', [clip], { width: 64, height: 64, hasAudio: true }],
])('%s become a photo with a film of three seconds', async (_, files, expected) => {
  const server = livePhotoServer()
  const { status, data } = await server.create(...files)
  expect(status).toBe(202)
  const { result } = await server.outcome(data.id)
  const live = await (await server.app.request(result.android.live_url)).arrayBuffer()

  const { xmp, exif } = ExifReader.load(live, { expanded: true })
  expect(xmp?.MotionPhoto?.value).toBe('1')
  expect(exif?.OffsetTimeOriginal?.description).toBe('+08:00')
  const film = new Uint8Array(live.slice(-Number(xmp?.MicroVideoOffset?.value)))
  const reader = new AndroidFfmpegRunner(await coreInNode())
  const [inCore = ''] = reader.mount([fileInNode('film.mp4', film)])
  expect(reader.probe(inCore, 0)).toMatchObject({ durationSeconds: 3, codec: 'h264', ...expected })
  expect((await sharp(live).metadata()).format).toBe('jpeg')
})

test('a result lives for half an hour, also when the server is started anew', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'Date'], shouldAdvanceTime: true })
  const { dataDir, ...first } = livePhotoServer()
  const { id } = (await first.create(picture)).data
  const { result } = await first.outcome(id)
  mkdirSync(join(dataDir, 'live_photo', 'unfinished', 'uploads'), { recursive: true })

  const server = livePhotoServer(dataDir)
  expect(readdirSync(join(dataDir, 'live_photo'))).toEqual([id])
  expect((await server.app.request(result.android.live_url)).status).toBe(200)
  await vi.advanceTimersByTimeAsync(32 * 60_000)
  expect(await server.poll(id)).toMatchObject({ status: 410, code: 410 })
  expect((await server.app.request(result.android.live_url)).status).toBe(410)
  await expect.poll(() => readdirSync(join(dataDir, 'live_photo'))).toEqual([])
})

test('uploads on their way take nobody else’s place, and six of one visitor are the most', async () => {
  const { app } = testServer()
  const upload = (visitor: string, body: BodyInit, headers = {}) =>
    app.request(path, { method: 'POST', body, headers, duplex: 'half' } as RequestInit, {
      incoming: { socket: { remoteAddress: visitor } },
    })
  const headers = { 'Content-Type': 'multipart/form-data; boundary=x' }
  for (let count = 0; count < 30; count++) void upload(`8.8.8.${count}`, new ReadableStream(), headers)
  const body = new FormData()
  body.append('materials[]', new Blob([text]), 'a.jpg')
  expect((await upload('9.9.9.9', body)).status).toBe(202)
  for (let count = 0; count < 6; count++) void upload('7.7.7.7', new ReadableStream(), headers)
  expect((await upload('7.7.7.7', body)).status).toBe(429)
})

test('unfinished work takes only so much of the disk, which is free again when it fails or is given up', async () => {
  const server = testServer()
  const jobs = openLivePhotoJobs({ ...server, print: () => {} })
  const uploads = new Map<string, (failure?: Error) => void>()
  const upload = (owner: string, bytes: number, announced = 0) =>
    jobs.add(owner, announced, async (_, refuse) => {
      const refusal = refuse(bytes)
      if (refusal) throw refusal
      await new Promise<void>((resolve, reject) =>
        uploads.set(owner, (failure) => (failure ? reject(failure) : resolve())),
      )
      return { paths: [], time: {} }
    })
  const gigabyte = 1024 ** 3
  const [failing, leaving] = ['a', 'b', 'c', 'd', 'e'].map((owner) => upload(owner, gigabyte))
  await expect.poll(() => uploads.size).toBe(5)
  await expect(upload('a', 1)).rejects.toThrow('前面的素材还在处理，请等它们完成后重试')
  await expect(upload('f', 1)).rejects.toThrow('等待制作的素材太多，服务器暂时放不下')
  await expect(upload('f', 0, 1)).rejects.toThrow('等待制作的素材太多，服务器暂时放不下')

  uploads.get('a')?.()
  const id = (await failing) ?? ''
  await expect.poll(() => jobs.find(id).status).toBe('failed')
  uploads.get('b')?.(new Error('left'))
  await expect(leaving).rejects.toThrow('left')
  await expect.poll(() => readdirSync(join(server.dataDir, 'live_photo'))).toHaveLength(3)
  for (const owner of ['f', 'g']) void upload(owner, gigabyte)
  await expect.poll(() => uploads.size).toBe(7)
})

test('what can’t be made gets a sentence', async () => {
  const server = livePhotoServer()
  const { id } = (await server.create(picture, text)).data
  expect(await server.outcome(id)).toMatchObject({
    status: 'failed',
    error: expect.stringMatching(/^第 2 个素材不是图片或视频/),
  })
  expect(await server.create(...Array(10).fill(text))).toMatchObject({ status: 422, message: '一次最多 9 个素材' })
  expect(await server.create()).toMatchObject({ status: 422, message: '请先选择素材' })
  expect(await server.poll('x')).toMatchObject({ status: 404, code: 404 })
})
