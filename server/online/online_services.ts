import { Hono } from 'hono'
import type { ServiceContext } from '../context'
import { withDetail } from '../requests'
import type { Ask } from './ask'
import { avatars } from './avatars'
import { broughtServices } from './brought_services'
import { morningPaper } from './morning_paper'
import { phoneLocation } from './phone_location'
import type { SourceAddresses } from './sources'

/** What answers the online tools. A refusal is `{ detail }` with its status. */
export function onlineServices(context: ServiceContext, ask: Ask, addresses: SourceAddresses): Hono {
  const routes = new Hono()
  routes.onError(withDetail(context))
  for (const service of [morningPaper(ask), phoneLocation(), avatars(), broughtServices(addresses)])
    routes.route('/', service)
  return routes
}
