import { isIP } from 'node:net'
import { type Context, Hono } from 'hono'
import { type Front, visitorOf } from './front'
import { sharedPictures } from './gateway/picture_links'
import { pageHeaders } from './headers'
import { mediaRelay } from './online/media_relay'
import { relay } from './relay/relay'
import { clientAddress } from './requests'
import { type ServiceOptions, services } from './services'
import { inTurn } from './visitor_turns'

interface AppOptions extends ServiceOptions {
  /** Without it the server is for this machine and the home network. */
  readonly front?: Front
}

/** All that the local server answers besides the files of the app. */
export function createApp({ front = { names: [], proxies: [] }, ...options }: AppOptions): Hono {
  const app = new Hono()
  app.use(async (c: Context, next) => {
    const sender = c.env?.incoming?.socket?.remoteAddress ?? 'local'
    c.set('visitor', visitorOf(sender, c.req.header('x-forwarded-for') ?? '', front.proxies))
    const { hostname } = new URL(c.req.url)
    if (!isLocalName(hostname) && !front.names.includes(hostname)) return c.text('请用启动时显示的地址打开。', 421)
    if (isFromOtherSite(c)) return c.text('其他网站不能使用本服务。', 403)
    await next()
    // Nobody reads it: the file or connection that it comes from would stay open.
    if (c.req.method === 'HEAD' || c.env?.incoming?.socket?.destroyed) await c.res.body?.cancel()
    // "Not modified" leaves the page its own headers: new ones would take the place of its policy.
    if (c.res.status === 304) return
    for (const [name, value] of Object.entries(pageHeaders)) if (!c.res.headers.has(name)) c.header(name, value)
  })
  app.use(inTurn(clientAddress))
  app.route('/', relay(options.relay))
  for (const service of services(options)) app.route('/', service)
  app.route('/', mediaRelay(options.relay.isAllowed))
  return app
}

/** Another site can let its name lead to this machine, and would then count as this server's own page. */
function isLocalName(host: string): boolean {
  return host === 'localhost' || isIP(host.replace(/^\[|\]$/g, '')) > 0
}

/** Whether a page of another site asks, which every site open in the browser can. Links to the app may stand anywhere. */
function isFromOtherSite(c: Context): boolean {
  // Uploaded pictures are for everyone who was given their address.
  if (c.req.method === 'GET' && c.req.path.startsWith(sharedPictures)) return false
  const site = c.req.header('sec-fetch-site')
  const isLink = c.req.method === 'GET' && c.req.header('sec-fetch-mode') === 'navigate'
  if (site) return site !== 'same-origin' && site !== 'none' && !isLink
  // Outside https and localhost browsers send only this, and not for pictures and the like.
  const origin = c.req.header('origin')
  return origin !== undefined && origin.replace(/^https?:\/\//, '') !== c.req.header('host')
}
