import { expect } from 'vitest'

/**
 * The phone's own way back, as soon as there is a step to take.
 * `history.back()` would take the last step of the frame that the test runs in, too, and end the whole run.
 */
export async function systemBack(): Promise<void> {
  await expect.poll(() => navigation.canGoBack).toBe(true)
  navigation.back()
}
