interface TryLimit {
  /** Counts one try; false when none is left. */
  take(key: string): boolean
  /** Forgets the latest try of a key, because it was a good one. */
  giveBack(key: string): void
  clear(key: string): void
}

/** Allows `most` tries within any `span` milliseconds for each key. Kept in memory. */
export function tryLimit(most: number, span: number): TryLimit {
  const tries = new Map<string, number[]>()
  const recent = (key: string) => (tries.get(key) ?? []).filter((time) => time > Date.now() - span)

  return {
    take(key) {
      if (tries.size > 10_000) for (const known of tries.keys()) if (recent(known).length === 0) tries.delete(known)
      const times = recent(key)
      if (times.length >= most) return false
      tries.set(key, [...times, Date.now()])
      return true
    },
    giveBack(key) {
      tries.set(key, recent(key).slice(0, -1))
    },
    clear(key) {
      tries.delete(key)
    },
  }
}
