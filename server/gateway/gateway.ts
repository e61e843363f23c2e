import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { Accounts } from '../account/accounts'
import type { ServiceContext } from '../context'
import { inpaintRoutes } from '../images/inpaint'
import { openCloudStates } from './cloud_states'
import { contentRoutes } from './content'
import { openToolUses } from './events'
import { openFeedback } from './feedback'
import { meRoutes } from './me'
import { otherSignInRoutes } from './other_sign_in'
import { openSessions } from './sessions'
import { syncRoutes } from './sync'

/** The account-bound and the public services under /api/v1. A refusal is `{ detail }` with its status. */
export function gateway(context: ServiceContext, accounts: Accounts) {
  const sessions = openSessions(context, accounts)
  const states = openCloudStates(context)
  const uses = openToolUses(context)
  const feedback = openFeedback(context, sessions)

  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof HTTPException) return c.json({ detail: error.message }, error.status)
    context.print(`云服务出错：${error.message}`)
    return c.json({ detail: '服务暂时出错，请稍后再试' }, 500)
  })
  for (const group of [
    sessions.routes,
    syncRoutes(sessions, states),
    meRoutes(sessions, states),
    uses.routes,
    feedback.routes,
    contentRoutes(states, uses),
    otherSignInRoutes(),
    inpaintRoutes(sessions),
  ]) {
    routes.route('/', group)
  }

  return {
    routes,
    sessions,
    /** Deletes everything that a user has here. */
    async forget(userId: string): Promise<void> {
      for (const part of [sessions, states, feedback]) await part.forget(userId)
    },
  }
}
