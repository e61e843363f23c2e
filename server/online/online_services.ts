import { Hono } from 'hono'
import type { ServiceContext } from '../context'
import { withDetail } from '../requests'
import type { Ask } from './ask'
import { avatars } from './avatars'
import { bloodTypes } from './blood_types'
import { broughtServices } from './brought_services'
import { cloudDrive } from './cloud_drive'
import { dailyEnglish } from './daily_english'
import { feedAnswers } from './feed_answers'
import { garbage } from './garbage'
import { goldPrices } from './gold_prices'
import { hotList } from './hot_list'
import { iconSearch } from './icon_search'
import { lookUps } from './look_ups'
import { lottery } from './lottery'
import { loveTalk } from './love_talk'
import { morningPaper } from './morning_paper'
import { oilPrice } from './oil_price'
import { phoneLocation } from './phone_location'
import type { FindMedia } from './published_media'
import { randomFlower } from './random_flower'
import { rumours } from './rumours'
import { shareLinks } from './share_links'
import type { SourceAddresses } from './sources'
import { stockRanking } from './stock_ranking'
import { translation } from './translation'
import { typhoon } from './typhoon'
import { weather } from './weather'

/** What answers the online tools. A refusal is `{ detail }` with its status. */
export function onlineServices(
  context: ServiceContext,
  ask: Ask,
  addresses: SourceAddresses,
  findMedia: FindMedia,
): Hono {
  const routes = new Hono()
  routes.onError(withDetail(context))
  const services = [
    avatars(),
    bloodTypes(),
    broughtServices(ask, addresses),
    cloudDrive(ask),
    dailyEnglish(ask),
    feedAnswers(ask),
    garbage(),
    goldPrices(ask),
    hotList(ask),
    iconSearch(),
    lookUps(ask),
    lottery(ask),
    loveTalk(context, ask),
    morningPaper(ask),
    oilPrice(ask),
    phoneLocation(),
    randomFlower(ask),
    rumours(ask),
    shareLinks(ask, addresses, findMedia),
    stockRanking(ask),
    translation(ask),
    typhoon(ask),
    weather(ask),
  ]
  for (const service of services) routes.route('/', service)
  return routes
}
