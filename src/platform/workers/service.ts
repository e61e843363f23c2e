import { LongText } from '@/core/long_text'
import { type CopiedText, changeText } from '@/core/text_builder'
import { type Limit, workerRunner } from './run_in_worker'
import { type Operations, serve } from './serve'

/**
 * Below this size the work ends sooner than a worker would start, also with a text that was made to take long: the time of
 * many operations can grow with the square of its length.
 */
const largestInPlace = 20_000

/** An operation's arguments. A text can also be given as the editor holds it: `text.content`. */
type Given<Args extends unknown[]> = {
  [At in keyof Args]: string extends Args[At] ? Args[At] | LongText : Args[At]
}

/** What an operation has put together as a `CopiedText` arrives as a text. */
type Received<Result> = Result extends CopiedText
  ? string
  : Result extends { readonly text: CopiedText }
    ? Omit<Result, 'text'> & { readonly text: string }
    : Result

type Run<T extends Operations> = <Name extends keyof T & string>(
  name: Name,
  args: Given<Parameters<T[Name]>>,
  signal?: AbortSignal,
) => Promise<Received<Awaited<ReturnType<T[Name]>>>>

interface Service<T extends Operations> {
  /**
   * Small inputs in place, larger ones in the worker. Aborting the signal ends the work. A function among the arguments,
   * such as a task's `report`, is called back from the worker, with one value.
   */
  readonly run: Run<T>
  /** For operations that use a pattern typed by the user: some patterns would run for years, so they are ended soon. */
  readonly runRegex: Run<T>
}

interface ServiceOptions<T extends Operations> {
  /** Operations that take long with small inputs too: they never run in the page. */
  always?: readonly (keyof T & string)[]
  /** For those that a short input can keep busy for ever. */
  limit?: Limit
  /** Each run has a worker of its own, for code that can't be trusted to give its memory back. */
  fresh?: boolean
}

/**
 * Runs a family's operations so that the page stays quick. The module that makes a service is its worker's code as well:
 * there this serves the operations.
 */
export function service<T extends Operations>(
  operations: T,
  startWorker: () => Worker,
  { always = [], limit, fresh }: ServiceOptions<T> = {},
): Service<T> {
  if ('WorkerGlobalScope' in globalThis) serve(operations)
  const runInWorker = workerRunner(startWorker, fresh)

  const run = async (name: keyof T & string, args: readonly unknown[], signal?: AbortSignal) => {
    if (always.includes(name) || sizeOf(args) > largestInPlace) return runInWorker(name, args, signal, limit)
    const result = await operations[name]?.(...args.map((given) => (given instanceof LongText ? String(given) : given)))
    return changeText(result, String)
  }
  const runRegex = (name: keyof T & string, args: readonly unknown[], signal?: AbortSignal) =>
    runInWorker(name, args, signal, {
      seconds: 2,
      sentence: '正则表达式运行超过 2 秒，已停止。请简化表达式或缩短文本后重试',
    })

  return { run: run as Run<T>, runRegex: runRegex as Run<T> }
}

/** Characters of texts and bytes of data, wherever they stand in the arguments. */
function sizeOf(value: unknown): number {
  if (typeof value === 'string' || value instanceof LongText) return value.length
  if (value instanceof Blob) return value.size
  if (value instanceof ArrayBuffer || ArrayBuffer.isView(value)) return value.byteLength
  if (value instanceof ImageData || value instanceof ImageBitmap || value instanceof OffscreenCanvas)
    return value.width * value.height * 4
  if (typeof value !== 'object' || value === null) return 1
  let size = 0
  for (const part of Object.values(value)) {
    size += sizeOf(part)
    if (size > largestInPlace) break
  }
  return size
}
