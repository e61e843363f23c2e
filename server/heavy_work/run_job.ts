import { fork } from 'node:child_process'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { FormatError } from '@/core/errors'
import { type Jobs, jobs } from './jobs'
import { openQuickFirst, type Visit } from './quick_first'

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

const builtProcess = fileURLToPath(new URL('./job_process.js', import.meta.url))

interface Rules extends Visit {
  /** Milliseconds that the job may take, from its last beginning. */
  readonly most: number
}

/** Work on whole files takes much memory and time; spots in pictures are filled in a moment and don't wait for it. */
const files = openQuickFirst(2)
const queues = { pdf: files, livePhoto: files, presentation: files, inpaint: openQuickFirst(2) }

/** Runs a job when its turn comes. */
export function runJob<Name extends keyof Jobs>(name: Name, args: Parameters<Jobs[Name]>, rules: Rules): Result<Name> {
  const run = (putOff?: AbortSignal) => {
    const ends = [AbortSignal.timeout(rules.most), rules.signal, putOff]
    return runInProcess(
      name,
      args,
      ends.filter((signal) => signal !== undefined),
    )
  }
  return queues[name](run, rules)
}

type Result<Name extends keyof Jobs> = Promise<Awaited<ReturnType<Jobs[Name]>>>

/**
 * Runs a job in a process of its own: whatever a file does to it, the server goes on. An abort ends it at once. The
 * development server and tests have no built process: there the job runs in place.
 */
async function runInProcess<Name extends keyof Jobs>(
  name: Name,
  args: Parameters<Jobs[Name]>,
  ends: readonly AbortSignal[],
): Result<Name> {
  for (const signal of ends) signal.throwIfAborted()
  type Value = Awaited<ReturnType<Jobs[Name]>>
  if (!existsSync(builtProcess)) {
    const job = jobs[name] as (...args: readonly unknown[]) => Promise<Value>
    return job(...args)
  }
  const reports = args.flatMap((given, at) => (typeof given === 'function' ? [at] : []))
  const plain = args.map((given) => (typeof given === 'function' ? undefined : given))
  const child = fork(builtProcess, {
    serialization: 'advanced',
    execArgv: ['--max-old-space-size=1024'],
    // What the engine says when its memory is full helps nobody.
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  })
  try {
    return await new Promise<Value>((resolve, reject) => {
      for (const signal of ends) signal.addEventListener('abort', () => reject(signal.reason), { once: true })
      child.on('error', reject)
      // Failures are answered: only too little memory ends it without a word.
      child.on('exit', () => reject(new FormatError('文件内容过多，内存不足，已停止。请拆分后重试')))
      child.on('message', (message: Message) => {
        if ('reported' in message) (args[message.argument] as (reported: unknown) => void)(message.reported)
        else if ('value' in message) resolve(message.value as Value)
        else reject(errorOf(message.failure))
      })
      child.send({ name, args: plain, reports } satisfies Order)
    })
  } finally {
    child.kill('SIGKILL')
  }
}

function errorOf({ name, message }: { name: string; message: string }): Error {
  return name === 'FormatError' ? new FormatError(message) : Object.assign(new Error(message), { name })
}
