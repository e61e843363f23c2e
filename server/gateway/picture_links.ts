import { mkdir, open } from 'node:fs/promises'
import { join } from 'node:path'
import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { visitorLimit } from '../account/try_limit'
import { answerBody } from '../answer_body'
import type { ServiceContext } from '../context'
import type { Tables } from '../database/tables'
import { foreignContent } from '../headers'
import { pictureExtension, pictureType } from '../picture_kinds'
import { clientAddress, pictureBody } from '../requests'
import { remove, writeSafely } from '../safe_files'
import { randomToken } from '../secrets'
import { isDiskFull } from '../upload'
import type { Sessions } from './sessions'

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
/** Pictures of a visitor in a day: thousands of tiny ones, from several accounts, would take everybody's room. */
const mostPictures = 200

type Picture = Pick<Tables['shared_pictures'], 'name' | 'user_id' | 'until'>

/**
 * Pictures that anyone who knows their address can see for 30 days. The files lie in a folder for each user, which several
 * servers may share; the database knows them all.
 */
export function openPictureLinks({ database, dataDir }: ServiceContext, sessions: Pick<Sessions, 'of'>) {
  const folderOf = (userId: string) => join(dataDir, 'picture_links', userId)
  const pathOf = ({ name, user_id, until }: Picture) => join(folderOf(user_id), `${until}.${name}`)
  const pictures = database.selectFrom('shared_pictures')
  const uploads = visitorLimit(database, 'shared pictures', mostPictures, 24 * hour)

  /** The file first: what a server that is killed leaves is found again. */
  const drop = async (picture: Picture) => {
    await remove(pathOf(picture))
    await database.deleteFrom('shared_pictures').where('name', '=', picture.name).execute()
  }
  const clear = async () => {
    const old = pictures.select(['name', 'user_id', 'until']).where('until', '<=', Date.now())
    for (const picture of await old.execute()) await drop(picture)
  }
  const tidy = () => clear().catch(() => {})
  void tidy()
  setInterval(tidy, hour).unref()

  const forget = (userId: string) => remove(folderOf(userId))

  const checkRoom = async (userId: string) => {
    const sum = pictures.select(({ fn }) => fn.sum<number>('size').as('size'))
    const isFull = (await sum.executeTakeFirstOrThrow()).size > room.all
    const own = await sum.where('user_id', '=', userId).executeTakeFirstOrThrow()
    if (!isFull && own.size <= room.user) return
    const whose = isFull ? '服务器存放图片的空间' : `你的 ${room.user / megabyte} MB 图片空间`
    throw new HTTPException(507, { message: `${whose}已满，较早的图片到期后才能继续上传` })
  }

  const keep = async (user_id: string, bytes: Uint8Array): Promise<Picture> => {
    const extension = pictureExtension(bytes)
    if (!extension) throw new HTTPException(422, { message: '上传内容不是有效图片，请重新选择' })
    await clear()
    const picture = { name: `${randomToken()}.${extension}`, user_id, until: Date.now() + life }
    const size = Math.max(bytes.length, leastSize)
    // Before it is written, so that several at once can't take the same room.
    await database
      .insertInto('shared_pictures')
      .values({ ...picture, size })
      .execute()
    try {
      await checkRoom(user_id)
      await mkdir(folderOf(user_id), { recursive: true, mode: 0o700 })
      if (isDiskFull(folderOf(user_id))) throw new HTTPException(507, { message: '服务器的磁盘快满了，请稍后重试' })
      await writeSafely(pathOf(picture), bytes)
    } catch (error) {
      await remove(`${pathOf(picture)}.new`)
      await drop(picture)
      throw error
    }
    // While the account is being deleted this waits. The picture may have come after its folder was removed.
    const finding = database.updateTable('shared_pictures').set({ size }).where('name', '=', picture.name)
    if ((await finding.executeTakeFirstOrThrow()).numUpdatedRows === 0n) {
      await forget(user_id)
      throw new HTTPException(401, { message: '账号已注销' })
    }
    return picture
  }

  const routes = new Hono()

  routes.post(
    '/api/v1/vantor/image-upload',
    // Strangers are refused before their picture is read.
    async (c, next) => {
      await sessions.of(c)
      await next()
    },
    pictureBody(mostBytes, '图片过大，请压缩后重试'),
    async (c) => {
      const bytes = new Uint8Array(await c.req.arrayBuffer())
      const { userId } = await sessions.of(c)
      if (!(await uploads.take(clientAddress(c))))
        throw new HTTPException(429, { message: '你的网络今天上传的图片太多，请明天再试' })
      const { name, until } = await keep(userId, bytes)
      // The page knows whether visitors come by HTTPS, a server behind a proxy doesn't.
      const url = new URL(sharedPictures + name, c.req.header('origin') ?? c.req.url).href
      return c.json({ url, expires_at: new Date(until).toISOString() })
    },
  )

  routes.get(`${sharedPictures}:name`, async (c) => {
    const name = c.req.param('name')
    const known = pictures.select(['name', 'user_id', 'until']).where('name', '=', name)
    const picture = await known.where('until', '>', Date.now()).executeTakeFirst()
    const file = picture && (await open(pathOf(picture)).catch(() => undefined))
    if (!file) return c.text('这张图片不存在，或者链接已经过期。', 404)
    const { size } = await file.stat()
    // Piece by piece: many may look at a large one at the same time, and slowly.
    return c.body(answerBody(file.createReadStream()), 200, {
      ...foreignContent,
      'Content-Type': pictureType(name) ?? '',
      'Content-Length': `${size}`,
      'Cache-Control': 'no-store',
    })
  })

  return { routes, forget }
}
