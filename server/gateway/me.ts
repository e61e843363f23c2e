import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { bodyObject, shortBody } from '../requests'
import { putSettings } from './cloud_state'
import type { CloudStates } from './cloud_states'
import type { Sessions } from './sessions'

const longestSettings = 64 * 1024

/** The signed-in user's preferences and devices. */
export function meRoutes(sessions: Sessions, states: CloudStates): Hono {
  const routes = new Hono()

  routes.patch('/api/v1/me/preferences', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const given = await bodyObject(c)
    const { values, version } = await states.change(userId, (state) => {
      const values = { ...state.settings.values, ...given }
      if (JSON.stringify(values).length > longestSettings) throw new HTTPException(413, { message: '设置内容太多' })
      putSettings(state, values)
      return state.settings
    })
    return c.json({ values, version })
  })

  routes.get('/api/v1/me/devices', async (c) => c.json(await sessions.devicesOf((await sessions.of(c)).userId)))

  return routes
}
