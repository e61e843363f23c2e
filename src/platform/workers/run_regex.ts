import { FormatError } from '@/core/errors'
import { type Given, type Operations, runInWorker, type WorkerOf } from './run_in_worker'

const longestSeconds = 2

/**
 * Runs an operation that uses a pattern typed by the user. Some patterns would run for years, so it works in the
 * service's worker, whatever the size, and is ended after two seconds.
 */
export async function runRegex<T extends Operations, Name extends keyof T & string>(
  startWorker: WorkerOf<T>,
  name: Name,
  args: Given<Parameters<T[Name]>>,
  signal?: AbortSignal,
): Promise<Awaited<ReturnType<T[Name]>>> {
  signal?.throwIfAborted()
  const run = new AbortController()
  const tooLong = new FormatError(`正则表达式运行超过 ${longestSeconds} 秒，已停止。请简化表达式或缩短文本后重试`)
  const limit = setTimeout(() => run.abort(tooLong), longestSeconds * 1000)
  signal?.addEventListener('abort', () => run.abort(signal.reason), { once: true })
  try {
    return await runInWorker(startWorker, name, args, run.signal)
  } finally {
    clearTimeout(limit)
  }
}
