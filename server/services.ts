import type { Hono } from 'hono'
import { accountService } from './account/account_service'
import { openAccounts } from './account/accounts'
import type { ServiceContext } from './context'
import { echo } from './echo'
import { functionsGateway } from './functions/functions_gateway'
import { gateway } from './gateway/gateway'
import { legalPages } from './legal/legal_pages'
import { livePhotos } from './live_photo/live_photos'
import { openSources } from './online/ask'
import { onlineServices } from './online/online_services'
import { publishedMedia } from './online/published_media'
import { missingTools, type SourceAddresses, sourceAddresses } from './online/sources'
import { presentations } from './presentations/presentations'
import { printable } from './printable'
import type { RelayOptions } from './relay/relay'
import { testSwitches } from './test_switches'

export interface ServiceOptions extends ServiceContext {
  /** Lets requests slow down or replace the services' answers; never in ordinary use. */
  readonly testSwitches?: boolean
  readonly relay: RelayOptions
  /** Where the sources of the online tools are; as the settings say unless given. */
  readonly sources?: SourceAddresses
}

/** The services that the local server offers besides the app and the relay. */
export function services(given: ServiceOptions): readonly Hono[] {
  const options: ServiceOptions = { ...given, print: (line) => given.print(printable(line)) }
  const accounts = openAccounts(options)
  const addresses = options.sources ?? sourceAddresses()
  const ask = openSources(options, addresses)
  const findMedia = publishedMedia(options.relay.isAllowed)
  const cloud = gateway(options, accounts, missingTools(addresses))
  return [
    ...(options.testSwitches ? [testSwitches()] : []),
    accountService(options, accounts, cloud.removeAccount),
    cloud.routes,
    functionsGateway(options, cloud.sessions, ask, findMedia),
    onlineServices(options, ask, addresses, findMedia),
    livePhotos(options),
    presentations(options, ask, cloud.sessions),
    legalPages(),
    echo(),
  ]
}
