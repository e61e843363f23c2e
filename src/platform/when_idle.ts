/** Runs what can wait as soon as the browser has nothing better to do. */
function whenIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  else setTimeout(work, 1000)
}

/** Runs what the first seconds do without: they belong to what the user sees and does. */
export function whenAtRest(work: () => void): void {
  setTimeout(() => whenIdle(work), 3000)
}

/** Runs what the page is seen without, right after it was drawn. Returns the function that calls it off. */
export function whenSeen(work: () => void): () => void {
  let task: ReturnType<typeof setTimeout> | undefined
  const frame = requestAnimationFrame(() => {
    task = setTimeout(work)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(task)
  }
}
