import { fork } from 'node:child_process'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { FormatError } from '@/core/errors'
import { type Jobs, jobs } from './jobs'
import { openLanes, type Visit } from './lanes'

/** What a process is started with, and what it answers. */
export interface Order {
  readonly name: keyof Jobs
  readonly args: readonly unknown[]
  /** Which arguments are functions that hear how far the work is. */
  readonly reports: readonly number[]
}
export type Message =
  | { readonly value: unknown }
  | { readonly failure: { name: string; message: string } }
  | { readonly argument: number; readonly reported: unknown }

const builtWorker = fileURLToPath(new URL('./worker.js', import.meta.url))

interface Rules extends Visit {
  /** Milliseconds that the job may take, from its last beginning. */
  readonly most: number
}

/** Work on whole files takes much memory and time; spots in pictures are filled in a moment and don't wait for it. */
const files = openLanes(2)
const lanes = { pdf: files, livePhoto: files, presentation: files, inpaint: openLanes(2) }

/** Runs a job when its turn comes. */
export function work<Name extends keyof Jobs>(name: Name, args: Parameters<Jobs[Name]>, rules: Rules): Result<Name> {
  const run = (putOff?: AbortSignal) => {
    const ends = [AbortSignal.timeout(rules.most), rules.signal, putOff]
    return runJob(
      name,
      args,
      ends.filter((signal) => signal !== undefined),
    )
  }
  return lanes[name](run, rules)
}

type Result<Name extends keyof Jobs> = Promise<Awaited<ReturnType<Jobs[Name]>>>

/**
 * Runs a job in a process of its own: whatever a file does to it, the server goes on. An abort ends it at once. The
 * development server and tests have no built worker: there the job runs in place.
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
  const worker = fork(builtWorker, {
    serialization: 'advanced',
    execArgv: ['--max-old-space-size=1024'],
    // What the engine says when its memory is full helps nobody.
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  })
  try {
    return await new Promise<Value>((resolve, reject) => {
      for (const signal of ends) signal.addEventListener('abort', () => reject(signal.reason), { once: true })
      worker.on('error', reject)
      // Failures are answered: only too little memory ends it without a word.
      worker.on('exit', () => reject(new FormatError('文件内容过多，内存不足，已停止。请拆分后重试')))
      worker.on('message', (message: Message) => {
        if ('reported' in message) (args[message.argument] as (reported: unknown) => void)(message.reported)
        else if ('value' in message) resolve(message.value as Value)
        else reject(errorOf(message.failure))
      })
      worker.send({ name, args: plain, reports } satisfies Order)
    })
  } finally {
    worker.kill('SIGKILL')
  }
}

function errorOf({ name, message }: { name: string; message: string }): Error {
  return name === 'FormatError' ? new FormatError(message) : Object.assign(new Error(message), { name })
}
