import { statSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono } from 'hono'
import { compress } from 'hono/compress'
import { etag, RETAINED_304_HEADERS } from 'hono/etag'
import { policyOf } from '../headers'

/** Serves the built app. Addresses such as /tool/text-sorter lead to the app's own form of them, /#/tool/text-sorter. */
export function appFiles(folder: string, relayToken: string): Hono {
  const page = async (c: Context) => {
    const html = await readFile(join(folder, 'index.html'), 'utf8')
    return c.html(html.replace('<head>', `<head><meta name="relay-token" content="${relayToken}">`), 200, {
      'Cache-Control': 'no-cache',
      'Content-Security-Policy': policyOf(html),
    })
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

  return (
    new Hono()
      // A browser takes the headers of "not modified" for those of the file that it has kept.
      .use(etag({ retainedHeaders: [...RETAINED_304_HEADERS, 'Content-Security-Policy'] }))
      .get('/', compress(), page)
      .get('/index.html', compress(), page)
      .get('*', files)
      .get('*', (c) => {
        const { pathname, search } = new URL(c.req.url)
        const isPage = c.req.header('accept')?.includes('text/html')
        return isPage ? c.redirect(`/#${pathname}${search}`) : c.notFound()
      })
  )
}
