import { leaveTurn } from './visitor_turns'

export interface Place {
  /** Whose run it is. */
  readonly owner: string
  /** Gives up the place of a run that waits. */
  readonly signal?: AbortSignal
}

/** Begins a run when it is its turn. */
export type Queue = <Value>(run: () => Promise<Value>, place: Place) => Promise<Value>

/** Leaves a place to the next one. */
type Leave = () => void

interface Places {
  /** Waits for a place. */
  enter(place: Place): Promise<Leave>
  /** Takes a place that is free. */
  enterNow(owner: string): Leave | undefined
  isWanted(): boolean
}

interface Turn {
  readonly owner: string
  readonly begin: (leave: Leave) => void
}

/** Lets so many runs go on at a time, and so many of each owner. */
export function openFairQueue(most: number, own = 1): Queue {
  const places = openPlaces(most, own)
  return async (run, place) => {
    const leave = await places.enter(place)
    try {
      return await run()
    } finally {
      leave()
    }
  }
}

/** So many places, and so many for each owner. The next one is for whoever has the fewest, and last had one longest ago. */
export function openPlaces(most: number, own = 1): Places {
  const running: string[] = []
  const waiting = new Set<Turn>()
  const count = (owner: string) => running.filter((other) => other === owner).length

  const enterNow = (owner: string) => {
    if (running.length >= most || count(owner) >= own) return undefined
    running.push(owner)
    return () => {
      running.splice(running.indexOf(owner), 1)
      for (const turn of Array.from(waiting)) {
        if (turn.owner !== owner) continue
        waiting.delete(turn)
        waiting.add(turn)
      }
      beginNext()
    }
  }

  const beginNext = () => {
    let [next] = waiting
    for (const turn of waiting) if (next && count(turn.owner) < count(next.owner)) next = turn
    const leave = next && enterNow(next.owner)
    if (!next || !leave) return
    waiting.delete(next)
    next.begin(leave)
  }

  return {
    enterNow,
    isWanted: () => waiting.size > 0,
    async enter({ owner, signal }) {
      signal?.throwIfAborted()
      leaveTurn()
      return new Promise<Leave>((begin, leave) => {
        const turn = { owner, begin }
        const giveUp = () => {
          waiting.delete(turn)
          leave(signal?.reason)
        }
        signal?.addEventListener('abort', giveUp, { once: true })
        waiting.add(turn)
        beginNext()
      })
    },
  }
}
