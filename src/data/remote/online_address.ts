import { ServiceOrigins } from '@/core/env/build_settings'

/** Where the gateway answers an online tool, as "vantor/lottery" with its values. */
export function gatewayAddress(path: string, values: Readonly<Record<string, string>> = {}): string {
  // Services compare addresses: these two are written as in RFC 3986.
  const query = String(new URLSearchParams(values)).replaceAll('*', '%2A').replaceAll('%7E', '~')
  return `${ServiceOrigins.gateway}/api/v1/${path}${query && `?${query}`}`
}
