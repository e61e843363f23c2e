import { ServiceOrigins } from '@/core/env/build_settings'
import { within } from '@/core/within'

/** What a run has measured so far. */
export interface SpeedRun {
  /** Megabits per second of each sample, oldest first. */
  readonly samples: readonly number[]
  /** The same of the sample that is still being taken. */
  readonly running?: number
  readonly bytes: number
  readonly milliseconds: number
}

interface Sample {
  readonly mbps: number
  readonly bytes: number
}

const sampleBytes = 64_000_000
const longestSample = 10_000
const shortestSample = 1000
/** For the head of an answer, and for each next piece of it. */
const patience = 10_000
const reportEvery = 200

/** Takes samples one after another until the time is over. `report` also gets what there is when it fails. */
export async function run(seconds: number, signal: AbortSignal, report: (run: SpeedRun) => void): Promise<SpeedRun> {
  const start = performance.now()
  const elapsed = () => Math.round(performance.now() - start)
  let run: SpeedRun = { samples: [], bytes: 0, milliseconds: 0 }
  try {
    while (elapsed() < seconds * 1000) {
      const { samples, bytes } = run
      const length = Math.max(Math.min(seconds * 1000 - elapsed(), longestSample), shortestSample)
      const sample = await test(length, signal, (part) =>
        report({ samples, running: part.mbps, bytes: bytes + part.bytes, milliseconds: elapsed() }),
      )
      run = { samples: [...samples, sample.mbps], bytes: bytes + sample.bytes, milliseconds: elapsed() }
      report(run)
    }
    return run
  } catch (error) {
    report({ ...run, milliseconds: elapsed() })
    throw error
  }
}

/**
 * How fast one large answer comes in, from its first piece on. The browser itself asks for it: through the relay it would
 * be the speed of the local server's line.
 */
async function test(milliseconds: number, signal: AbortSignal, report: (part: Sample) => void): Promise<Sample> {
  signal.throwIfAborted()
  const connection = new AbortController()
  const close = () => connection.abort()
  signal.addEventListener('abort', close)
  try {
    const address = `${ServiceOrigins.speedTest}/__down?bytes=${sampleBytes}&t=${Date.now()}`
    const { status, body } = await next(fetch(address, { signal: connection.signal, cache: 'no-store' }))
    if (status !== 200) throw new Error(`测速节点返回 ${status}`)
    return await measure(body, milliseconds, report)
  } finally {
    signal.removeEventListener('abort', close)
    close()
  }
}

async function measure(body: Response['body'], milliseconds: number, report: (part: Sample) => void): Promise<Sample> {
  const invalid = new Error('测速数据无效，请重试')
  if (!body) throw invalid
  const reader = body.getReader()
  const first = await next(reader.read())
  const start = performance.now()
  let reported = 0
  let bytes = first.value?.length ?? 0
  // What lay there when the clock started came in before: up to a megabyte.
  let measured = 0
  for (;;) {
    const { done, value } = await next(reader.read())
    const length = value?.length ?? 0
    bytes += length
    measured += length
    const elapsed = Math.floor(performance.now() - start)
    const sample = { mbps: (measured * 8) / elapsed / 1000, bytes }
    if (done || elapsed >= milliseconds) {
      if (elapsed === 0 || measured === 0) throw invalid
      return sample
    }
    if (elapsed - reported < reportEvery) continue
    reported = elapsed
    report(sample)
  }
}

function next<T>(work: Promise<T>): Promise<T> {
  return within(patience, work).catch(() => {
    throw new Error('测速节点没有响应，请检查网络后重试')
  })
}
