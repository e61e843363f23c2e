/** An ordinary tap: a button, a card, opening a tool. */
export const tap = () => vibrate(10)
/** Choosing: a tab, a chip, a switch, a star. */
export const select = () => vibrate(5)
/** An action has succeeded. */
export const success = () => vibrate(20)
/** An action has failed. */
export const warn = () => vibrate(40)

function vibrate(milliseconds: number): void {
  // Browsers complain when a page vibrates before it was ever touched.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds)
}
