import { Hono } from 'hono'
import type { ExpressionBuilder } from 'kysely'
import type { ServiceContext } from '../context'
import type { Tables } from '../database/tables'
import { pictureExtension, pictureType } from '../picture_kinds'
import { pictureBody } from '../requests'
import { randomToken, tokenDigest } from '../secrets'
import { isDiskFull } from '../upload'
import { AccountError } from './account_error'

const root = '/api/exs.oss'
const uploadLife = 10 * 60_000
/** The app sends 512 by 512 pixels. */
const mostBytes = 1024 * 1024

/** Avatar pictures. An upload waits, under the digest of its address, until its user takes it as the avatar. */
export function openAvatars({ database, dataDir }: ServiceContext) {
  const uploads = (address: string) => {
    const name = tokenDigest(address.slice(address.lastIndexOf('/') + 1))
    return (is: ExpressionBuilder<Tables, 'avatars'>) => is.and([is('name', '=', name), is('until', '>', Date.now())])
  }

  const routes = new Hono()
  routes.put(
    `${root}/uploads/:id`,
    // Strangers are refused before their picture is read.
    async (c, next) => {
      const waiting = database.selectFrom('avatars').select('name').where(uploads(c.req.path))
      if (!(await waiting.executeTakeFirst())) return c.text('上传地址已失效', 404)
      if (isDiskFull(dataDir)) return c.text('服务器的磁盘快满了，请稍后重试', 507)
      return next()
    },
    pictureBody(mostBytes, '图片不能超过 1 MB'),
    async (c) => {
      const bytes = new Uint8Array(await c.req.arrayBuffer())
      const extension = pictureExtension(bytes)
      if (!extension) return c.text('只能上传图片', 415)
      await database.updateTable('avatars').set({ bytes, extension }).where(uploads(c.req.path)).execute()
      return c.body(null, 204)
    },
  )
  routes.get(`${root}/avatars/:name{[\\w-]+\\.[a-z]+}`, async (c) => {
    const name = c.req.param('name')
    const type = pictureType(name)
    const found = await database.selectFrom('avatars').select('bytes').where('name', '=', name).executeTakeFirst()
    if (!type || !found?.bytes) return c.notFound()
    return c.body(new Uint8Array(found.bytes), 200, {
      'Content-Type': type,
      'Cache-Control': 'private, max-age=31536000, immutable',
    })
  })

  return {
    routes,

    /** An address that takes one picture of this user. The address itself is the permission. */
    async createUpload(userId: string): Promise<string> {
      await database
        .deleteFrom('avatars')
        .where((is) =>
          is.or([is('until', '<=', Date.now()), is.and([is('user_id', '=', userId), is('until', '>', 0)])]),
        )
        .execute()
      const id = randomToken()
      const upload = { name: tokenDigest(id), user_id: userId, until: Date.now() + uploadLife }
      await database.insertInto('avatars').values(upload).execute()
      return `${root}/uploads/${id}`
    },

    /** Keeps an uploaded picture and gives the address that shows it. */
    async keep(userId: string, uploadUrl: string): Promise<string> {
      const upload = uploads(uploadUrl)
      const found = await database
        .selectFrom('avatars')
        .select(['user_id', 'extension'])
        .where(upload)
        .executeTakeFirst()
      if (found?.user_id !== userId || !found.extension) throw new AccountError('头像图片已失效，请重新上传')
      const name = `${randomToken()}.${found.extension}`
      await database.updateTable('avatars').set({ name, until: null }).where(upload).execute()
      return `${root}/avatars/${name}`
    },

    /** Removes all that a user had before. */
    async removeFormer(userId: string, url: string): Promise<void> {
      const kept = database.deleteFrom('avatars').where('user_id', '=', userId).where('until', 'is', null)
      await kept.where('name', '!=', url.slice(url.lastIndexOf('/') + 1)).execute()
    },
  }
}
