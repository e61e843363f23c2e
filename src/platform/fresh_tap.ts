import { ports } from '@/core/ports'

/**
 * Browsers open choosers, share sheets and windows only right after a tap. True when one may open now; when the last
 * tap is too old, the user is asked for another, and false means that they turned away.
 */
export async function ensureFreshTap(): Promise<boolean> {
  return navigator.userActivation?.isActive !== false || ports.askForTap()
}
