const interval = 3500

/**
 * Moves a row of full-width pages on, 3.5 seconds after anything last moved. It rests while the row is out of sight,
 * touched, pointed at or used by keyboard, and when less motion is wanted. Returns the function that ends it.
 */
export function advanceByItself(track: HTMLElement): () => void {
  const ended = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  let inSight = false
  let touched = false

  const restart = () => {
    clearTimeout(timer)
    if (inSight && !touched && !document.hidden) timer = setTimeout(advance, interval)
  }

  const advance = () => {
    const inUse =
      track.querySelector(':focus-visible') || (matchMedia('(hover: hover)').matches && track.matches(':hover'))
    if (!inUse && document.documentElement.dataset.motion !== 'reduced') {
      const next = Math.round(track.scrollLeft / track.clientWidth) + 1
      const left = next < track.childElementCount ? next * track.clientWidth : 0
      track.scrollTo({ left, behavior: 'smooth' })
    }
    restart()
  }

  const sight = new IntersectionObserver((seen) => {
    inSight = seen.at(-1)?.isIntersecting ?? false
    restart()
  })
  sight.observe(track)

  const options = { signal: ended.signal, passive: true }
  const hold = (event: Event) => {
    touched = event.type === 'touchstart'
    restart()
  }
  for (const type of ['touchstart', 'touchend', 'touchcancel']) track.addEventListener(type, hold, options)
  document.addEventListener('visibilitychange', restart, options)
  // Caught on its way down, this hears the page around the row scroll as well.
  document.addEventListener('scroll', restart, { ...options, capture: true })

  return () => {
    ended.abort()
    sight.disconnect()
    clearTimeout(timer)
  }
}
