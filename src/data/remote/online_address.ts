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

function withQuery(address: string, values: Values): string {
  const query = queryText(values)
  return query ? `${address}?${query}` : address
}
