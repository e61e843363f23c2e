import { vi } from 'vitest'

/** The phone shows something else from one time to another. Needs fake dates. */
export function putAway(from: Date, to: Date): void {
  const hidden = vi.spyOn(document, 'hidden', 'get')
  for (const [time, isHidden] of [[from, true] as const, [to, false] as const]) {
    vi.setSystemTime(time)
    hidden.mockReturnValue(isHidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  hidden.mockRestore()
}
