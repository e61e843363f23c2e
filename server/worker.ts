import { parentPort, workerData } from 'node:worker_threads'
import { jobs } from './jobs'
import type { Order, Outcome } from './work'

const { name, args } = workerData as Order
const job = jobs[name] as (...args: readonly unknown[]) => Promise<unknown>
const outcome = await job(...args).then(
  (value): Outcome => ({ value }),
  (error): Outcome => ({ failure: { name: error.name, message: error.message } }),
)
parentPort?.postMessage(outcome)
