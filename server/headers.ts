import { createHash } from 'node:crypto'

/** What a page of ours may load and run. `scripts` names what it may run besides the files of the app. */
export function contentPolicy(...scripts: readonly string[]): string {
  return [
    "default-src 'self'",
    `script-src 'self' 'wasm-unsafe-eval' ${scripts.join(' ')}`,
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' blob: data:",
    "img-src 'self' blob: data: https:",
    "media-src 'self' blob: data: https:",
    // Tools ask other sites and devices, and show their pages.
    'connect-src * blob: data:',
    'frame-src * blob:',
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
    "frame-ancestors 'self'",
  ].join('; ')
}

/** The policy of a page that carries scripts in itself: these, letter by letter, and no others. */
export function policyOf(html: string): string {
  const scripts = html.replaceAll('\r\n', '\n').matchAll(/<script(?![^>]*\ssrc=)[^>]*>(.*?)<\/script>/gs)
  return contentPolicy(
    ...Array.from(scripts, ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`),
  )
}

/** Who asks other services. Some answer only what looks like a browser's name. */
export const userAgent = 'Mozilla/5.0 (compatible; tessel/1.0)'

/** For what other services send: opened as a page of its own, it may neither run nor read anything. */
export const foreignContent = { 'Content-Security-Policy': "default-src 'none'; sandbox" }

/** Sent with every answer that has none of its own. */
export const pageHeaders = {
  'X-Content-Type-Options': 'nosniff',
  'Referrer-Policy': 'no-referrer',
  'Content-Security-Policy': contentPolicy(),
}
