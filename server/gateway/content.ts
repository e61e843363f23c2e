import { Hono } from 'hono'
import { appVersion, appVersionCode } from '@/core/env/app_version'
import type { ServiceContext } from '../context'
import { announcements, releaseNotes } from './news'
import { rankings } from './rankings'

/** By names such as "tool.zip". What isn't named is on. */
export type FeatureSwitches = Readonly<Record<string, { readonly enabled: boolean }>>

/** What everybody may read, signed in or not. */
export function contentRoutes({ database }: ServiceContext, features: FeatureSwitches): Hono {
  const routes = new Hono()

  routes.get('/api/v1/config', (c) => c.json({ features }))
  routes.get('/api/v1/tools/rankings', async (c) => c.json(await rankings(database)))
  routes.get('/api/v1/announcements', (c) => c.json(announcements))
  routes.get('/api/v1/releases/notes', (c) => c.json(releaseNotes))

  // The app comes from this very server, so a reload always gives the newest one.
  routes.get('/api/v1/app/update', (c) =>
    c.json({
      data: {
        has_update: false,
        update_required: false,
        version_name: appVersion,
        version_code: appVersionCode,
        minimum_supported_code: appVersionCode,
        platform: c.req.query('platform') ?? '',
        channel: c.req.query('channel') ?? '',
        changelog: [],
        targets: [],
      },
    }),
  )

  return routes
}
