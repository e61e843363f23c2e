import { Hono } from 'hono'
import type { Accounts } from '../account/accounts'
import type { ServiceContext } from '../context'
import { inpaintRoutes } from '../images/inpaint'
import { openPictureLinks } from '../online/picture_links'
import { withDetail } from '../requests'
import { openCloudStates } from './cloud_states'
import { contentRoutes, type FeatureSwitches } from './content'
import { openToolUses } from './events'
import { openFeedback } from './feedback'
import { meRoutes } from './me'
import { otherSignInRoutes } from './other_sign_in'
import { openSessions } from './sessions'
import { syncRoutes } from './sync'

/** The account-bound and the public services under /api/v1. A refusal is `{ detail }` with its status. */
export function gateway(context: ServiceContext, accounts: Accounts, features: FeatureSwitches) {
  const sessions = openSessions(context, accounts)
  const states = openCloudStates(context)
  const uses = openToolUses(context)
  const feedback = openFeedback(context, sessions)
  const pictureLinks = openPictureLinks(context, sessions)

  const routes = new Hono()
  routes.onError(withDetail(context))
  for (const group of [
    sessions.routes,
    syncRoutes(sessions, states),
    meRoutes(sessions, states),
    uses.routes,
    feedback.routes,
    contentRoutes(states, uses, features),
    otherSignInRoutes(),
    inpaintRoutes(sessions),
    pictureLinks.routes,
  ]) {
    routes.route('/', group)
  }

  return {
    routes,
    sessions,
    /** Deletes everything that a user has here. */
    async forget(userId: string): Promise<void> {
      for (const part of [sessions, states, feedback, pictureLinks]) await part.forget(userId)
    },
  }
}
