/** An ordinary tap: a button, a card, opening a tool. */
export const tap = () => vibrate(10)
/** Choosing: a tab, a chip, a switch, a star. */
export const select = () => vibrate(5)
/** An action has succeeded. */
export const success = () => vibrate(20)
/** An action has failed. */
export const warn = () => vibrate(40)
/** Something that one waited for has ended: felt in a pocket. */
export const alarm = () => vibrate([400, 200, 400, 200, 400])

function vibrate(pattern: VibratePattern): void {
  // Browsers complain when a page vibrates before it was ever touched.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(pattern)
}
