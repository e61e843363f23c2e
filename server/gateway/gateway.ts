import { Hono } from 'hono'
import type { Account, Accounts } from '../account/accounts'
import type { ServiceContext } from '../context'
import type { Database } from '../database/tables'
import { inpaintRoutes } from '../images/inpaint'
import { withDetail } from '../requests'
import { openCloudStates } from './cloud_states'
import { contentRoutes, type FeatureSwitches } from './content'
import { eventRoutes } from './events'
import { feedbackRoutes } from './feedback'
import { meRoutes } from './me'
import { otherSignInRoutes } from './other_sign_in'
import { openPictureLinks } from './picture_links'
import { openSessions } from './sessions'
import { syncRoutes } from './sync'

/** The account-bound and the public services under /api/v1. A refusal is `{ detail }` with its status. */
export function gateway(context: ServiceContext, accounts: Accounts, features: FeatureSwitches) {
  const sessions = openSessions(context, accounts)
  const states = openCloudStates(context)
  const pictureLinks = openPictureLinks(context, sessions)

  const routes = new Hono()
  routes.onError(withDetail(context))
  for (const group of [
    sessions.routes,
    syncRoutes(context, sessions, states),
    meRoutes(sessions, states),
    eventRoutes(context),
    feedbackRoutes(context, sessions),
    contentRoutes(context, features),
    otherSignInRoutes(),
    inpaintRoutes(context, sessions),
    pictureLinks.routes,
  ]) {
    routes.route('/', group)
  }

  return {
    routes,
    sessions,
    /** Deletes an account with all that belongs to it. */
    async removeAccount(account: Account, trx: Database): Promise<void> {
      await states.forget(account.id, trx)
      await accounts.remove(account, trx)
      // Last: a picture that comes from now on finds no account.
      await pictureLinks.forget(account.id)
    },
  }
}
