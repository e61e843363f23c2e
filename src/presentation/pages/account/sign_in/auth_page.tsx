import { useEffect, useRef } from 'react'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { AuthBenefits } from './auth_benefits'
import { AuthForm } from './auth_form'
import type { AuthMethod } from './auth_methods'
import styles from './auth_page.module.css'
import { QuickLogin } from './quick_login'
import { useAgreement } from './use_agreement'
import { useSignIn } from './use_sign_in'

interface AuthPageProps {
  title: string
  subtitle: string
  methods: readonly [AuthMethod, ...AuthMethod[]]
  submitLabel: string
  otherPrompt: string
  otherLabel: string
  openOther: () => void
}

/** What signing in and registering have in common. */
export function AuthPage(props: AuthPageProps) {
  const { title, subtitle, methods, submitLabel, otherPrompt, otherLabel, openOther } = props
  const heading = useRef<HTMLHeadingElement>(null)
  const agreement = useAgreement()
  const { busy, signIn } = useSignIn()

  // Screen readers start with what the page is for.
  useEffect(() => heading.current?.focus(), [])

  return (
    <ThemedPageScaffold>
      <div className={styles.page}>
        <div className={styles.back}>
          <BackButton />
        </div>
        <header className={styles.header}>
          <img className={styles.logo} src="assets/images/logo_tessel.avif" alt="" />
          <h1 ref={heading} tabIndex={-1}>
            {title}
          </h1>
          <p>{subtitle}</p>
        </header>
        <AuthForm methods={methods} submitLabel={submitLabel} agreement={agreement} busy={busy} signIn={signIn} />
        {methods.includes('register') ? (
          <AuthBenefits />
        ) : (
          <QuickLogin agreement={agreement} busy={busy} signIn={signIn} />
        )}
        <p className={styles.other}>
          {otherPrompt}
          <button type="button" disabled={busy} onClick={openOther}>
            {otherLabel}
          </button>
        </p>
      </div>
    </ThemedPageScaffold>
  )
}
