import { mkdirSync, readdirSync, statSync } from 'node:fs'
import { mkdir, readFile, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { HTTPException } from 'hono/http-exception'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import { foreignContent } from '../headers'
import { pictureExtension, pictureType } from '../picture_kinds'
import { randomToken } from '../secrets'
import { remove, writeAside } from '../store'

/** Other sites may show them too. */
export const sharedPictures = '/pictures/'
const megabyte = 1024 * 1024
const hour = 60 * 60_000
const life = 30 * 24 * hour
const mostBytes = 10 * megabyte
/** What all pictures of a user may take of the disk, and those of everybody. */
const room = { user: 200 * megabyte, all: 2048 * megabyte }
/** A tiny file takes more of the disk than it holds. */
const leastSize = 64 * 1024

interface KeptPicture {
  readonly userId: string
  readonly path: string
  readonly size: number
  readonly until: number
}

/**
 * Pictures that anyone who knows their address can see for 30 days. A user's lie in a folder of their own, and each file's
 * name says until when.
 */
export function openPictureLinks({ dataDir }: ServiceContext, sessions: Pick<Sessions, 'of'>) {
  const root = join(dataDir, 'picture_links')
  mkdirSync(root, { recursive: true, mode: 0o700 })
  const folders = readdirSync(root, { withFileTypes: true }).filter((entry) => entry.isDirectory())
  const pictures = new Map(folders.flatMap(({ name }) => picturesOf(name, join(root, name))))

  const clear = () => {
    for (const [name, { until, path }] of pictures) {
      if (until > Date.now()) continue
      pictures.delete(name)
      remove(path)
    }
  }
  clear()
  setInterval(clear, hour).unref()

  const checkRoom = (userId: string, size: number) => {
    const kept = [...pictures.values()]
    const sizeOf = (some: readonly KeptPicture[]) => some.reduce((sum, picture) => sum + picture.size, size)
    const isFull = sizeOf(kept) > room.all
    if (!isFull && sizeOf(kept.filter((picture) => picture.userId === userId)) <= room.user) return
    const whose = isFull ? '服务器存放图片的空间' : `你的 ${room.user / megabyte} MB 图片空间`
    throw new HTTPException(507, { message: `${whose}已满，较早的图片到期后才能继续上传` })
  }

  const keep = async (userId: string, bytes: Uint8Array) => {
    const extension = pictureExtension(bytes)
    if (!extension) throw new HTTPException(422, { message: '上传内容不是有效图片，请重新选择' })
    clear()
    const size = Math.max(bytes.length, leastSize)
    checkRoom(userId, size)
    const name = `${randomToken()}.${extension}`
    const until = Date.now() + life
    const folder = join(root, userId)
    const path = join(folder, `${until}.${name}`)
    // Before it is written, so that several at once can't take the same room.
    pictures.set(name, { userId, path, size, until })
    try {
      await mkdir(folder, { recursive: true })
      await writeAside(path, bytes)
    } catch (error) {
      pictures.delete(name)
      await remove(`${path}.new`)
      throw error
    }
    return { name, until }
  }

  const routes = new Hono()

  routes.post(
    '/api/v1/vantor/image-upload',
    // Strangers are refused before their picture is read.
    async (c, next) => {
      await sessions.of(c)
      await next()
    },
    bodyLimit({
      maxSize: mostBytes,
      onError: () => {
        throw new HTTPException(413, { message: '图片过大，请压缩后重试' })
      },
    }),
    async (c) => {
      const { userId } = await sessions.of(c)
      const { name, until } = await keep(userId, new Uint8Array(await c.req.arrayBuffer()))
      const url = new URL(sharedPictures + name, c.req.url).href
      return c.json({ url, expires_at: new Date(until).toISOString() })
    },
  )

  routes.get(`${sharedPictures}:name`, async (c) => {
    const name = c.req.param('name')
    const picture = pictures.get(name)
    const isThere = picture && picture.until > Date.now()
    const bytes = isThere && (await readFile(picture.path).catch(() => undefined))
    if (!bytes) return c.text('这张图片不存在，或者链接已经过期。', 404)
    const type = pictureType(name) ?? ''
    return c.body(new Uint8Array(bytes), 200, { ...foreignContent, 'Content-Type': type, 'Cache-Control': 'no-store' })
  })

  return {
    routes,
    async forget(userId: string): Promise<void> {
      for (const [name, picture] of pictures) if (picture.userId === userId) pictures.delete(name)
      await rm(join(root, userId), { recursive: true, force: true })
    },
  }
}

/** What an earlier run of the server has left, by the names in the addresses. */
function picturesOf(userId: string, folder: string): (readonly [string, KeptPicture])[] {
  return readdirSync(folder).map((file) => {
    const path = join(folder, file)
    const [until, ...name] = file.split('.')
    const size = Math.max(statSync(path).size, leastSize)
    // What was never written to its end goes at once.
    return [name.join('.'), { userId, path, size, until: pictureType(file) ? Number(until) : 0 }]
  })
}
