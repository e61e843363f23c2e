/**
 * The height of the on-screen keyboard; 0 while it is closed. It covers the page without resizing it; only the visible
 * part becomes lower.
 */
export function heightOfKeyboard(): number {
  const visible = window.visualViewport
  const covered = visible ? window.innerHeight - visible.height * visible.scale : 0
  return covered > 150 ? Math.round(covered) : 0
}

/** Where it begins, from the top of the page; undefined while it is closed. */
export function topOfKeyboard(): number | undefined {
  const visible = window.visualViewport
  return visible && heightOfKeyboard() > 0 ? Math.round(visible.offsetTop + visible.height) : undefined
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
