/**
 * Where the on-screen keyboard begins, from the top of the page; undefined while it is closed. It covers the page without
 * resizing it; only the visible part becomes lower.
 */
export function topOfKeyboard(): number | undefined {
  const visible = window.visualViewport
  if (!visible) return undefined
  const covered = window.innerHeight - visible.height * visible.scale
  return covered > 150 ? Math.round(visible.offsetTop + visible.height) : undefined
}

/** Returns the function that ends the watching. */
export function watchKeyboard(changed: () => void): () => void {
  const visible = window.visualViewport
  visible?.addEventListener('resize', changed)
  visible?.addEventListener('scroll', changed)
  return () => {
    visible?.removeEventListener('resize', changed)
    visible?.removeEventListener('scroll', changed)
  }
}
