/** False when there is surely no network; true promises none. */
export function isOnline(): boolean {
  return navigator.onLine
}

/** Calls `listener` whenever the browser has found a network again. */
export function whenOnline(listener: () => void): void {
  addEventListener('online', listener)
}

/** Whether the server that the app comes from answers now. */
export function isServerThere(): Promise<boolean> {
  return fetch('/', { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )
}
