import { useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { authorizeWithQq } from '@/application/sign_in/qq_login'
import { failureText } from '@/core/errors'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import styles from './quick_login.module.css'
import { QuickLoginButton, QuickLoginHint, type QuickLoginProps } from './quick_login_button'

export function QqLogin({ agreement, signIn }: QuickLoginProps) {
  const isShown = useIsShown()
  const [waiting, setWaiting] = useState(false)

  const start = async () => {
    if (!agreement.check()) return
    setWaiting(true)
    const outcome = await authorizeWithQq().catch((error) => ({ failure: failureText(error) }))
    if (!isShown()) return
    setWaiting(false)
    if (typeof outcome !== 'string') return showTopNotice(outcome.failure, 'error')
    signIn(() => AuthSessionController.loginWithUnifiedToken(outcome), 'QQ 登录成功')
  }

  return (
    <>
      <QuickLoginButton
        label={waiting ? '等待 QQ 授权…' : 'QQ 快捷登录'}
        waiting={waiting}
        onTap={start}
        color="#12b7f5"
      >
        <span className={styles.letters}>QQ</span>
      </QuickLoginButton>
      {waiting && <QuickLoginHint>正在等待 QQ 授权完成，完成授权后会自动登录</QuickLoginHint>}
    </>
  )
}
