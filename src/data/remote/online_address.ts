import { ServiceOrigins } from '@/core/env/build_settings'

type Values = Readonly<Record<string, string>>

/** Where the gateway answers an online tool, as "vantor/lottery" with its values. */
export function gatewayAddress(path: string, values: Values = {}): string {
  return withQuery(`${ServiceOrigins.gateway}/api/v1/${path}`, values)
}

/** The same for what other people's services answer, as "text/kfc". */
export function outsideAddress(path: string, values: Values = {}): string {
  return withQuery(`${ServiceOrigins.outside}/ext/${path}`, values)
}

function withQuery(address: string, values: Values): string {
  // Services compare addresses: these two are written as in RFC 3986.
  const query = String(new URLSearchParams(values)).replaceAll('*', '%2A').replaceAll('%7E', '~')
  return query ? `${address}?${query}` : address
}
