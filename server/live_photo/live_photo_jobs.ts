import { existsSync, mkdirSync, readdirSync, rmSync, statSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import type { ServiceContext } from '../context'
import type { WorkState } from '../heavy_work/quick_first'
import { runJob } from '../heavy_work/run_job'
import { remove } from '../safe_files'
import { randomToken } from '../secrets'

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
  endedAt?: number
}

/** Of everybody, and of each visitor, such as a family behind one address: theirs count from the beginning of the upload. */
const mostWaiting = { all: 30, own: 6 }
const mostMilliseconds = 5 * 60_000
const minute = 60_000
/** Whoever comes back later is told that the result is gone, for a day. */
const life = { result: 30 * minute, name: 24 * 60 * minute }

/** Live photos in the making and made. Their names can't be guessed: whoever knows one may fetch it. */
export function openLivePhotoJobs({ dataDir, print }: ServiceContext) {
  const root = join(dataDir, 'live_photo')
  mkdirSync(root, { recursive: true, mode: 0o700 })
  const jobs = new Map(readdirSync(root).flatMap((id) => madeBefore(join(root, id)).map((job) => [id, job])))
  /** Whose job it is, by its name. */
  const waiting = new Map<string, string>()
  const uploading = new Map<string, string>()
  const checkRoom = () => {
    if (waiting.size >= mostWaiting.all) throw busy()
  }

  const run = async (id: string, owner: string, job: Job, { paths, time }: Material) => {
    const report = (done: number) => {
      job.progress = done
    }
    const hear = (state: WorkState) => {
      if (state === 'waiting') waiting.set(id, owner)
      else waiting.delete(id)
      job.status = state === 'waiting' ? 'queued' : 'running'
    }
    try {
      await runJob('livePhoto', [paths, job.folder, time, report], { most: mostMilliseconds, owner, hear })
      await remove(uploadsOf(job))
      report(1)
      job.status = 'succeeded'
    } catch (error) {
      job.error = reasonOf(error)
      job.status = 'failed'
      if (!(error instanceof FormatError)) print(`实况制作出错：${error}`)
      await remove(job.folder)
    }
    job.endedAt = Date.now()
  }

  // By the clock on the wall: a timer stands still while the machine sleeps.
  const clear = () => {
    for (const [id, job] of jobs) {
      const age = Date.now() - (job.endedAt ?? Date.now())
      if (age > life.name) jobs.delete(id)
      if (age < life.result || job.status === 'expired') continue
      job.status = 'expired'
      void remove(job.folder)
    }
  }
  clear()
  setInterval(clear, minute).unref()

  return {
    /** Takes what `receive` puts into the folder that it is given, and tells the new job's name. */
    async add(owner: string, receive: (folder: string) => Promise<Material>): Promise<string> {
      const own = [...waiting.values(), ...uploading.values()].filter((other) => other === owner)
      if (own.length >= mostWaiting.own) throw busy()
      checkRoom()
      const id = randomToken()
      const job: Job = { folder: join(root, id), status: 'queued', progress: 0 }
      uploading.set(id, owner)
      try {
        await mkdir(uploadsOf(job), { recursive: true })
        const material = await receive(uploadsOf(job))
        checkRoom()
        waiting.set(id, owner)
        jobs.set(id, job)
        void run(id, owner, job, material)
        return id
      } catch (error) {
        await remove(job.folder)
        throw error
      } finally {
        uploading.delete(id)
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

function busy(): HTTPException {
  return new HTTPException(429, { message: '当前任务较多，请稍后重试' })
}

/** What an earlier run of the server finished lives on; what it didn't is removed. */
function madeBefore(folder: string): Job[] {
  const job: Job = { folder, status: 'succeeded', progress: 1 }
  const made = statSync(join(folder, 'live.jpg'), { throwIfNoEntry: false })
  if (made && !existsSync(uploadsOf(job))) return [{ ...job, endedAt: made.mtimeMs }]
  rmSync(folder, { recursive: true, force: true })
  return []
}

function uploadsOf({ folder }: Job): string {
  return join(folder, 'uploads')
}

function reasonOf(error: unknown): string {
  if (error instanceof FormatError) return error.message
  const isLate = error instanceof DOMException && error.name === 'TimeoutError'
  return isLate ? '处理超时，请重试' : '制作没有完成，请重试，或更换素材'
}
