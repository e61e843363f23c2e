/**
 * Small copies of stored texts that can be read before anything is drawn, which the database can't promise.
 * The database stays the truth; a browser that refuses storage simply has no copy.
 */
export const EarlyCopy = {
  read(key: string): string | undefined {
    try {
      return localStorage.getItem(key) ?? undefined
    } catch {
      return undefined
    }
  },

  write(key: string, text: string): void {
    try {
      localStorage.setItem(key, text)
    } catch {
      // Without the copy the next start shows the default look for a moment.
    }
  },

  /** Reads it for the last time. */
  take(key: string): string | undefined {
    const text = EarlyCopy.read(key)
    if (text !== undefined) localStorage.removeItem(key)
    return text
  },

  /** The same for all whose keys begin so. */
  takeAll(beginning: string): readonly string[] {
    try {
      const keys = Object.keys(localStorage).filter((key) => key.startsWith(beginning))
      return keys.flatMap((key) => EarlyCopy.take(key) ?? [])
    } catch {
      return []
    }
  },
}
