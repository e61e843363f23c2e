import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as PdfFunctionsApi from './pdf_functions_api'

const fetch = vi.fn<(url: URL, request: RequestInit) => Promise<Response>>()
const file = new File(['%PDF-'], '报告.pdf', { type: 'application/pdf' })

beforeEach(() => {
  vi.stubEnv('VITE_FUNCTIONS_ORIGIN', 'https://functions.example')
  vi.stubEnv('VITE_GATEWAY_ORIGIN', 'https://gateway.example')
  vi.stubGlobal('fetch', fetch)
  vi.stubGlobal('location', new URL('https://app.example/'))
})
afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  fetch.mockReset()
})

const answer = (body: unknown, status = 200) =>
  fetch.mockImplementation(async () => new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

test.each([
  [PdfFunctionsApi.mergePdfs([file, file]), ['apiKey', 'files[]', 'files[]'], ['pdf-merge']],
  [PdfFunctionsApi.encryptPdf(file, '  a '), ['apiKey', 'password', 'pdf'], ['pdf-encrypt', '  a ']],
  [PdfFunctionsApi.addWatermark(file, '内部', ' '), ['apiKey', 'watermark', 'file'], ['pdf-watermark', '内部']],
  [
    PdfFunctionsApi.addSignature(file, '张三', 'top_left', 0),
    ['apiKey', 'signature_text', 'position', 'margin', 'file'],
    ['pdf-signature', '张三', 'top_left', '0'],
  ],
  [PdfFunctionsApi.convertDocument(file), ['apiKey', 'target_type', 'document'], ['pdf-word', 'docx']],
])('a call sends its texts, then its files, and the session', async (call, names, texts) => {
  answer({ url: 'a' })
  await PdfFunctionsApi.runPdfCall(call, 'secret')
  const [url, { headers, body }] = fetch.mock.lastCall ?? [new URL('x:'), {}]
  expect(url.href).toBe('https://functions.example/api/functions/call')
  expect(new Headers(headers).get('Authorization')).toBe('Bearer secret')
  const sent = [...(body as FormData)]
  expect(sent.map(([name]) => name)).toEqual(names)
  expect(sent.map(([, value]) => value).filter((value) => typeof value === 'string')).toEqual(texts)
  const files = sent.map(([, value]) => value).filter((value) => value instanceof File)
  expect(files[0]).toMatchObject({ name: '报告.pdf', type: '' })
})

const nested = (depth: number): unknown => (depth === 0 ? { url: 'deep' } : { inner: nested(depth - 1) })

test.each([
  [{ code: 0, data: { url: ' a ', filename: 'a.pdf' } }, ['a'], 'a.pdf'],
  [{ code: '1', data: '{"urls":["a","b",""],"download_url":"c","url":"d"}' }, ['d', 'c', 'a', 'b'], undefined],
  [[{ file_url: 'a', filename: '', file_name: 'b.pdf' }, { url: 'a' }], ['a', 'a'], undefined],
  [{ text: '{no json', file_url: 'a', file_name: 'b.pdf' }, ['a'], 'b.pdf'],
  [nested(6), ['deep'], undefined],
])('the addresses of %j are found', async (reply, addresses, fileName) => {
  answer(reply)
  expect(await PdfFunctionsApi.runPdfCall(PdfFunctionsApi.splitPdf(file), '')).toEqual({ addresses, fileName })
})

test.each([
  [{ code: 500, msg: '文件损坏', data: { url: 'a' } }, 200, '文件损坏'],
  [{ code: 0, data: { code: 2, message: '页码不存在' } }, 200, '页码不存在'],
  [{ code: 1 }, 200, '处理失败'],
  [{ data: 'https://a.example/' }, 200, '响应中缺少下载地址，请稍后重试'],
  [nested(7), 200, '响应中缺少下载地址，请稍后重试'],
  ['<html>', 200, '处理服务返回异常，请稍后重试'],
  [{ url: 'a' }, 502, '处理服务暂不可用，请稍后重试'],
  ['', 401, '登录已过期，请重新登录'],
])('the answer %j with status %i is a sentence', async (reply, status, sentence) => {
  answer(reply, status)
  await expect(PdfFunctionsApi.runPdfCall(PdfFunctionsApi.splitPdf(file), '')).rejects.toThrow(sentence)
})

test('results come through the relay, once wrapped, and never empty', async () => {
  answer('%PDF-')
  expect(await (await PdfFunctionsApi.fetchResult('https://a.example/1?b=c')).text()).toBe('%PDF-')
  const relayed = 'https://gateway.example/api/v1/http/cors?url=https%3A%2F%2Fa.example%2F1%3Fb%3Dc'
  expect(fetch.mock.lastCall?.[0].href).toBe(relayed)
  expect(PdfFunctionsApi.resolveDownloadUri(` ${relayed}`)).toBe(relayed)

  answer('')
  await expect(PdfFunctionsApi.fetchResult('a')).rejects.toThrow('结果文件为空，请重试一次')
  answer('gone', 404)
  await expect(PdfFunctionsApi.fetchResult('a')).rejects.toThrow('结果下载失败，请重试一次')
  fetch.mockRejectedValue(new TypeError('Failed to fetch'))
  await expect(PdfFunctionsApi.fetchResult('a')).rejects.toThrow('网络连接失败，请检查网络后重试')
})
