import { mkdirSync } from 'node:fs'
import { readFile, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import type { ServiceContext } from '../context'
import { pictureExtension, pictureType } from '../picture_kinds'
import { randomToken } from '../secrets'
import { writeAside } from '../store'
import { AccountError } from './account_error'

const root = '/api/exs.oss'
const uploadLife = 10 * 60_000
const mostBytes = 5 * 1024 * 1024

interface Upload {
  readonly userId: string
  picture?: { readonly bytes: Uint8Array; readonly extension: string }
}

/** Avatar pictures. An upload waits in memory until its user takes it as the avatar; only then is it a file. */
export function openAvatars({ dataDir }: ServiceContext) {
  const folder = join(dataDir, 'avatars')
  mkdirSync(folder, { recursive: true })
  const uploads = new Map<string, Upload>()

  const routes = new Hono()
  routes.put(
    `${root}/uploads/:id`,
    bodyLimit({ maxSize: mostBytes, onError: (c) => c.text('图片不能超过 5 MB', 413) }),
    async (c) => {
      const upload = uploads.get(c.req.param('id'))
      if (!upload) return c.text('上传地址已失效', 404)
      const bytes = new Uint8Array(await c.req.arrayBuffer())
      const extension = pictureExtension(bytes)
      if (!extension) return c.text('只能上传图片', 415)
      upload.picture = { bytes, extension }
      return c.body(null, 204)
    },
  )
  routes.get(`${root}/avatars/:name{[\\w-]+\\.[a-z]+}`, async (c) => {
    const name = c.req.param('name')
    const type = pictureType(name)
    const bytes = type && (await readFile(join(folder, name)).catch(() => undefined))
    if (!bytes) return c.notFound()
    return c.body(new Uint8Array(bytes), 200, {
      'Content-Type': type,
      'Cache-Control': 'private, max-age=31536000, immutable',
    })
  })

  return {
    routes,

    /** An address that takes one picture of this user. The address itself is the permission. */
    createUpload(userId: string): string {
      for (const [id, upload] of uploads) if (upload.userId === userId) uploads.delete(id)
      const id = randomToken()
      uploads.set(id, { userId })
      setTimeout(() => uploads.delete(id), uploadLife).unref()
      return `${root}/uploads/${id}`
    },

    /** Keeps an uploaded picture and gives the address that shows it. */
    async keep(userId: string, uploadUrl: string): Promise<string> {
      const id = uploadUrl.slice(uploadUrl.lastIndexOf('/') + 1)
      const upload = uploads.get(id)
      if (upload?.userId !== userId || !upload.picture) throw new AccountError('头像图片已失效，请重新上传')
      uploads.delete(id)
      const name = `${randomToken()}.${upload.picture.extension}`
      await writeAside(join(folder, name), upload.picture.bytes)
      return `${root}/avatars/${name}`
    },

    async remove(url: string | undefined): Promise<void> {
      if (url) await rm(join(folder, url.slice(url.lastIndexOf('/') + 1)), { force: true })
    },
  }
}
