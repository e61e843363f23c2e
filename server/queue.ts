interface Place {
  /** Whose run it is. */
  readonly owner: string
  /** Gives up the place of a run that waits. */
  readonly signal?: AbortSignal
}

/** Begins a run when it is its turn. */
export type Queue = <Value>(run: () => Promise<Value>, place: Place) => Promise<Value>

/** Lets so many runs go on at a time, one of each owner. The others wait in their order, but nobody for a single owner's many. */
export function openQueue(most: number): Queue {
  const running = new Set<string>()
  const waiting = new Set<{ readonly owner: string; readonly begin: () => void }>()

  const beginNext = () => {
    for (const turn of waiting) {
      if (running.size >= most) return
      if (running.has(turn.owner)) continue
      waiting.delete(turn)
      running.add(turn.owner)
      turn.begin()
    }
  }

  return async (run, { owner, signal }) => {
    signal?.throwIfAborted()
    await new Promise<void>((begin, leave) => {
      const turn = { owner, begin }
      const giveUp = () => {
        waiting.delete(turn)
        leave(signal?.reason)
      }
      signal?.addEventListener('abort', giveUp, { once: true })
      waiting.add(turn)
      beginNext()
    })
    try {
      return await run()
    } finally {
      running.delete(owner)
      beginNext()
    }
  }
}
