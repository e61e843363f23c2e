import { LongText } from '@/core/long_text'
import { type Given, type Operations, runInWorker, type WorkerOf } from './run_in_worker'

/** Below this size the work ends sooner than a worker would start. */
const largestInPlace = 200_000

/**
 * Runs one operation of a service: small inputs in place, larger ones in the service's worker, so that the page stays
 * quick. Aborting the signal ends the work.
 */
export async function compute<T extends Operations, Name extends keyof T & string>(
  operations: T,
  startWorker: WorkerOf<T>,
  name: Name,
  args: Given<Parameters<T[Name]>>,
  signal?: AbortSignal,
): Promise<Awaited<ReturnType<T[Name]>>> {
  if (sizeOf(args) > largestInPlace) return runInWorker(startWorker, name, args, signal)
  const operation = operations[name] as T[Name]
  return operation(...args.map((given) => (given instanceof LongText ? String(given) : given))) as Awaited<
    ReturnType<T[Name]>
  >
}

/** Characters of texts and bytes of data, wherever they stand in the arguments. */
function sizeOf(value: unknown): number {
  if (typeof value === 'string' || value instanceof LongText) return value.length
  if (value instanceof Blob) return value.size
  if (value instanceof ArrayBuffer || ArrayBuffer.isView(value)) return value.byteLength
  if (typeof value !== 'object' || value === null) return 1
  let size = 0
  for (const part of Object.values(value)) {
    size += sizeOf(part)
    if (size > largestInPlace) break
  }
  return size
}

/** A service that works where it suits: small inputs in place, larger ones in its worker. */
export function service<T extends Operations>(operations: T, startWorker: WorkerOf<T>) {
  return {
    startWorker,
    run: <Name extends keyof T & string>(name: Name, args: Given<Parameters<T[Name]>>, signal?: AbortSignal) =>
      compute(operations, startWorker, name, args, signal),
  }
}
