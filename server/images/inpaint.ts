import { type Context, Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import { readImageSize } from '@/core/pictures/image_size'
import type { Session, Sessions } from '../gateway/sessions'
import { clientAddress } from '../requests'
import { work } from '../work'

const mostBytes = 16 * 1024 * 1024
const longestSide = 2048
const mostMilliseconds = 110_000

/** Stands in for a service that fills erased parts of pictures. It keeps nothing. A refusal is `{ message }`. */
export function inpaintRoutes(sessions: Pick<Sessions, 'of'>): Hono {
  const busy = new Set<Session['id']>()
  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof FormatError) return c.json({ message: error.message }, 422)
    if (error instanceof HTTPException) return c.json({ message: error.message }, error.status)
    throw error
  })

  const bySession = async (c: Context, next: () => Promise<void>) => {
    const { id } = await sessions.of(c)
    if (busy.has(id)) throw new HTTPException(429, { message: '上一处还在处理，请稍后再试' })
    busy.add(id)
    await next().finally(() => busy.delete(id))
  }
  const limit = bodyLimit({
    maxSize: mostBytes,
    onError: () => {
      throw new HTTPException(413, { message: '图片过大，请压缩后重试' })
    },
  })
  routes.post('/api/v1/inpaint', bySession, limit, async (c) => {
    const form = await c.req.parseBody()
    const [picture, mask] = await Promise.all([fileOf(form.image), fileOf(form.mask)])
    const filled = await work('inpaint', [picture, mask], {
      most: mostMilliseconds,
      owner: clientAddress(c),
      signal: c.req.raw.signal,
    })
    return c.body(filled, 200, { 'Content-Type': 'image/jpeg' })
  })
  return routes
}

/** A JPEG or PNG of a size that can be worked on, as its head says before anything is decoded. */
async function fileOf(given: unknown): Promise<Uint8Array> {
  const bytes = given instanceof File ? new Uint8Array(await given.arrayBuffer()) : undefined
  const size = bytes && readImageSize(bytes)
  if (!size) throw new FormatError('上传内容不是有效图片，请重新选择')
  if (Math.max(size.width, size.height) > longestSide) throw new FormatError(`图片边长不能超过 ${longestSide} 像素`)
  return bytes
}
