import { ServiceOrigins } from '@/core/env/build_settings'

/** Where the gateway answers an online tool, as "vantor/lottery" with its values. */
export function gatewayAddress(path: string, values: Readonly<Record<string, string>> = {}): string {
  const query = String(new URLSearchParams(values))
  return `${ServiceOrigins.gateway}/api/v1/${path}${query && `?${query}`}`
}
