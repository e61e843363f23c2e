import { Hono } from 'hono'
import style from './legal.css?raw'
import privacy from './privacy.html?raw'
import terms from './terms.html?raw'

/** The user agreement and the privacy policy. Keep them true when the app or its services change. */
export function legalPages(): Hono {
  const routes = new Hono()
  routes.get('/app/terms.html', (c) => c.html(page('Tessel用户协议', terms, c.req.query('scheme'))))
  routes.get('/app/privacy.html', (c) => c.html(page('Tessel隐私政策', privacy, c.req.query('scheme'))))
  return routes
}

/** The app names its own colour scheme, "light" or "dark": then the page lies on the app's ground, as do those it leads to. */
function page(title: string, text: string, scheme = ''): string {
  const embedded = ['light', 'dark'].includes(scheme)
  return `<!doctype html>
<html lang="zh-CN"${embedded ? ` class="embedded" style="color-scheme: ${scheme}"` : ''}>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<title>${title}</title>
<style>${style}</style>
</head>
<body><main><h1>${title}</h1>${embedded ? text.replaceAll('.html"', `.html?scheme=${scheme}"`) : text}</main></body>
</html>`
}
