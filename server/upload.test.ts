import { mkdtempSync, readdirSync, readlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Hono } from 'hono'
import { expect, test, vi } from 'vitest'
import { receiveUpload } from './upload'

const disk = vi.hoisted(() => ({ free: 1e12 }))
vi.mock('node:fs', async (real) => ({
  ...(await real<typeof import('node:fs')>()),
  statfsSync: () => ({ bavail: disk.free, bsize: 1 }),
}))

const fileHead = 'Content-Disposition: form-data; name="a"; filename="a.pdf"\r\n\r\n'

/** The beginning of parts, and what ends a form that has too many of them. */
const tooMany = [
  [fileHead, 'too many'],
  ['Content-Disposition: form-data; name="a"\r\n\r\n', '提交的内容太长'],
  ['a: b\r\n\r\n', '提交的内容太长'],
] as const

/** What this process has open in a folder, also of files that are deleted. */
function openFiles(folder: string): readonly string[] {
  const targetOf = (handle: string) => {
    try {
      return readlinkSync(`/proc/self/fd/${handle}`)
    } catch {
      return '' // closed meanwhile
    }
  }
  return readdirSync('/proc/self/fd')
    .map(targetOf)
    .filter((path) => path.startsWith(folder))
}

test.runIf(process.platform === 'linux')(
  'a form that breaks off, holds too much or has no room is refused and leaves no file open',
  async () => {
    const folder = mkdtempSync(join(tmpdir(), 'tessel-'))
    const limits = { files: 9, bytes: 1e6, tooMany: new Error('too many'), tooLarge: new Error('too large') }
    const app = new Hono().post('/', async (c) => c.json(await receiveUpload(c, folder, limits)))
    app.onError((error, c) => c.text(error.message))
    const sendParts = async (parts: string) => {
      const headers = { 'Content-Type': 'multipart/form-data; boundary=x' }
      return (await app.request('/', { method: 'POST', headers, body: `--x\r\n${parts}` })).text()
    }
    const send = (file: string) => sendParts(fileHead + file)
    expect(await send('abc')).toBe('文件没有传完，请重试')
    expect(await send('a'.repeat(2e6))).toBe('too large')
    for (const [head, sentence] of tooMany) expect(await sendParts(`${head}\r\n--x\r\n`.repeat(40))).toBe(sentence)
    disk.free = 1e8
    expect(await send('abc\r\n--x--')).toContain('磁盘快满了')
    disk.free = 1e12
    expect(openFiles(folder)).toEqual([])
    expect(await send('abc\r\n--x--')).toContain('a.pdf')
  },
)
