import { mkdirSync, rmSync } from 'node:fs'
import { mkdtemp, open, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { Hono } from 'hono'
import type { ServiceContext } from '../context'
import { randomToken } from '../secrets'

const life = 10 * 60_000

/** Files that wait to be fetched, each once and for ten minutes, under a name that nobody can guess. */
export function openResults({ dataDir }: ServiceContext) {
  const folder = join(dataDir, 'functions')
  // Nobody can ask for what an earlier run of the server left.
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { mode: 0o700 })
  const waiting = new Set<string>()

  const routes = new Hono().get('/api/v1/http/cors', async (c) => {
    const name = c.req.query('url') ?? ''
    if (!waiting.delete(name)) return c.text('结果已过期，请重新处理', 404)
    const file = await open(join(folder, name))
    // What is open stays readable.
    await rm(join(folder, name), { force: true })
    const { size } = await file.stat()
    return c.body(Readable.toWeb(file.createReadStream()) as ReadableStream, 200, {
      'Content-Type': 'application/octet-stream',
      'Content-Length': String(size),
      'Cache-Control': 'no-store',
    })
  })

  return {
    routes,

    /** Lends a folder to some work. */
    async withFolder<Value>(use: (folder: string) => Promise<Value>): Promise<Value> {
      const own = await mkdtemp(join(folder, 'work-'))
      return use(own).finally(() => rm(own, { recursive: true, force: true }))
    },

    /** Takes a finished file and gives the name that fetches it. */
    async keep(path: string): Promise<string> {
      const name = randomToken()
      await rename(path, join(folder, name))
      waiting.add(name)
      setTimeout(() => {
        if (waiting.delete(name)) rm(join(folder, name), { force: true })
      }, life).unref()
      return name
    },
  }
}
