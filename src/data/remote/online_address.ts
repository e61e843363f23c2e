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

/** Where a view finds a picture of another site. Pages load only what comes over HTTPS; the gateway passes on the rest. */
export function pictureAddress(url: string): string {
  return /^http:/i.test(url) ? gatewayAddress('vantor/media-proxy', { url }) : url
}

function withQuery(address: string, values: Values): string {
  const query = queryText(values)
  return query ? `${address}?${query}` : address
}
