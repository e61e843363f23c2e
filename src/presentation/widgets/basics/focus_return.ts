/** Notes what has the focus. The call gives it back, with a ring around it only if there was one. */
export function noteFocus(): () => void {
  const element = document.activeElement
  if (!(element instanceof HTMLElement)) return () => {}
  // Without being told, browsers draw a ring whenever the last touch was a key, such as the one that signs in.
  const focusVisible = element.matches(':focus-visible')
  return () => element.focus({ preventScroll: true, focusVisible })
}
