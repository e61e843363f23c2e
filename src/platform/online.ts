/** Calls `listener` whenever the browser has found a network again. */
export function whenOnline(listener: () => void): void {
  addEventListener('online', listener)
}
