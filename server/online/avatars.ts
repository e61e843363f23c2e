import type { Style } from '@dicebear/core'
import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import sharp from 'sharp'

const styles = {
  adventurer: '冒险伙伴',
  toonHead: '卡通人物',
  avataaars: '扁平人物',
  micah: '潮流插画',
  openPeeps: '手绘同学',
  notionists: '黑白速写',
  lorelei: '文艺线条',
  personas: '职场形象',
  bigSmile: '开怀大笑',
  bigEars: '大耳朵',
  miniavs: '简约小人',
  dylan: '圆脸娃娃',
  croodles: '随手涂鸦',
  pixelArt: '像素人物',
  bottts: '机器人',
  funEmoji: '趣味表情',
  thumbs: '拇指精灵',
  shapes: '几何图形',
} as const

type StyleName = keyof typeof styles

const pageSize = 30
const backgroundColor = ['b6e3f4', 'c0aede', 'd1d4f9', 'd5f0d0', 'ffd5dc', 'ffdfbf']

/** Avatars without end, drawn here: an address such as "micah/12" always gives the same picture. */
export function avatars(): Hono {
  const routes = new Hono()

  routes.get('/api/v1/vantor/avatar-categories', async (c) => {
    const drawn = await import('@dicebear/collection')
    const category = (Object.keys(styles) as StyleName[]).map((id) => ({
      _id: id,
      name: styles[id],
      img: `${id}/1`,
      author: authorOf(drawn[id]),
    }))
    return c.json({ res: { category } })
  })

  routes.get('/api/v1/vantor/avatars', (c) => {
    const { cid = '', skip = '0' } = c.req.query()
    if (!isStyle(cid) || !/^\d{1,6}$/.test(skip)) throw new HTTPException(404, { message: '没有这一类头像' })
    const numbers = Array.from({ length: pageSize }, (_, index) => Number(skip) + index + 1)
    return c.json({ res: { avatar: numbers.map((seed) => ({ id: `${cid}-${seed}`, thumb: `${cid}/${seed}` })) } })
  })

  routes.get('/api/v1/vantor/avatar-image', async (c) => {
    const [, style = '', seed = ''] = /^(\w+)\/(\d{1,7})$/.exec(c.req.query('url') ?? '') ?? []
    if (!isStyle(style)) throw new HTTPException(404, { message: '没有这张头像' })
    const [{ createAvatar }, drawn] = await Promise.all([import('@dicebear/core'), import('@dicebear/collection')])
    const drawing = createAvatar<object>(drawn[style], { seed, size: 512, backgroundColor }).toString()
    const picture = await sharp(Buffer.from(drawing)).png().toBuffer()
    return c.body(new Uint8Array(picture), 200, {
      'Content-Type': 'image/png',
      'Cache-Control': 'private, max-age=31536000, immutable',
    })
  })

  return routes
}

function isStyle(name: string): name is StyleName {
  return Object.hasOwn(styles, name)
}

/** The licences ask for it. */
function authorOf({ meta }: Style<object>): string {
  const licence = meta?.license?.name?.replace(/^Free for .*/, '可自由使用')
  return [meta?.creator, licence].filter(Boolean).join('，')
}
