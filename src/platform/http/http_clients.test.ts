import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, describe, expect, test, vi } from 'vitest'
import * as NetworkRequestClient from './network_request_client'
import { NetworkRequestInput } from './network_request_input'
import * as RemoteBinaryPost from './remote_binary_post'
import * as RemoteBytesClient from './remote_bytes_client'
import * as RemoteTextClient from './remote_text_client'

let server = createServer()
afterEach(() => {
  server.close()
  server.closeAllConnections()
})

async function serve(answer: RequestListener): Promise<string> {
  server = createServer(answer)
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
}

describe('RemoteTextClient', () => {
  test.each([
    ['gives the third answer after two failures', [500, 500, 200], '3'],
    ['fails with the last status', [500, 404, 403], '服务返回 403'],
  ])('%s', async (_what, statuses, expected) => {
    let count = 0
    const address = await serve((_request, response) => {
      response.writeHead(statuses[count++] ?? 599).end(String(count))
    })
    expect(await RemoteTextClient.get(address).catch((error) => error.message)).toBe(expected)
    expect(count).toBe(3)
  })

  test('says why a service refuses, and whom it has asked', async () => {
    const source = { name: '中央气象台', at: 1, kept: true }
    const address = await serve(({ url }, response) => {
      response.writeHead(url === '/' ? 200 : 503, { 'answer-source': encodeURIComponent(JSON.stringify(source)) })
      response.end('{"detail":"还没有设置"}')
    })
    expect((await RemoteTextClient.getWithSource(address)).source).toEqual(source)
    await expect(RemoteTextClient.get(`${address}x`)).rejects.toThrow(/^还没有设置$/)
  })

  test('refuses bytes that are not UTF-8', async () => {
    const address = await serve((_request, response) => void response.end(Buffer.from([0xff])))
    await expect(RemoteTextClient.get(address)).rejects.toThrow('UTF-8')
  })

  test.each([
    ['head', false],
    ['body', true],
  ])('limits the time of the %s', async (_part, hasHead) => {
    const address = await serve((_request, response) => void (hasHead && response.write('half')))
    await expect(RemoteTextClient.get(address, { timeout: 50 })).rejects.toThrow('请求超时')
  })

  test('stops at once when the caller does', async () => {
    const stop = new AbortController()
    const asked = vi.fn(() => stop.abort())
    const address = await serve(asked)
    await expect(RemoteTextClient.get(address, { signal: stop.signal })).rejects.toHaveProperty('name', 'AbortError')
    expect(asked).toHaveBeenCalledOnce()
  })
})

describe('RemoteBytesClient', () => {
  test.each(['http://example.com/', 'ftp://localhost/', 'example.com'])('refuses %s', async (address) => {
    await expect(RemoteBytesClient.get(address)).rejects.toThrow('仅允许 HTTPS 或本机代理下载')
  })

  test.each([
    ['an announced size', { 'content-length': 16 * 1024 * 1024 }, undefined, '文件超过 15 MB 上限'],
    ['a size found on the way', {}, 1.5 * 1024 * 1024, '文件超过 1 MB 上限'],
  ])('refuses %s above the limit', async (_what, headers, maxBytes, message) => {
    const address = await serve((_request, response) => {
      response.writeHead(200, headers).write(Buffer.alloc(2 * 1024 * 1024)) // and never ends
    })
    await expect(RemoteBytesClient.get(address, { maxBytes })).rejects.toThrow(message)
  })

  test('gives the bytes, or why there are none', async () => {
    const address = await serve(({ url }, response) => {
      response.writeHead(url === '/' ? 200 : 404).end(url === '/why' ? '{"detail":"没有"}' : Buffer.from([0, 255]))
    })
    await expect(RemoteBytesClient.get(`${address}why`)).rejects.toMatchObject({ message: '没有', status: 404 })
    expect([...(await RemoteBytesClient.get(address))]).toEqual([0, 255])
    await expect(RemoteBytesClient.get(`${address}x`)).rejects.toThrow('资源服务返回 404')
  })
})

