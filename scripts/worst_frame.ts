import type { Page } from 'playwright'

/** The longest time between two frames of a page, in milliseconds; 17 is the best that a screen shows. */
export function worstFrame(page: Page, milliseconds: number): Promise<number> {
  return page.evaluate(async (milliseconds) => {
    let worst = 0
    let last = performance.now()
    for (const end = last + milliseconds; last < end; ) {
      const now = await new Promise<number>(requestAnimationFrame)
      worst = Math.max(worst, now - last)
      last = now
    }
    return worst
  }, milliseconds)
}
