import { afterEach, expect, test, vi } from 'vitest'
import { parse } from './live_photo_parse_api'

afterEach(() => vi.unstubAllGlobals())

async function parsed(answer: Response) {
  vi.stubGlobal('location', { origin: 'https://a.test' })
  vi.stubGlobal('fetch', async () => answer)
  return parse(' https://a.test/1 ').then(Object.fromEntries, (error) => error.message)
}

const p = (name: string) => `https://a.test/${name}`

test.each([
  [
    'clips stay with their pictures',
    {
      code: '200',
      data: JSON.stringify({
        desc: ' 海 ',
        imageAtlas: [{ url: p('1') }, { x: 1 }, p('1'), p('4')],
        streams: ['', p('b'), p('c')],
      }),
    },
    { title: '海', images: [p('1'), '', '', p('4')], stream: ['', p('b'), p('c')] },
  ],
  [
    'addresses are found anywhere in a reply of an unknown shape',
    { data: { code: 0, data: [{ a: [p('1.jpg'), p('1.jpg')], b: p('page.php') }, { c: { d: p('2.MP4') } }] } },
    { title: 'Live 图解析结果', images: [p('1.jpg')], video: p('2.MP4') },
  ],
  ['a cover alone', { data: { cover: p('1.jpg'), x: p('2.jpg') } }, { title: 'Live 图解析结果', cover: p('1.jpg') }],
  ['nothing', { data: { title: '海', link: p('page') } }, '没有解析到可用的 Live 图素材，请换个链接再试'],
  ['a reason', { code: 500, message: 'success', msg: 'no_media' }, '该作品里没有找到 Live 图素材'],
  ['a reason inside', { code: 0, data: { code: 2, reason: 'quota_exceeded' } }, '解析次数已用完，请稍后再试'],
  ['no reason', { code: 500 }, '解析失败'],
  ['no object', [], '解析服务返回异常，请稍后重试'],
])('%s', async (_what, reply, expected) => expect(await parsed(Response.json(reply))).toEqual(expected))

test.each([
  [403, '解析服务鉴权失败，请联系管理员'],
  [429, '解析次数已用完或请求过于频繁，请稍后再试'],
  [502, '解析服务暂时不可用，请稍后重试'],
])('status %i', async (status, message) => expect(await parsed(new Response('', { status }))).toBe(message))
