import { parseUri, toUrl } from '@/core/uri'
import { ensureFreshTap } from './fresh_tap'

/** Addresses of these kinds would run or show foreign content as our own, or reach into the device. */
const refusedSchemes = new Set(['javascript:', 'data:', 'blob:', 'file:', 'vbscript:', 'about:'])

/** Only absolute addresses with a host are opened: web pages and links into other apps. */
export function parseExternalUrl(text: string): URL | undefined {
  const url = toUrl(text)
  // Older browsers know no host in another app's link.
  const host = url && parseUri(url.href)?.authority?.host
  return host && !refusedSchemes.has(url.protocol) ? url : undefined
}

/** Opens an address outside the app. False when it can't be opened or the user turned away. */
export async function openExternalUrl(text: string): Promise<boolean> {
  const url = parseExternalUrl(text)
  if (!url || !(await ensureFreshTap())) return false
  const link = document.createElement('a')
  link.href = url.href
  link.rel = 'noopener noreferrer'
  // Another app's link would leave an empty window behind.
  if (/^https?:$/.test(url.protocol)) link.target = '_blank'
  link.click()
  return true
}
