import type { ServerResponse } from 'node:http'
import { gzipSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

const send =
  (type: string, body: string | Buffer = '', status = 200, headers = {}) =>
  (response: ServerResponse) =>
    void response.writeHead(status, { 'content-type': type, ...headers }).end(body)

const post = `<!doctype html><title>无关</title><script>'<meta property="og:image" content="/no.jpg">'</script>
<meta property="og:title" content="海边 > 日落 &amp; 灯塔"><meta name=og:image content=/1.jpg>
<meta property="og:image:secure_url" content="https://cdn.test/1.jpg"><meta property="og:image" content="2.png">
<meta property="og:image" content="/a/2.png"><meta content="javascript:1" property="og:image">
<meta property="og:video" content="https://cdn.test/player"><meta property="og:video:type" content="text/html">
<meta property="og:video:url" content="https://cdn.test/clip.mp4">`

async function parse(path: string) {
  const site = await standIn({
    '/a/post': send('text/html; charset=utf-8', post),
    '/short': send('text/html', '', 302, { location: '/a/post' }),
    '/film': send('text/html', '', 302, { location: Buffer.from('/films/海.mov').toString('latin1') }),
    '/packed': send('text/html', gzipSync(post), 200, { 'content-encoding': 'gzip' }),
    '/home': send('text/html', '', 302, { location: 'http://0.0.0.0:8080/secret' }),
    '/plain': send('text/html', '<title>无</title>'),
    '/trap': send(`text/html; charset${' '.repeat(9000)};`, post.replaceAll('og:', '')),
    '/films/%E6%B5%B7.mov': send('video/quicktime', 'film'),
    '/stored/a.jpg': send('application/octet-stream', 'picture'),
    '/drawing.svg': send('image/svg+xml', '<svg/>'),
  })
  const { app, call } = testServer(undefined, {}, (address) => address === '127.0.0.1')
  const link = `${site.address}${path}`
  const video = await app.request(`/api/v1/vantor/vantor-function?kind=video&url=${encodeURIComponent(link)}`)
  const live = await call('POST', '/api/functions/call', { body: { apiKey: 'live-photo-link', data: { url: link } } })
  return { address: site.address, video: (await video.json()).data, live }
}

test('a page gives what it publishes for previews, also behind a short link with words right after it', async () => {
  const { address, video, live } = await parse('/short，复制本条信息，打开看看')
  const data = {
    title: '海边 > 日落 & 灯塔',
    images: ['https://cdn.test/1.jpg', `${address}/a/2.png`],
    video: 'https://cdn.test/clip.mp4',
  }
  expect(video).toEqual({ code: 200, data })
  expect(live).toMatchObject({ code: 0, data })
})

test('a page that comes packed although nobody asked for it is read as well', async () => {
  expect((await parse('/packed')).video.data.video).toBe('https://cdn.test/clip.mp4')
})

test('a link to a clip gives the clip', async () => {
  const { address, video } = await parse('/film')
  expect(video).toEqual({ code: 200, data: { title: '海', video: `${address}/films/%E6%B5%B7.mov` } })
})

test('a picture that its store calls a stream of bytes is known by its address', async () => {
  const { address, video } = await parse('/stored/a.jpg')
  expect(video).toEqual({ code: 200, data: { title: 'a', images: [`${address}/stored/a.jpg`] } })
})

test.each([
  ['/home', 403, '不能访问本机或内网地址'],
  ['/plain', 404, '这个页面没有公开的视频或图片地址'],
  ['/trap', 404, '这个页面没有公开的视频或图片地址'],
  ['/drawing.svg', 404, '这个页面没有公开的视频或图片地址'],
  ['/gone', 502, '网站返回 404'],
])('%s says why it gives nothing', async (path, code, message) => {
  const { video, live } = await parse(path)
  expect(video).toEqual({ code, msg: message })
  expect(live).toMatchObject({ code, message })
})

test('the operator’s service answers unchanged, and its refusal keeps its status', async () => {
  const service = await standIn({
    '/parse?key=1&kind=video&url=https%3A%2F%2Fa.test%2F1': '{"data": "{}", "n": 1.0}',
    '/parse?key=1&kind=video&url=https%3A%2F%2Fa.test%2F2': send('text/plain', '', 429),
  })
  const { app } = testServer(undefined, { VIDEO_PARSE: `${service.address}/parse?key=1` })
  const ask = (link: string) => app.request(`/api/v1/vantor/vantor-function?kind=video&url=${link}`)
  expect(await (await ask('https://a.test/1')).text()).toBe('{"data": "{}", "n": 1.0}')
  expect((await ask('https://a.test/2')).status).toBe(429)
})
