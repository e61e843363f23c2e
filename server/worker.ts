import { parentPort, workerData } from 'node:worker_threads'
import { jobs } from './jobs'
import type { Order, Outcome, Report } from './work'

// Packages leave promises whose failure nobody hears, such as the PDF reader's in damaged files: only the job's own counts.
process.on('unhandledRejection', () => {})

const { name, args: plain, reports } = workerData as Order
const reportFor = (argument: number) => (reported: unknown) =>
  parentPort?.postMessage({ argument, reported } satisfies Report)
const args = plain.map((given, at) => (reports.includes(at) ? reportFor(at) : given))
const job = jobs[name] as (...args: readonly unknown[]) => Promise<unknown>
const outcome = await job(...args).then(
  (value): Outcome => ({ value }),
  (error): Outcome => ({ failure: { name: error.name, message: error.message } }),
)
parentPort?.postMessage(outcome)
