import { existsSync, mkdirSync, readdirSync, rmSync, statSync } from 'node:fs'
import { mkdir, stat } from 'node:fs/promises'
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

/** Hears how many bytes have come, and says why there is no room for them. */
export type RefuseBytes = (bytes: number) => Error | undefined

interface Job {
  readonly folder: string
  /** The visitor who waits for it. */
  readonly owner: string
  /** What its material takes of the disk, and then its result. */
  bytes: number
  status: 'uploading' | 'queued' | 'running' | 'succeeded' | 'failed' | 'expired'
  /** From 0 to 1. */
  progress: number
  error?: string
  endedAt?: number
}

/** Of everybody, and of each visitor, such as a family behind one address: theirs count from the beginning of the upload. */
const mostWaiting = { all: 30, own: 6 }
/** What the material of all unfinished jobs may take of the disk, and that of a visitor; a visitor's results as much again. */
const mostBytes = { all: 5 * 1024 ** 3, own: 1024 ** 3 }
const mostMilliseconds = 5 * 60_000
const minute = 60_000
/** Whoever comes back later is told that the result is gone, for a day. */
const life = { result: 30 * minute, name: 24 * 60 * minute }

interface LivePhotoJobs {
  /** Takes what `receive` puts into the folder that it is given, about `size` bytes, and tells the new job's name. */
  add(owner: string, size: number, receive: (folder: string, refuse: RefuseBytes) => Promise<Material>): Promise<string>
  find(id: string): Readonly<Job>
}

/** Live photos in the making and made. Their names can't be guessed: whoever knows one may fetch it. */
export function openLivePhotoJobs({ dataDir, print }: ServiceContext): LivePhotoJobs {
  const root = join(dataDir, 'live_photo')
  mkdirSync(root, { recursive: true, mode: 0o700 })
  const jobs = new Map(readdirSync(root).flatMap((id) => madeBefore(join(root, id)).map((job) => [id, job])))
  const unfinished = new Set<Job>()
  const checkWaiting = () => {
    const waiting = Array.from(unfinished).filter(({ status }) => status === 'queued')
    if (waiting.length >= mostWaiting.all) throw busy()
  }
  const refusalOf = (owner: string, coming: number) => {
    const sum = (jobs: readonly Job[]) => jobs.reduce((bytes, job) => bytes + job.bytes, coming)
    const all = Array.from(unfinished)
    if (sum(all.filter((job) => job.owner === owner)) > mostBytes.own)
      return busy('前面的素材还在处理，请等它们完成后重试')
    return sum(all) > mostBytes.all ? busy('等待制作的素材太多，服务器暂时放不下，请过几分钟重试') : undefined
  }

  const expire = (job: Job) => {
    job.status = 'expired'
    void remove(job.folder)
  }
  /** The newest results of a visitor stay. */
  const makeRoom = (owner: string) => {
    let bytes = 0
    for (const job of Array.from(jobs.values()).reverse()) {
      if (job.owner !== owner || job.status !== 'succeeded') continue
      bytes += job.bytes
      if (bytes > mostBytes.own) expire(job)
    }
  }

  const run = async (job: Job, { paths, time }: Material) => {
    const report = (done: number) => {
      job.progress = done
    }
    const hear = (state: WorkState) => {
      job.status = state === 'waiting' ? 'queued' : 'running'
    }
    try {
      await runJob('livePhoto', [paths, job.folder, time, report], { most: mostMilliseconds, owner: job.owner, hear })
      await remove(uploadsOf(job))
      job.bytes = (await stat(join(job.folder, 'live.jpg'))).size
      report(1)
      job.status = 'succeeded'
      makeRoom(job.owner)
    } catch (error) {
      job.error = reasonOf(error)
      job.status = 'failed'
      if (!(error instanceof FormatError)) print(`实况制作出错：${error}`)
      await remove(job.folder)
    }
    unfinished.delete(job)
    job.endedAt = Date.now()
  }

  // By the clock on the wall: a timer stands still while the machine sleeps.
  const clear = () => {
    for (const [id, job] of jobs) {
      const age = Date.now() - (job.endedAt ?? Date.now())
      if (age > life.name) jobs.delete(id)
      if (age >= life.result && job.status !== 'expired') expire(job)
    }
  }
  clear()
  setInterval(clear, minute).unref()

  return {
    async add(owner, size, receive) {
      const own = Array.from(unfinished).filter((job) => job.owner === owner && job.status !== 'running')
      if (own.length >= mostWaiting.own) throw busy()
      checkWaiting()
      const refusal = refusalOf(owner, size)
      if (refusal) throw refusal
      const id = randomToken()
      const job: Job = { folder: join(root, id), owner, bytes: 0, status: 'uploading', progress: 0 }
      unfinished.add(job)
      try {
        await mkdir(uploadsOf(job), { recursive: true })
        const material = await receive(uploadsOf(job), (bytes) => {
          job.bytes += bytes
          return refusalOf(owner, 0)
        })
        checkWaiting()
        job.status = 'queued'
        jobs.set(id, job)
        void run(job, material)
        return id
      } catch (error) {
        await remove(job.folder)
        unfinished.delete(job)
        throw error
      }
    },

    find(id) {
      const job = jobs.get(id)
      if (!job) throw new HTTPException(404, { message: '任务不存在或已删除，请重新制作' })
      if (job.status === 'expired') throw new HTTPException(410, { message: '结果已过期，请重新生成' })
      return job
    },
  }
}

function busy(message = '当前任务较多，请稍后重试'): HTTPException {
  return new HTTPException(429, { message })
}

/** What an earlier run of the server finished lives on; what it didn't is removed. */
function madeBefore(folder: string): Job[] {
  const job: Job = { folder, owner: '', bytes: 0, status: 'succeeded', progress: 1 }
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
