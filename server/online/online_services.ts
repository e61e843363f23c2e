import { Hono } from 'hono'
import type { ServiceContext } from '../context'
import { withDetail } from '../requests'
import type { Ask } from './ask'
import { avatars } from './avatars'
import { broughtServices } from './brought_services'
import { goldPrices } from './gold_prices'
import { morningPaper } from './morning_paper'
import { phoneLocation } from './phone_location'
import type { SourceAddresses } from './sources'
import { stockRanking } from './stock_ranking'
import { typhoon } from './typhoon'

/** What answers the online tools. A refusal is `{ detail }` with its status. */
export function onlineServices(context: ServiceContext, ask: Ask, addresses: SourceAddresses): Hono {
  const routes = new Hono()
  routes.onError(withDetail(context))
  const services = [
    avatars(),
    broughtServices(addresses),
    goldPrices(ask),
    morningPaper(ask),
    phoneLocation(),
    stockRanking(ask),
    typhoon(ask),
  ]
  for (const service of services) routes.route('/', service)
  return routes
}
