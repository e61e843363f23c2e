import { mkdirSync, rmSync } from 'node:fs'
import { mkdtemp, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import { readImageSize } from '@/core/pictures/image_size'
import type { ServiceContext } from '../context'
import type { Session, Sessions } from '../gateway/sessions'
import { runJob } from '../heavy_work/run_job'
import { clientAddress } from '../requests'
import { remove } from '../safe_files'
import { isForm, receiveUpload } from '../upload'

const tooLarge = new HTTPException(413, { message: '图片过大，请压缩后重试' })
const uploadLimits = { files: 2, bytes: 16 * 1024 * 1024, tooMany: tooLarge, tooLarge }
const longestSide = 2048
const mostMilliseconds = 110_000
/** Pictures of a visitor that come or wait for their turn: the memory holds them whole. */
const mostPictures = 20

/** Stands in for a service that fills erased parts of pictures. It keeps nothing. A refusal is `{ message }`. */
export function inpaintRoutes({ dataDir }: ServiceContext, sessions: Pick<Sessions, 'of'>): Hono {
  const root = join(dataDir, 'inpaint')
  // What a killed server left there.
  rmSync(root, { recursive: true, force: true })
  mkdirSync(root, { mode: 0o700 })
  /** Whose pictures are here, by the session that sent them. */
  const busy = new Map<Session['id'], string>()
  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof FormatError) return c.json({ message: error.message }, 422)
    if (error instanceof HTTPException) return c.json({ message: error.message }, error.status)
    if (error.name === 'TimeoutError') return c.json({ message: '标记的范围太大，处理超时。请缩小范围后重试' }, 422)
    throw error
  })

  const bySession = async (c: Context, next: () => Promise<void>) => {
    const { id } = await sessions.of(c)
    const visitor = clientAddress(c)
    const own = Array.from(busy.values()).filter((other) => other === visitor)
    if (busy.has(id) || own.length >= mostPictures)
      throw new HTTPException(429, { message: '上一处还在处理，请稍后再试' })
    busy.set(id, visitor)
    await next().finally(() => busy.delete(id))
  }
  routes.post('/api/v1/inpaint', bySession, async (c) => {
    const [picture, mask] = await receivePictures(c, root)
    const filled = await runJob('inpaint', [picture, mask], {
      most: mostMilliseconds,
      owner: clientAddress(c),
      signal: c.req.raw.signal,
    })
    return c.body(filled, 200, { 'Content-Type': 'image/jpeg' })
  })
  return routes
}

/** The picture and its mask. They lie on the disk only while they arrive. */
async function receivePictures(c: Context, root: string): Promise<readonly [Uint8Array, Uint8Array]> {
  if (!isForm(c)) throw noPicture()
  const folder = await mkdtemp(join(root, 'work-'))
  try {
    const { files } = await receiveUpload(c, folder, uploadLimits)
    const pathOf = (wanted: string) => files.find(({ field }) => field === wanted)?.path
    return await Promise.all([sound(pathOf('image')), sound(pathOf('mask'))])
  } finally {
    await remove(folder)
  }
}

/** A JPEG or PNG of a size that can be worked on, as its head says before anything is decoded. */
async function sound(path: string | undefined): Promise<Uint8Array> {
  const bytes = path ? new Uint8Array(await readFile(path)) : undefined
  const size = bytes && readImageSize(bytes)
  if (!size) throw noPicture()
  if (Math.max(size.width, size.height) > longestSide) throw new FormatError(`图片边长不能超过 ${longestSide} 像素`)
  return bytes
}

function noPicture(): FormatError {
  return new FormatError('上传内容不是有效图片，请重新选择')
}
