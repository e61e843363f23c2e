/** Small texts that live as long as their tab, also while the phone has dropped the page in it. */
export const TabCopy = {
  read(key: string): string | undefined {
    try {
      return sessionStorage.getItem(key) ?? undefined
    } catch {
      return undefined
    }
  },

  /** Nothing takes the last one away. */
  write(key: string, text: string | undefined): void {
    try {
      if (text === undefined) sessionStorage.removeItem(key)
      else sessionStorage.setItem(key, text)
    } catch {
      // A browser that refuses storage, or a text too long for it: then the page begins anew.
    }
  },

  clear(): void {
    try {
      sessionStorage.clear()
    } catch {
      // The same browser has kept nothing.
    }
  },
}
