import { mkdirSync, rmSync } from 'node:fs'
import { mkdir, open, rename, stat } from 'node:fs/promises'
import { join } from 'node:path'
import type { Readable } from 'node:stream'
import { Hono } from 'hono'
import { request } from 'undici'
import { FormatError } from '@/core/errors'
import { answerBody, giveUp } from '../answer_body'
import type { ServiceContext } from '../context'
import { type AddressRule, guardedAgent } from '../relay/guarded_agent'
import { remove } from '../safe_files'
import { randomToken } from '../secrets'
import { isDiskFull } from '../upload'

const life = 10 * 60_000
const mostBytes = 512 * 1024 * 1024
/** Folders that a visitor may have at a time. */
const mostFolders = 5
/** What the finished files of a visitor may take of the disk until they are fetched: a small upload can become a large one. */
const mostRoom = 1024 ** 3

interface Results {
  readonly routes: Hono
  /** Lends a folder to some work of a visitor. */
  lendFolder(owner: string): Promise<string>
  takeBack(folder: string): Promise<void>
  /** Takes a finished file of a visitor and gives the name that fetches it. */
  keep(path: string, owner: string): Promise<string>
  /** Gives the name that fetches a result of another gateway. */
  pointTo(address: string): string
}

/** Files that wait to be fetched, each once and for ten minutes, under a name that nobody can guess. */
export function openResults({ dataDir }: ServiceContext, isAllowed: AddressRule): Results {
  const folder = join(dataDir, 'functions')
  // Nobody can ask for what an earlier run of the server left.
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { mode: 0o700 })
  const waiting = new Map<string, () => Promise<Readable>>()
  /** Who has each folder. */
  const lent = new Map<string, string>()
  /** The finished files that are still on the disk. */
  const kept = new Set<{ readonly owner: string; readonly size: number }>()
  const dispatcher = guardedAgent(isAllowed, { maxResponseSize: mostBytes })

  const add = (name: string, fetch: () => Promise<Readable>) => {
    waiting.set(name, fetch)
    setTimeout(() => waiting.delete(name), life).unref()
    return name
  }

  const routes = new Hono().get('/api/v1/http/cors', async (c) => {
    const name = c.req.query('url') ?? ''
    const fetch = waiting.get(name)
    if (!fetch) return c.text('结果已过期，请重新处理', 404)
    waiting.delete(name)
    const content = await fetch().catch(() => undefined)
    if (!content) return c.text('结果下载失败，请重试一次', 502)
    const headers = { 'Content-Type': 'application/octet-stream', 'Cache-Control': 'no-store' }
    return c.body(answerBody(content), 200, headers)
  })

  return {
    routes,

    async lendFolder(owner) {
      const own = Array.from(lent.values()).filter((other) => other === owner)
      if (own.length >= mostFolders) throw new FormatError('前面的文件还在处理，请等它们完成后重试')
      const name = join(folder, `work-${randomToken()}`)
      lent.set(name, owner)
      await mkdir(name)
      return name
    },

    async takeBack(name) {
      await remove(name)
      lent.delete(name)
    },

    async keep(path, owner) {
      const file = { owner, size: (await stat(path)).size }
      const own = Array.from(kept).filter((other) => other.owner === owner)
      if (own.reduce((sum, { size }) => sum + size, file.size) > mostRoom)
        throw new FormatError('前面的结果还没有下载完，请稍后重试')
      if (isDiskFull(folder)) throw new FormatError('服务器的磁盘快满了，请稍后重试')
      kept.add(file)
      const name = randomToken()
      const place = join(folder, name)
      await rename(path, place)
      const forgetting = setTimeout(() => remove(place).then(() => kept.delete(file)), life).unref()
      return add(name, async () => {
        const opened = await open(place)
        clearTimeout(forgetting)
        // What is open stays readable, and on the disk.
        await remove(place)
        return opened.createReadStream({ highWaterMark: 1024 * 1024 }).on('close', () => kept.delete(file))
      })
    },

    pointTo(address) {
      return add(randomToken(), async () => {
        const { statusCode, body } = await request(address, { dispatcher })
        if (statusCode === 200) return body
        giveUp(body)
        throw new Error(`the result's server answered ${statusCode}`)
      })
    },
  }
}
