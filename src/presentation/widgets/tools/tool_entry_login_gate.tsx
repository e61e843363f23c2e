import { type ReactNode, useEffect, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import type { ToolItem } from '@/domain/entities/tool_item'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './tool_entry_login_gate.module.css'

/** Around the few tool pages that want a signed-in user as soon as they open. Whoever doesn't sign in is led back. */
export function ToolEntryLoginGate({ tool, children }: { tool: ToolItem; children: ReactNode }) {
  const navigator = useNavigator()
  const [redirecting, setRedirecting] = useState(!AuthSessionController.loggedIn && requiresEntryLogin(tool))

  useEffect(() => {
    if (!redirecting) return
    let closed = false
    // Later, so that a page that is set up twice in a row asks only once.
    const start = setTimeout(async () => {
      const signedIn = await AuthSessionController.ensureLoginForAction()
      if (closed) return
      if (signedIn) setRedirecting(false)
      else navigator.pop()
    })
    return () => {
      closed = true
      clearTimeout(start)
    }
  }, [redirecting, navigator])

  if (!redirecting) return children
  return (
    <div className={styles.waiting}>
      <Spinner label="等待登录" />
    </div>
  )
}

export function requiresEntryLogin({ id }: ToolItem): boolean {
  return id !== 'mortgage-calculator'
}
