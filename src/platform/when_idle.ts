/** Runs what can wait as soon as the browser has nothing better to do. */
function whenIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  else setTimeout(work, 1000)
}

/** Runs what the first seconds do without: they belong to what the user sees and does. */
export function whenAtRest(work: () => void): void {
  setTimeout(() => whenIdle(work), 3000)
}
