import { expect, test, vi } from 'vitest'
import { FormatError, UnsupportedError } from '@/core/errors'
import { LongText } from '@/core/long_text'
import { handOver } from './hand_over'
import { sampleService } from './sample_worker'
import { service } from './service'

const endlessMatch: [string, string] = ['^(a+)+$', `${'a'.repeat(50)}!`]

test('small inputs are worked on in place, large ones and marked operations in the worker', async () => {
  expect(await sampleService.run('isInPage', ['a'.repeat(1000)])).toBe(true)
  expect(await sampleService.run('isInPage', ['a'.repeat(30_000)])).toBe(false)
  expect(await sampleService.run('isSlowInPage', [])).toBe(false)
})

test('errors keep their kind and words on the way out of a worker', async () => {
  const sentence = '这台设备没有摄像头'
  await expect(sampleService.run('fail', ['FormatError', sentence])).rejects.toEqual(new FormatError(sentence))
  await expect(sampleService.run('fail', ['UnsupportedError', sentence])).rejects.toBeInstanceOf(UnsupportedError)
  await expect(sampleService.run('fail', ['AbortError', sentence])).rejects.toHaveProperty('name', 'AbortError')
})

test('a worker that breaks or never starts ends the work with a sentence', async () => {
  await expect(sampleService.run('crash', [])).rejects.toThrow('后台处理意外中断，请重试')
  await expect(sampleService.run('fillMemory', [])).rejects.toThrow('内容太大，设备内存不足')
  await expect(sampleService.run('giveFunction', [])).rejects.toThrow('cloned')
  const missing = service({ work: () => {} }, () => new Worker('/missing.js', { type: 'module' }), { always: ['work'] })
  await expect(missing.run('work', [])).rejects.toThrow('这部分功能第一次使用时需要网络，请联网后重试')
})

test('long texts and lists arrive whole', async () => {
  const text = 'a😀\n'.repeat(100_000)
  const edited = new LongText(text.length, (from, to) => text.slice(from, to))
  expect(await sampleService.run('upperCase', [text])).toBe(text.toUpperCase())
  expect(await sampleService.run('splitLines', [edited])).toEqual(text.split('\n'))
  // The one in place, the other with emoji on the borders of its pieces.
  for (const copied of ['a😀', `--${text}`]) {
    expect(await sampleService.run('copyText', [copied])).toEqual({ text: copied, length: copied.length })
  }
})

test('an operation reports how far it is, once for each hundredth', async () => {
  const report = vi.fn()
  expect(await sampleService.run('countTo', [100_000, report])).toBe(100_000)
  expect(report.mock.calls.length).toBe(101)
  expect(report).toHaveBeenLastCalledWith(1)
})

test('pictures are handed over, the own ones only where marked', async () => {
  const picture = new ImageData(new Uint8ClampedArray([255, 0, 0, 255]), 1, 1)
  const { picture: inverted, bitmap } = await sampleService.run('invert', [picture])
  expect([...inverted.data]).toEqual([0, 255, 255, 255])
  expect(bitmap.width).toBe(1)
  expect(picture.data.length).toBe(4)
  await sampleService.run('invert', [handOver(picture)])
  expect(picture.data.length).toBe(0)
})

test('work ends when it is aborted, and a pattern that would never end, with a sentence for the user', async () => {
  expect(await sampleService.runRegex('countMatches', ['你', '你好你'])).toBe(2)
  await expect(sampleService.runRegex('countMatches', endlessMatch)).rejects.toThrow('正则表达式运行超过 2 秒')
  const endless = sampleService.runRegex('countMatches', endlessMatch, AbortSignal.timeout(100))
  await expect(endless).rejects.toThrow('timed out')
  expect(await sampleService.runRegex('countMatches', ['你', '你好你'])).toBe(2)
})
