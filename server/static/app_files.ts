import { createHash } from 'node:crypto'
import { existsSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { brotliCompressSync } from 'node:zlib'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono, type MiddlewareHandler } from 'hono'
import { etag, RETAINED_304_HEADERS } from 'hono/etag'
import { policyOf } from '../headers'

/** Serves the built app. Addresses such as /tool/text-sorter lead to the app's own form of them, /#/tool/text-sorter. */
export function appFiles(folder: string, relayToken: string): Hono {
  const newestPage = keepPage(join(folder, 'index.html'), relayToken)
  const page = (c: Context) => {
    const { html, packed, headers } = newestPage()
    const takesPacked = c.req.header('accept-encoding')?.includes('br')
    return takesPacked ? c.body(packed, 200, { ...headers, 'Content-Encoding': 'br' }) : c.body(html, 200, headers)
  }
  const files = serveStatic({
    root: folder,
    precompressed: true,
    onFound: (path, c) => {
      const isPreview = path === join(folder, 'preview.html')
      // The user's own documents run there, with any script, but as pages of nobody.
      if (isPreview) c.header('Content-Security-Policy', "sandbox allow-scripts; frame-ancestors 'self'")
      // Names under built/ change with their content. The preview never does, and no service worker may keep it.
      const lasting = isPreview || path.startsWith(join(folder, 'built'))
      c.header('Cache-Control', lasting ? 'public, max-age=31536000, immutable' : 'no-cache')
      const { mtimeMs, size } = statSync(path)
      c.header('ETag', `"${mtimeMs}-${size}"`)
    },
  })

  const wholeOrPart: MiddlewareHandler = (c, next) =>
    files(c, next).catch((error) => {
      // A part that lies behind the end of the file, or ends before it begins.
      if (error.code === 'ERR_OUT_OF_RANGE') return c.body(null, 416)
      throw error
    })

  return (
    new Hono()
      // A browser takes the headers of "not modified" for those of the file that it has kept.
      .use(etag({ retainedHeaders: [...RETAINED_304_HEADERS, 'Content-Security-Policy'] }))
      .get('/', page)
      .get('/index.html', page)
      .get('*', wholeOrPart)
      .get('*', (c) => {
        const { pathname, search } = new URL(c.req.url)
        const isPage = c.req.header('accept')?.includes('text/html')
        return isPage ? c.redirect(`/#${pathname}${search}`) : c.notFound()
      })
  )
}

/** Every start of the app waits for this page, so it lies ready. It is made anew when its file has changed. */
function keepPage(path: string, relayToken: string) {
  const make = (changed: number) => {
    const source = readFileSync(path, 'utf8')
    const html = source.replace('<head>', `<head><meta name="relay-token" content="${relayToken}">`)
    return {
      changed,
      html,
      packed: brotliCompressSync(html),
      headers: {
        'Content-Type': 'text/html; charset=UTF-8',
        'Cache-Control': 'no-cache',
        'Content-Security-Policy': policyOf(source),
        Vary: 'Accept-Encoding',
        ETag: `"${createHash('sha256').update(html).digest('base64url')}"`,
      },
    }
  }
  let kept = existsSync(path) ? make(statSync(path).mtimeMs) : undefined
  return () => {
    const { mtimeMs } = statSync(path)
    if (kept?.changed !== mtimeMs) kept = make(mtimeMs)
    return kept
  }
}
