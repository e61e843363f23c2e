import { setPriority } from 'node:os'
import { fileURLToPath } from 'node:url'
import { isMainThread, Worker } from 'node:worker_threads'
import { jobs } from './jobs'
import type { Message, Order } from './run_job'

/** What a job may take in all: pictures and what is unpacked lie outside the part that the engine limits. */
const mostBytes = 1.5 * 1024 ** 3

/** Seconds after which quicker jobs come first. */
const patience = 3

/** The job keeps its thread busy, so another one looks after it. It also ends a job whose server was killed. */
function watch(): void {
  const server = process.ppid
  setTimeout(() => setPriority(process.pid, 19), patience * 1000)
  setInterval(() => {
    if (process.memoryUsage.rss() > mostBytes || process.ppid !== server) process.kill(process.pid, 'SIGKILL')
  }, 50)
}

async function run({ name, args: plain, reports }: Order): Promise<void> {
  const send = (message: Message) => process.send?.(message)
  const reportFor = (argument: number) => (reported: unknown) => send({ argument, reported })
  const args = plain.map((given, at) => (reports.includes(at) ? reportFor(at) : given))
  const job = jobs[name] as (...args: readonly unknown[]) => Promise<unknown>
  await job(...args).then(
    (value) => send({ value }),
    (error) => send({ failure: { name: error.name, message: error.message } }),
  )
}

if (isMainThread) {
  // Whoever only asks for a page comes first.
  setPriority(10)
  new Worker(fileURLToPath(import.meta.url)).unref()
  // Packages leave promises whose failure nobody hears, such as the PDF reader's in damaged files: only the job's own counts.
  process.on('unhandledRejection', () => {})
  process.once('message', run)
} else watch()
