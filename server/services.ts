import type { Hono } from 'hono'
import type { ServiceContext } from './context'

/** The services that the local server offers besides the app and the relay. */
export function services(_context: ServiceContext): readonly Hono[] {
  return []
}
