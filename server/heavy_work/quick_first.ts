import { openPlaces, type Place } from '../fair_queue'

export type WorkState = 'waiting' | 'working'

/** For whom a run is: a quick and a slow one of each visitor go on at a time. */
export interface Visit extends Place {
  /** Hears that the run begins, or waits again. */
  readonly hear?: (state: WorkState) => void
}

/** Milliseconds after which a run counts as slow. */
const patience = 3000

/**
 * Lets so many runs go on at a time, and as many slow ones beside them. A run that turns out to be slow makes room for
 * quick ones: it goes on beside them, or where all places there are taken is put off, which ends it, and begins anew.
 */
export function openQuickFirst(most: number, milliseconds = patience) {
  const [quick, slow] = [openPlaces(most), openPlaces(most)]
  return async <Value>(run: (putOff?: AbortSignal) => Promise<Value>, visit: Visit): Promise<Value> => {
    let leave = await quick.enter(visit)
    const putOff = new AbortController()
    const timer = setInterval(() => {
      const leaveSlow = slow.enterNow(visit.owner)
      if (!leaveSlow && !quick.isWanted()) return
      clearInterval(timer)
      if (!leaveSlow) return putOff.abort()
      leave()
      leave = leaveSlow
    }, milliseconds)
    try {
      visit.hear?.('working')
      return await run(putOff.signal)
    } catch (error) {
      if (error !== putOff.signal.reason) throw error
    } finally {
      clearInterval(timer)
      leave()
    }
    visit.hear?.('waiting')
    leave = await slow.enter(visit)
    try {
      visit.hear?.('working')
      return await run()
    } finally {
      leave()
    }
  }
}
