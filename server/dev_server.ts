import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Plugin } from 'vite'
import type * as App from './app'
import { openDataFolder } from './data_folder.ts'
import { openDatabase } from './database/database.ts'
import { contentPolicy, pageHeaders } from './headers.ts'
import { relayToken } from './relay/token.ts'

/** Lets Vite's development server answer as the local server does, with the code as it is now. */
export function localServer(): Plugin {
  let token = ''
  return {
    name: 'local-server',
    apply: (_config, { command }) => command === 'serve' && !process.env.VITEST,
    // Vite puts scripts into the page itself.
    config: () => ({
      server: { headers: { ...pageHeaders, 'Content-Security-Policy': contentPolicy("'unsafe-inline'") } },
    }),
    transformIndexHtml: () => [
      { tag: 'meta', attrs: { name: 'relay-token', content: token }, injectTo: 'head-prepend' },
    ],
    async configureServer(vite) {
      const dataDir = await openDataFolder()
      const database = await openDatabase(dataDir, console.log)
      token = await relayToken(database)
      const build = ({ createApp }: typeof App) => {
        const app = createApp({ dataDir, database, print: console.log, relay: { token } })
        // What the server doesn't know is a file of the app: Vite's own.
        app.notFound((c) => {
          ;(c.env as { next(): void }).next()
          return RESPONSE_ALREADY_SENT
        })
        return app
      }
      let latest: { module: typeof App; app: ReturnType<typeof build> } | undefined
      vite.middlewares.use(async (incoming, outgoing, next) => {
        try {
          const module = (await vite.ssrLoadModule('/server/app.ts')) as typeof App
          if (latest?.module !== module) latest = { module, app: build(module) }
          const { app } = latest
          const answer = getRequestListener((request, env) => app.fetch(request, { ...env, next }))
          await answer(incoming, outgoing)
        } catch (error) {
          next(error)
        }
      })
    },
  }
}
