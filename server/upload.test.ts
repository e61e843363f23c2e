import { mkdtempSync, readdirSync, readlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Hono } from 'hono'
import { expect, test } from 'vitest'
import { receiveUpload } from './upload'

const fileHead = 'Content-Disposition: form-data; name="a"; filename="a.pdf"\r\n\r\n'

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

test.runIf(process.platform === 'linux')('a form that breaks off leaves no file open', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tessel-'))
  const limits = { files: 9, bytes: 1e6, tooMany: new Error('too many'), tooLarge: new Error('too large') }
  const app = new Hono().post('/', async (c) => c.json(await receiveUpload(c, folder, limits)))
  app.onError((error, c) => c.text(error.message))
  const send = async (file: string) => {
    const headers = { 'Content-Type': 'multipart/form-data; boundary=x' }
    return (await app.request('/', { method: 'POST', headers, body: `--x\r\n${fileHead}${file}` })).text()
  }
  expect(await send('abc')).toBe('文件没有传完，请重试')
  expect(await send('a'.repeat(2e6))).toBe('too large')
  expect(openFiles(folder)).toEqual([])
  expect(await send('abc\r\n--x--')).toContain('a.pdf')
})
