/**
 * Hides the browser's own bars until the returned function is called, where it lets pages do that; it has to begin with a
 * tap. `onEnd` is called when the user brings them back.
 */
export function enterFullScreen(onEnd: () => void): () => void {
  const root = document.documentElement
  let isOver = false
  const changed = () => {
    if (!document.fullscreenElement && !isOver) onEnd()
  }
  const entering = root.requestFullscreen?.({ navigationUI: 'hide' }).then(
    () => isOver || document.addEventListener('fullscreenchange', changed),
    () => {},
  )
  return () => {
    isOver = true
    document.removeEventListener('fullscreenchange', changed)
    entering?.then(() => document.fullscreenElement && document.exitFullscreen()).catch(() => {})
  }
}
