import { ServiceOrigins } from '@/core/env/build_settings'
import { queryText } from '@/core/uri'

type Values = Readonly<Record<string, string>>

/** Where the gateway answers an online tool, as "vantor/lottery" with its values. */
export function gatewayAddress(path: string, values: Values = {}): string {
  return withQuery(`${ServiceOrigins.gateway}/api/v1/${path}`, values)
}

/** The same for what other people's services answer, as "text/kfc". */
export function outsideAddress(path: string, values: Values = {}): string {
  return withQuery(`${ServiceOrigins.outside}/ext/${path}`, values)
}

/** Where our own service passes on a picture or clip of another site. */
export function relayedAddress(address: string): string {
  return gatewayAddress('vantor/media-proxy', { url: address })
}

/** Where a view finds a picture of another site. Pages show only those that come encrypted; our own service passes on the others. */
export function shownAddress(address: string): string {
  return /^http:/i.test(address) ? relayedAddress(address) : address
}

function withQuery(address: string, values: Values): string {
  const query = queryText(values)
  return query ? `${address}?${query}` : address
}
