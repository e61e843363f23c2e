/** Begins a run when it is its turn. An abort gives up the place of one that waits. */
export type Queue = <Value>(run: () => Promise<Value>, signal?: AbortSignal) => Promise<Value>

/** Lets so many runs go on at a time. The others wait in their order. */
export function openQueue(most: number): Queue {
  let running = 0
  const waiting = new Set<() => void>()

  const turn = (signal?: AbortSignal) =>
    new Promise<void>((begin, leave) => {
      waiting.add(begin)
      const giveUp = () => {
        waiting.delete(begin)
        leave(signal?.reason)
      }
      signal?.addEventListener('abort', giveUp, { once: true })
    })

  return async (run, signal) => {
    signal?.throwIfAborted()
    if (running < most) running++
    else await turn(signal)
    try {
      return await run()
    } finally {
      // The place goes on to the next one.
      const [next] = waiting
      if (next) waiting.delete(next)
      else running--
      next?.()
    }
  }
}
