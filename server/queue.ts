import { leaveTurn } from './turns'

interface Place {
  /** Whose run it is. */
  readonly owner: string
  /** Gives up the place of a run that waits. */
  readonly signal?: AbortSignal
}

/** Begins a run when it is its turn. */
export type Queue = <Value>(run: () => Promise<Value>, place: Place) => Promise<Value>

interface Turn {
  readonly owner: string
  readonly begin: () => void
}

/** Lets so many runs go on at a time, and so many of each owner. The next one is of whoever has the fewest. */
export function openQueue(most: number, own = 1): Queue {
  const running: string[] = []
  const waiting = new Set<Turn>()
  const count = ({ owner }: Turn) => running.filter((other) => other === owner).length

  const beginNext = () => {
    if (running.length >= most) return
    let [next] = waiting
    for (const turn of waiting) if (next && count(turn) < count(next)) next = turn
    if (!next || count(next) >= own) return
    waiting.delete(next)
    running.push(next.owner)
    next.begin()
  }

  return async (run, { owner, signal }) => {
    signal?.throwIfAborted()
    leaveTurn()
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
      running.splice(running.indexOf(owner), 1)
      beginNext()
    }
  }
}