describe('RemoteBinaryPost', () => {
  test('uploads the bytes as they are', async () => {
    const address = await serve(async (request, response) => {
      const chunks = await request.toArray()
      response.end(`${request.method} ${request.headers['content-type']} ${Buffer.concat(chunks).toString('hex')}`)
    })
    const answer = await RemoteBinaryPost.post(address, new Uint8Array([1, 254]))
    expect(answer).toBe('POST application/octet-stream 01fe')
  })

  test.each([
    [413, '{"detail":" 太大了 ","message":"x"}', '太大了'],
    [400, '{"detail":null,"message":"消息"}', '消息'],
    [422, '{"detail":["x"],"message":"消息"}', '上传内容不是有效图片，请重新选择'],
    [413, '', '图片过大，请压缩后重试'],
    [500, '<html>', '上传失败（HTTP 500），请稍后重试'],
  ])('a failure %i with the body %s reads %s', async (status, body, message) => {
    const address = await serve((request, response) => {
      request.resume().on('end', () => response.writeHead(status).end(body))
    })
    const failure = await RemoteBinaryPost.post(address, new Uint8Array(1)).catch((error) => error)
    expect(failure).toBeInstanceOf(RemoteBinaryPost.RemoteBinaryPostException)
    expect([failure.statusCode, failure.body, String(failure)]).toEqual([status, body, message])
  })
})

describe('NetworkRequestClient', () => {
  const input = { method: 'GET', url: 'https://example.com', headers: {}, body: '', timeoutSeconds: 5 }

  test.each([
    [{ url: 'ftp://example.com', method: 'get' }, '仅允许完整的 HTTP 或 HTTPS 地址'],
    [{ url: 'example.com' }, '仅允许完整的 HTTP 或 HTTPS 地址'],
    [{ url: 'http:example.com' }, '仅允许完整的 HTTP 或 HTTPS 地址'],
    [{ method: 'get', timeoutSeconds: 0 }, '不支持该请求方法'],
    [{ timeoutSeconds: 0 }, '超时时间必须在 1 到 60 秒之间'],
    [{ timeoutSeconds: 61 }, '超时时间必须在 1 到 60 秒之间'],
  ])('refuses %o', (change, message) => {
    expect(() => NetworkRequestInput.validate({ ...input, ...change })).toThrow(message)
  })

  test.each([
    ['GET', ''],
    ['POST', '正文'],
  ])('%s reports every status, and sends %o as its body', async (method, sent) => {
    const address = await serve(async (request, response) => {
      const body = Buffer.concat(await request.toArray()).toString()
      response.writeHead(404, 'Nothing Here', { 'X-Many': ['a', 'b'] })
      response.end(JSON.stringify([request.method, body, request.headers['x-mine'], request.headers['content-type']]))
    })
    const request = { ...input, method, url: ` ${address} `, headers: { 'X-Mine': '1' }, body: '正文' }
    const result = await NetworkRequestClient.send(request)
    expect(result).toMatchObject({ statusCode: 404, reasonPhrase: 'Nothing Here', headers: { 'x-many': 'a, b' } })
    expect(JSON.parse(result.body)).toEqual([method, sent, '1', null])
  })

  // "你好" in GBK, as the header or the page itself says.
  const hello = Buffer.from('c4e3bac3', 'hex')
  test.each([
    ['text/plain; charset=gb2312', hello, '你好'],
    ['text/html', Buffer.concat([Buffer.from('<meta charset="gbk">'), hello]), '<meta charset="gbk">你好'],
    ['text/xml', Buffer.concat([Buffer.from("<?xml version='1.0' encoding='GBK'?>"), hello]), /你好$/],
    ['text/plain; charset=gbk', Buffer.from('\uFEFF你好'), '你好'],
    ['text/plain; charset=nonsense', Buffer.from('你好'), '你好'],
    ['image/png', Buffer.from('89504e470d0a', 'hex'), '\uFFFDPNG\r\n'],
    ['application/zip', Buffer.alloc(12 * 1024 * 1024, 'a'), /^a+$/],
  ])('gives a body of %s as text', async (type, body, expected) => {
    const address = await serve(
      (_request, response) => void response.writeHead(200, { 'content-type': type }).end(body),
    )
    const result = await NetworkRequestClient.send({ ...input, url: address })
    if (typeof expected === 'string') expect(result.body).toBe(expected)
    else expect(result.body).toMatch(expected)
    expect(result.isCut).toBe(body.length > 10 * 1024 * 1024)
  })
})
