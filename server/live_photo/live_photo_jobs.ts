import { mkdirSync, rmSync } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import type { ServiceContext } from '../context'
import { randomToken } from '../secrets'
import { work } from '../work'

/** What a live photo is made of. */
interface Material {
  readonly paths: readonly string[]
  /** When it was taken, in the words of EXIF. */
  readonly time: Readonly<Record<string, string>>
}

interface Job {
  readonly folder: string
  status: 'queued' | 'running' | 'succeeded' | 'failed' | 'expired'
  /** From 0 to 1. */
  progress: number
  error?: string
}

const mostWaiting = 10
const mostMilliseconds = 5 * 60_000
/** Whoever comes back later is told that the result is gone, for a day. */
const life = { result: 30 * 60_000, name: 24 * 60 * 60_000 }

/** Makes one live photo at a time. Their names can't be guessed: whoever knows one may fetch it. */
export function openLivePhotoJobs({ dataDir, print }: ServiceContext) {
  const root = join(dataDir, 'live_photo')
  // Nobody can ask for what an earlier run of the server left.
  rmSync(root, { recursive: true, force: true })
  mkdirSync(root, { mode: 0o700 })
  const jobs = new Map<string, Job>()
  const waiting = new Set<string>()
  let turn = Promise.resolve()

  const run = async (id: string, job: Job, { paths, time }: Material) => {
    waiting.delete(id)
    job.status = 'running'
    const report = (done: number) => {
      job.progress = done
    }
    try {
      await work('livePhoto', [paths, job.folder, time, report], AbortSignal.timeout(mostMilliseconds))
      report(1)
      job.status = 'succeeded'
    } catch (error) {
      job.error = reasonOf(error)
      job.status = 'failed'
      if (!(error instanceof FormatError)) print(`实况制作出错：${error}`)
    }
    setTimeout(() => expire(id, job), life.result).unref()
    await removeAll(uploadsOf(job))
  }

  const expire = (id: string, job: Job) => {
    job.status = 'expired'
    removeAll(job.folder)
    setTimeout(() => jobs.delete(id), life.name).unref()
  }

  return {
    /** Takes what `receive` puts into the folder that it is given, and tells the new job's name. */
    async add(receive: (folder: string) => Promise<Material>): Promise<string> {
      if (waiting.size >= mostWaiting) throw new HTTPException(429, { message: '当前任务较多，请稍后重试' })
      const id = randomToken()
      const job: Job = { folder: join(root, id), status: 'queued', progress: 0 }
      waiting.add(id)
      try {
        await mkdir(uploadsOf(job), { recursive: true })
        const material = await receive(uploadsOf(job))
        jobs.set(id, job)
        turn = turn.then(() => run(id, job, material))
        return id
      } catch (error) {
        waiting.delete(id)
        await removeAll(job.folder)
        throw error
      }
    },

    find(id: string): Readonly<Job> {
      const job = jobs.get(id)
      if (!job) throw new HTTPException(404, { message: '任务不存在或已删除，请重新制作' })
      if (job.status === 'expired') throw new HTTPException(410, { message: '结果已过期，请重新生成' })
      return job
    },
  }
}

function uploadsOf({ folder }: Job): string {
  return join(folder, 'uploads')
}

function removeAll(folder: string): Promise<void> {
  return rm(folder, { recursive: true, force: true })
}

function reasonOf(error: unknown): string {
  if (error instanceof FormatError) return error.message
  const isLate = error instanceof DOMException && error.name === 'TimeoutError'
  return isLate ? '处理超时，请重试' : '制作没有完成，请重试，或更换素材'
}
