import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { Worker } from 'node:worker_threads'
import { FormatError } from '@/core/errors'
import { type Jobs, jobs } from './jobs'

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

/**
 * Runs a job in a thread of its own, so that the server goes on answering; an abort ends it at once. The development
 * server and tests have no built thread: there the job runs in place.
 */
export async function work<Name extends keyof Jobs>(
  name: Name,
  args: Parameters<Jobs[Name]>,
  signal?: AbortSignal,
): Promise<Awaited<ReturnType<Jobs[Name]>>> {
  signal?.throwIfAborted()
  type Value = Awaited<ReturnType<Jobs[Name]>>
  if (!existsSync(builtWorker)) {
    const job = jobs[name] as (...args: readonly unknown[]) => Promise<Value>
    return job(...args)
  }
  const reports = args.flatMap((given, at) => (typeof given === 'function' ? [at] : []))
  const plain = args.map((given) => (typeof given === 'function' ? undefined : given))
  const worker = new Worker(builtWorker, { workerData: { name, args: plain, reports } satisfies Order })
  try {
    return await new Promise<Value>((resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
      worker.on('error', reject)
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
