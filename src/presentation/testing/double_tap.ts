import type { Locator } from 'vitest/browser'

/** Two taps in quick succession. However busy the machine is, the second bears the time at which a finger would have made it. */
export async function doubleTap(button: Locator): Promise<void> {
  // The taps of the test before are over.
  await new Promise((next) => setTimeout(next, 400))
  const { left, top, width, height } = button.element().getBoundingClientRect()
  const taps = [1, 2].map((detail) => new MouseEvent('click', { bubbles: true, cancelable: true, detail }))
  for (const tap of taps) {
    // The second hits what the first has brought there.
    document.elementFromPoint(left + width / 2, top + height / 2)?.dispatchEvent(tap)
    await new Promise((next) => setTimeout(next, 100))
  }
}
