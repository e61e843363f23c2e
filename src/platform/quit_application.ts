/** Closes the app. A browser keeps a window that the user opened; there the app ends on an empty page. */
export function quitApplication(): void {
  window.close()
  if (window.closed) return
  console.debug('The browser keeps this window, leaving the page instead.')
  location.replace('about:blank')
}
