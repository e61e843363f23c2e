import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { Worker } from 'node:worker_threads'
import { FormatError } from '@/core/errors'
import { type Jobs, jobs } from './jobs'
import { openQueue, type Queue } from './queue'

/** What a thread is started with, and what it answers. */
export interface Order {
  readonly name: keyof Jobs
  readonly args: readonly unknown[]
  /** Which arguments are functions that hear how far the work is. */
  readonly reports: readonly number[]
}
export type Outcome = { readonly value: unknown } | { readonly failure: { name: string; message: string } }
export interface Report {
  readonly argument: number
  readonly reported: unknown
}

const builtWorker = fileURLToPath(new URL('./worker.js', import.meta.url))

interface Rules {
  /** Milliseconds that the job may take, from its beginning. */
  readonly most: number
  /** Ends the job, or gives up its place. */
  readonly signal?: AbortSignal
  /** Hears that the job's turn has come. */
  readonly begins?: () => void
}

/** Work on whole files takes much memory and time; spots in pictures are filled in a moment and don't wait for it. */
const files = openQueue(2)
const queues: Readonly<Record<keyof Jobs, Queue>> = {
  pdf: files,
  livePhoto: files,
  presentation: files,
  inpaint: openQueue(2),
}

/** Runs a job when its turn comes. */
export function work<Name extends keyof Jobs>(name: Name, args: Parameters<Jobs[Name]>, rules: Rules): Result<Name> {
  const run = () => {
    rules.begins?.()
    return runJob(name, args, [AbortSignal.timeout(rules.most), ...(rules.signal ? [rules.signal] : [])])
  }
  return queues[name](run, rules.signal)
}

type Result<Name extends keyof Jobs> = Promise<Awaited<ReturnType<Jobs[Name]>>>

/**
 * Runs a job in a thread of its own, so that the server goes on answering; an abort ends it at once. The development
 * server and tests have no built thread: there the job runs in place.
 */
async function runJob<Name extends keyof Jobs>(
  name: Name,
  args: Parameters<Jobs[Name]>,
  ends: readonly AbortSignal[],
): Result<Name> {
  for (const signal of ends) signal.throwIfAborted()
  type Value = Awaited<ReturnType<Jobs[Name]>>
  if (!existsSync(builtWorker)) {
    const job = jobs[name] as (...args: readonly unknown[]) => Promise<Value>
    return job(...args)
  }
  const reports = args.flatMap((given, at) => (typeof given === 'function' ? [at] : []))
  const plain = args.map((given) => (typeof given === 'function' ? undefined : given))
  const worker = new Worker(builtWorker, {
    workerData: { name, args: plain, reports } satisfies Order,
    resourceLimits: { maxOldGenerationSizeMb: 1536 },
  })
  try {
    return await new Promise<Value>((resolve, reject) => {
      for (const signal of ends) signal.addEventListener('abort', () => reject(signal.reason), { once: true })
      worker.on('error', (error: NodeJS.ErrnoException) => {
        const isFull = error.code === 'ERR_WORKER_OUT_OF_MEMORY'
        reject(isFull ? new FormatError('文件内容过多，内存不足，请拆分后重试') : error)
      })
      worker.on('exit', () => reject(new Error('the thread ended without an answer')))
      worker.on('message', (message: Outcome | Report) => {
        if ('reported' in message) (args[message.argument] as (reported: unknown) => void)(message.reported)
        else if ('value' in message) resolve(message.value as Value)
        else reject(errorOf(message.failure))
      })
    })
  } finally {
    worker.terminate()
  }
}

function errorOf({ name, message }: { name: string; message: string }): Error {
  return name === 'FormatError' ? new FormatError(message) : Object.assign(new Error(message), { name })
}
