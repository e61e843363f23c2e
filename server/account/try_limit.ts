interface TryLimit {
  /** Counts one try; false when none is left. */
  take(key: string): boolean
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
    clear(key) {
      tries.delete(key)
    },
  }
}
