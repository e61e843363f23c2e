import { useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useNavigator } from '@/presentation/routing/page_stack'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { failureOf } from '../failure_of'

export type SignIn = ReturnType<typeof useSignIn>['signIn']

/** Runs a sign-in, says how it ended, in its own words if it has any, and closes the page after a success. */
export function useSignIn() {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const [busy, setBusy] = useState(false)

  const signIn = async (run: () => Promise<unknown>, doneText: string) => {
    setBusy(true)
    // Whoever reads the terms in the meantime has opened them above this page.
    const close = navigator.closerOfPage()
    let done = doneText
    const signingIn = async () => {
      const said = await run()
      if (typeof said === 'string') done = said
    }
    const failure = await failureOf(signingIn())
    if (!isShown()) return
    setBusy(false)
    showTopNotice(failure ?? done, failure ? 'error' : 'info')
    // A refused nickname is said, but its user has signed in all the same.
    if (!failure || AuthSessionController.loggedIn) close()
  }

  return { busy, signIn }
}
